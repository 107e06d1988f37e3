#include "game/meta/start/HotUpdateWindow.h"

#include <cstdio>

#include "base/PlainText.h"
#include "framework/data/config/URLManager.h"
#include "framework/resources/HotupdateFlowItem.h"
#include "framework/resources/PreLoadResFlowItem.h"
#include "framework/ui/Window.h"
#include "framework/ui/audio/AudioGroupSystem.h"
#include "framework/util/Platform.h"
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/flow/GamePrepareFlowController.h"
#include "game/meta/start/LogoWindow.h"
#include "platform/sdk/SDKManager.h"
#include "platform/sdk/WebPage.h"

// --- Opening and closing

void HotUpdateWindow::OnOpen() {
    b_logoAnim = b_UpdateEnd = b_preloadEnd = false;
    SetActive("Black", true);
    AddAnimData(AnimSystem::TguiAlpha(GetGameObject("Black"), 1, 1, {.time = 0.1f}));
    SetSlider("Slider_Progress", 0);
    AddOnClickListener("Button_Exit", {this, &HotUpdateWindow::OnButton_Exit});
    AddOnClickListener("Button_Retry", {this, &HotUpdateWindow::OnButton_Retry});
    SetActive("Button_Exit", false);
    SetActive("Button_Retry", false);
    AudioGroupSystem::Play("Loading", 0.6f);
    if (const Ref<LogoWindow> logo = UIManager::GetUI<LogoWindow>()) logo->PlayLogoAnim();
    LiftBlackCover();
    for (const char* spinner : {"Rotate_center", "Rotate_center_Connecting"})
        AddAnimData(
            AnimSystem::Rotate(GetGameObject(spinner), Vector3(0, 0, 0), {0, 0, 359.999f},
                               {.time = 5, .interp = InterpType::Linear, .repeatType = RepeatType::Loop}));
    SetActive("ShowProgress", false);
    SetActive("ShowConnecting", true);
    Logger::Warning("初始化 更新 APK");
    SDKManager::AddOtherCallBackListener("DownloadAPK", {this, &HotUpdateWindow::DownLoadCallBack});
    SDKManager::AddOtherCallBackListener("GetAPKSize", {this, &HotUpdateWindow::GetAPKSize});
}

void HotUpdateWindow::LiftBlackCover() {
    const AnimCallBack hide = AnimCallBack::Owned(this, [this] {
        Timer::DelayCallBack(Lease(this), 1.5f, [this] {
            if (!GetGameObject()->IsActive()) return;
            SetActive("Black", false);
            b_logoAnim = true;
        });
    });
    AddAnimData(AnimSystem::TguiAlpha(GetGameObject("Black"), 1, 0, {.time = 1, .callBack = hide}));
}

void HotUpdateWindow::OnClose() {
    CleanAnim();
    SDKManager::RemoveOtherCallBackListener("DownloadAPK", {this, &HotUpdateWindow::DownLoadCallBack});
    SDKManager::RemoveOtherCallBackListener("GetAPKSize", {this, &HotUpdateWindow::GetAPKSize});
}

Routine HotUpdateWindow::EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    StartRoutine(UIWindowBase::EnterAnim(animComplete, callBack, objs));
    co_await WaitEndOfFrame();
}

Routine HotUpdateWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    StartRoutine(UIWindowBase::ExitAnim(animComplete, callBack, objs));
    co_await WaitEndOfFrame();
}

// --- What it shows

void HotUpdateWindow::ShowProgressOf(float part) {
    char percentage[32];
    std::snprintf(percentage, sizeof(percentage), "%.1f%%", part * 100);
    SetSlider("Slider_Progress", part);
    SetText("Text_Progress", percentage);
}

void HotUpdateWindow::ShowStatusLine(const std::string& key) {
    SetText("Text_Content", Localize("UI/HotUpdateWindow/" + key));
}

void HotUpdateWindow::ShowRetry(const std::string& label) {
    SetText("txt_Retry", Localize("UI/HotUpdateWindow/" + label));
    SetActive("Button_Retry", true);
}

void HotUpdateWindow::UpdateRequestServerListStatus(const FlowItemBase* item, const std::string& error) {
    const std::string step = item ? item->GetName() : "";
    if (step != ClassName<HotupdateFlowItem>() && step != ClassName<PreLoadResFlowItem>()) {
        ShowStatusLine("SearchIP");
        ShowProgressOf(0.6f);
    }
    // They are seen until there is progress to show.
    SetText("Text_Connecting",
            Localize(error.empty() ? "UI/HotUpdateWindow/SearchIP" : "UI/HotUpdateWindow/NoConnection"));
    SetActive("Rotate_center_Connecting", error.empty());
    if (!error.empty()) ShowRetry("ReTry");
}

