/*
 * Draws the menu in immediate mode: Open hooks OnGUI to the application's GUI callback, and each
 * call draws the page that MenuStatus names. The pages share one list of file names, filled when a
 * page is opened and walked by DrawList. Starting the game or a recording hands over to
 * DevelopReplayManager::ChoseReplayMode, which closes the menu again. Deleting goes through a
 * second window, which keeps the action until the developer has answered.
 */
#include "devtools/replay/DevelopMenu.h"

#include <filesystem>
#include <string>
#include <vector>

#include "base/Folders.h"
#include "base/Logger.h"
#include "base/MainThread.h"
#include "devtools/console/GUIUtil.h"
#include "devtools/replay/DevelopReplayManager.h"
#include "engine/gui/Gui.h"
#include "framework/core/Log.h"
#include "framework/data/config/URLManager.h"
#include "framework/data/records/PersistentFileManager.h"
#include "framework/util/ApplicationCallbacks.h"
#include "framework/util/files/FileTool.h"
#include "framework/util/http/HTTPTool.h"
#include "platform/sdk/ClipboardManager.h"

namespace {

enum class DevMenuEnum { MainMenu, Replay, Log, PersistentFile };

DevMenuEnum MenuStatus = DevMenuEnum::MainMenu;
// A snapshot taken by OpenPage: files written later show up only when the page is opened again.
std::vector<std::string> FileNameList;
Vector2 scrollPos{0, 0};
bool isUploadReplay = false;
// Chooses between the log list and one log inside the Log page. Going back only clears this flag,
// so the list is still there without a new OpenPage.
bool isShowLog = false;
std::string showContent, LogName;

bool s_isOpenWarnPanel = false;
std::string s_warnContent;
CallBack<> s_warnCallBack;

void OpenPage(DevMenuEnum page, std::vector<std::string> names = {}) {
    MenuStatus = page;
    FileNameList = std::move(names);
}

void DrawWarnWindow() {
    Gui::Label(s_warnContent, true);
    bool isRefused = Gui::Button("取消", true);
    bool isConfirmed = Gui::Button("确定", true);
    if (!isRefused && !isConfirmed) return;
    // The question is taken down before its action runs. An action that asks a further question
    // would otherwise have it wiped right after asking.
    CallBack<> action = std::exchange(s_warnCallBack, nullptr);
    s_isOpenWarnPanel = false;
    if (isConfirmed) action();
}

// Deletes the folder's files once the developer has confirmed it.
void AskToClear(const std::string& question, const std::string& done, const std::string& folder) {
    // Captures copies, because the action runs in a later draw, when the caller's strings may be
    // gone.
    DevelopReplayManager::OpenWarnWindow(question, [=] {
        Logger::Log(done);
        FileTool::DeleteDirectory(Folders::GetPersistentDataPath() + "/" + folder);
        FileNameList.clear();
    });
}

void Upload(const std::string& address, const std::string& file) {
    HTTPTool::Upload_Request_Thread(address, file, &DevelopReplayManager::UploadCallBack);
}

void CopyToDevice(const std::string& logName) {
    std::string target = Folders::GetPersistentDataPath() + "/Exported/" + logName + ".txt";
    // copy_file creates no folders, so the target's folder has to exist first. An earlier export
    // of the same log is overwritten.
    FileTool::CreatFilePath(target);
    std::filesystem::copy_file(Log::GetFiles().GetPath(logName), target,
                               std::filesystem::copy_options::overwrite_existing);
}

// The chosen name of the list, or an empty text.
std::string DrawList(const std::string& prefix = "") {
    // A copy of the name, so callers may change FileNameList afterwards. The loop goes on after a
    // click, which keeps the remaining buttons in this draw.
    std::string chosen;
    Gui::ScrollView view(scrollPos);
    for (const std::string& name : FileNameList)
        if (Gui::Button(prefix + name)) chosen = name;
    return chosen;
}

void DrawMainPage() {
    if (Gui::Button("正常启动", true)) return DevelopReplayManager::ChoseReplayMode(false);
    if (Gui::Button("复盘模式", true))
        OpenPage(DevMenuEnum::Replay, DevelopReplayManager::GetRelpayFileNames());
    if (Gui::Button("查看日志", true)) OpenPage(DevMenuEnum::Log, Log::GetFiles().GetLogFileNameList());
    if (Gui::Button("查看持久文件", true))
        OpenPage(DevMenuEnum::PersistentFile, PersistentFileManager::GetFileList());
}

// A click on a name starts its replay, or in upload mode sends both of its files, events and
// random numbers. The list is drawn before the mode button, so a switch takes effect with the next
// draw.
void DrawReplayPage() {
    std::optional<std::string> address = URLManager::GetURL("ReplayFileUpLoadURL");
    std::string chosen = DrawList(isUploadReplay ? "上传 " : "");
    if (!chosen.empty() && !isUploadReplay) return DevelopReplayManager::ChoseReplayMode(true, chosen);
    if (!chosen.empty() && address) {
        Upload(*address, DevelopReplayManager::GetReplayEventFilePath(chosen));
        Upload(*address, DevelopReplayManager::GetReplayRandomFilePath(chosen));
    }
    if (Gui::Button("清除记录")) AskToClear("确定要删除所有记录吗？", "已删除所有记录", "DevelopReplay");
    if (!address)
        Gui::Label("上传持久数据需要在 URLConfig -> ReplayFileUpLoadURL 配置上传目录");
    else if (Gui::Button(Concat("上传模式 ： ", isUploadReplay)))
        isUploadReplay = !isUploadReplay;
    if (Gui::Button("返回上层")) OpenPage(DevMenuEnum::MainMenu);
}

void ShowLog(const std::string& name) {
    isShowLog = true;
    // Read once at the click; DrawOneLog then draws from memory instead of reading the file at
    // each draw.
    showContent = Log::GetFiles().LoadLogContent(name);
    LogName = name;
}

void DrawLogList() {
    std::string chosen = DrawList();
    if (!chosen.empty()) ShowLog(chosen);
    if (Gui::Button("复制到设备")) {
        for (const std::string& name : FileNameList)
            CopyToDevice(name);
        GUIUtil::ShowTips("复制成功");
    }
    if (Gui::Button("清除日志")) AskToClear("确定要删除所有日志吗？", "已删除所有日志", "Log");
    if (Gui::Button("返回上层")) OpenPage(DevMenuEnum::MainMenu);
}

void DrawOneLog() {
    // If the text can't be drawn, the error takes its place and the buttons below still appear.
    try {
        GUIUtil::SafeTextArea(showContent);
    } catch (...) {
        Gui::TextArea(CurrentErrorText());
    }
    std::optional<std::string> address = URLManager::GetURL("LogUpLoadURL");
    if (!address)
        Gui::Label("上传日志需要在 URLConfig -> LogUpLoadURL 配置上传目录");
    else if (Gui::Button("上传日志"))
        Upload(*address, Log::GetFiles().GetPath(LogName));
    if (Gui::Button("导出到设备")) {
        std::string result = "复制成功";
        try {
            CopyToDevice(LogName);
        } catch (...) {
            // The tip tells either the success or the reason of the failure.
            result = CurrentErrorText();
        }
        GUIUtil::ShowTips(result);
    }
    if (Gui::Button("复制到剪贴板")) ClipboardManager::ToClipboard(showContent);
    if (Gui::Button("返回上层")) isShowLog = false;
}

void DrawPersistentPage() {
    std::optional<std::string> address = URLManager::GetURL("PersistentFileUpLoadURL");
    auto upload = [&](const std::string& name) {
        Upload(address.value_or(""), PersistentFileManager::GetPath(name));
    };
    std::string chosen = DrawList();
    if (!chosen.empty()) upload(chosen);
    if (!address)
        Gui::Label("上传持久数据文件需要在 URLConfig -> PersistentFileUpLoadURL 配置上传目录");
    else if (Gui::Button("上传所有持久数据文件"))
        for (const std::string& name : FileNameList)
            upload(name);
    if (Gui::Button("清除持久数据文件"))
        AskToClear("确定要删除所有持久数据文件吗？", "已删除所有持久数据文件", "PersistentFile");
    if (Gui::Button("返回上层")) OpenPage(DevMenuEnum::MainMenu);
}

void DrawPage() {
    switch (MenuStatus) {
        case DevMenuEnum::MainMenu:
            return DrawMainPage();
        case DevMenuEnum::Replay:
            return DrawReplayPage();
        case DevMenuEnum::Log:
            return isShowLog ? DrawOneLog() : DrawLogList();
        case DevMenuEnum::PersistentFile:
            return DrawPersistentPage();
    }
}

void OnGUI() {
    GUIUtil::SetGUIStyle();
    float width = Gui::GetWidth(), height = Gui::GetHeight();
    // Places are shares of the screen: at 1000 x 800 the menu lies at (200, 40) and is 600 x 720
    // large, the question at (100, 200) with 800 x 400.
    Gui::Window(1, {width * 0.2f, height * 0.05f, width * 0.6f, height * 0.9f}, "Develop Menu", &DrawPage);
    if (!s_isOpenWarnPanel) return;
    Gui::Window(2, {width * 0.1f, height * 0.25f, width * 0.8f, height * 0.5f}, "Warning", &DrawWarnWindow);
    // Repeated at each draw while a question is open, so a click on the menu can't leave the
    // question hidden behind it.
    Gui::BringToFront(2);
}

}  // namespace

// Only stores the question; DrawWarnWindow runs or drops the action later. A second call before
// the answer replaces the first question together with its action.
void DevelopReplayManager::OpenWarnWindow(const std::string& question, const CallBack<>& action) {
    s_isOpenWarnPanel = true;
    s_warnContent = question;
    s_warnCallBack = action;
}

void DevelopReplayManager::UploadCallBack(const std::string& result) {
    // The result is copied into the task, which may run after the caller's string is gone.
    RunOnMainThread([result] { GUIUtil::ShowTips(result); });
}

void DevelopMenu::Open() {
    ApplicationCallbacks::s_OnApplicationOnGUI += &OnGUI;
}
void DevelopMenu::Close() {
    ApplicationCallbacks::s_OnApplicationOnGUI -= &OnGUI;
}