void HotUpdateWindow::UpdatePreloadState(int currentNum, int count) {
    SetActive("Button_Exit", false);
    SetActive("Button_Retry", false);
    b_preloadEnd = count <= 0 || currentNum >= count;
    if (b_preloadEnd) return;
    SetActive("ShowProgress", true);
    SetActive("ShowConnecting", false);
    ShowStatusLine("Preload");
    ShowProgressOf(float(currentNum) / float(count));
}

void HotUpdateWindow::UpdateUIState(const HotUpdateStatusInfo& info) {
    using enum HotUpdateStatusEnum;
    updateInfo = info;
    if (info.m_status != NoUpdate) {
        SetActive("ShowProgress", true);
        SetActive("ShowConnecting", false);
    }
    ShowStatusLine(EnumName(info.m_status));
    ShowProgressOf(info.m_loadState->progress);
    SetText("txt_Retry", Localize("UI/HotUpdateWindow/ReTry"));
    if (info.m_status == NeedUpdateApplication) ShowRetry("Update");
    if (info.m_status >= VersionFileDownLoadFail && info.m_status <= UpdateFail) ShowRetry("ReTry");
}

// --- Its buttons

void HotUpdateWindow::OnButton_Exit() {
    SDKManager::QuitApplication();
}

bool HotUpdateWindow::NeedsNewPackage() const {
    const Ptr<FlowItemBase>& step = GamePrepareFlowController::GetFlowManager().CurrentRunFlowItem;
    return step && step->GetName() == ClassName<HotupdateFlowItem>() &&
           updateInfo.m_status == HotUpdateStatusEnum::NeedUpdateApplication;
}

void HotUpdateWindow::OnButton_Retry() {
    SetActive("Button_Retry", false);
    if (NeedsNewPackage())
        OpenPackageDialog();
    else
        GamePrepareFlowController::RetryCurrenStatus();
}

void HotUpdateWindow::OpenPackageDialog() {
    const bool isAndroid = Platform::Get() == RuntimePlatform::Android;
    const std::string content =
        isAndroid ? Localize("UI/HotUpdateWindow/NeedUpdate") + Localize("UI/HotUpdateWindow/Unknown")
                  : Localize("UI/HotUpdateWindow/NeedDownloadNewAPK");
    const NetErrorCodeWindow::ButtonCallBack update = [isAndroid] {
        if (isAndroid)
            SDKManager::DownloadApk();
        else
            WebPage::Open(URLManager::GetURL("StorePage").value_or(""));
    };
    const NetErrorCodeWindow::ButtonCallBack quit = [] { SDKManager::QuitApplication(); };
    netErrorCodeWindow_APK = NetErrorCodeWindow::OpenWindow(
        Localize("UI/HotUpdateWindow/Update"), content,
        {Localize("UI/Public/Ok"), Localize("UI/Public/Exit")}, {update, quit});
    packageDialog = netErrorCodeWindow_APK;
    SDKManager::GetAPKSize();
}

// --- What the host says about the package

static int64_t ReadNumber(const OnOtherInfo& reply, const std::string& name) {
    const std::string* text = reply.data.Find(name);
    if (!text) throw Error("The host's answer has no " + name + ".");
    return PlainText::ToInteger(*text);
}

void HotUpdateWindow::GetAPKSize(const OnOtherInfo& reply) {
    if (!reply.data.Find("Size") || !packageDialog.IsOpen()) return;
    constexpr int64_t megabyte = 1024 * 1024;
    const int64_t size = ReadNumber(reply, "Size");
    netErrorCodeWindow_APK->SetText("Text_content",
                                    Concat(Localize("UI/HotUpdateWindow/NeedUpdate"), size / megabyte, "M"));
}

void HotUpdateWindow::DownLoadCallBack(const OnOtherInfo& reply) {
    if (const std::string* error = reply.data.Find("Error")) {
        ShowRetry("ReTry");
        SetText("Text_Content", Localize("UI/HotUpdateWindow/DownloadFailed") + ":" + *error);
        Logger::Error("DownLoadCallBack======Error=====" + *error);
        return;
    }
    const int64_t progress = ReadNumber(reply, "Progress");
    const int64_t total = ReadNumber(reply, "TotalProgress");
    ShowStatusLine("Downloading");
    ShowProgressOf(total > 0 ? float(progress) / float(total) : 0);
}
