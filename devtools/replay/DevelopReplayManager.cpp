/*
 * Runs a development session as a recording or as a replay. Init starts recording at once or opens
 * the menu; both ways lead to ChoseReplayMode, which hooks the update and panel methods of the
 * chosen mode. A recording writes events and random numbers line by line into two streams. A
 * replay reads both files up front, hands the numbers to RandomService and dispatches each event
 * once game time has passed its stamp. The methods are static and share the waiting events, the
 * streams and the switches below.
 */
#include "devtools/replay/DevelopReplayManager.h"

#include <algorithm>
#include <chrono>
#include <ctime>

#include "base/Folders.h"
#include "base/GameTime.h"
#include "base/PlainText.h"
#include "base/Utf8.h"
#include "base/WholeFile.h"
#include "devtools/console/GUIConsole.h"
#include "devtools/replay/DevelopMenu.h"
#include "engine/gui/Gui.h"
#include "engine/input/Keyboard.h"
#include "engine/render/Screen.h"
#include "framework/core/ApplicationManager.h"
#include "framework/core/Log.h"
#include "framework/data/records/Deserializer.h"
#include "framework/data/records/RecordManager.h"
#include "framework/util/Platform.h"
#include "framework/util/files/FileTool.h"
#include "framework/util/files/PathUtils.h"
#include "framework/util/input/IInputProxyBase.h"
#include "framework/util/input/InputManager.h"
#include "framework/util/json/JsonReader.h"
#include "framework/util/json/JsonUtils.h"
#include "framework/util/json/JsonWriter.h"
#include "framework/util/json/ObjectTree.h"
#include "framework/util/random/RandomService.h"
#include "framework/util/time/LocalTime.h"

namespace {

constexpr const char* c_directoryName = "DevelopReplay";
constexpr const char* c_eventExpandName = ".inputEvent";
constexpr const char* c_randomExpandName = ".random";
// Names the saved record that holds the quick start setting. It has the same text as the folder
// but is used apart from it.
constexpr const char* c_recordName = "DevelopReplay";
constexpr const char* c_qucikLunchKey = "qucikLunch";
// The two members of a recorded line: the event's class name and its serialized fields as a text.
// Changing either key makes older recordings unreadable.
constexpr const char* c_eventNameKey = "e";
constexpr const char* c_serializeInfoKey = "s";
constexpr float c_margin = 3;

bool s_isReplay = false;
bool s_isProfile = true;
// The events of a replay that are still to come; ReplayUpdate takes out those that are due.
std::vector<Ptr<IInputEventBase>> s_eventStream;
// Both stay closed in a replay or when input isn't recorded; the write methods then do nothing.
std::ofstream m_EventWriter;
std::ofstream m_RandomWriter;

std::string ReplayFolder() {
    return Folders::GetPersistentDataPath() + "/" + c_directoryName;
}

// The lines are views into the text, which must outlive them. Empty ones are dropped, such as the
// one after the final line break: "a\nb\n" gives "a" and "b".
std::vector<std::string_view> LinesOf(const std::string& text) {
    std::vector<std::string_view> lines = PlainText::Split(text, '\n');
    std::erase(lines, std::string_view());
    return lines;
}

// One event of a recording; null when the game has no such event.
Ptr<IInputEventBase> ReadEvent(std::string_view line) {
    JsonValue record = JsonReader::Parse(line);
    const ClassInfo* info = Types::Find<IInputEventBase>(record.GetText(c_eventNameKey));
    if (!info) return nullptr;
    return Deserializer().Deserialize<IInputEventBase>(info->GetName(), record.GetText(c_serializeInfoKey));
}

// Events of unknown classes are left out and the others keep their order. The check for empty
// lines serves LoadEventStream, whose lines don't have to come from LinesOf.
std::vector<Ptr<IInputEventBase>> ReadEvents(const std::vector<std::string_view>& lines) {
    std::vector<Ptr<IInputEventBase>> events;
    for (std::string_view line : lines)
        if (Ptr<IInputEventBase> event = line.empty() ? nullptr : ReadEvent(line)) events.push_back(event);
    return events;
}

// The left fifth of the screen inside a margin: at 1000 x 600 the panel starts at (3, 3) and is
// 197 wide and 594 high.
Rect PanelPlace() {
    return {c_margin, c_margin, Gui::GetWidth() * 0.2f - c_margin, Gui::GetHeight() - 2 * c_margin};
}

// A stopped game counts as speed 1, since 0 times a factor would stay 0: doubling then gives 2,
// halving 0.5.
void MultiplyTimeScale(float factor) {
    float scale = GameTime::GetTimeScale();
    GameTime::SetTimeScale((scale == 0 ? 1 : scale) * factor);
}

// Fills up to 20 characters, counted as characters because a Chinese one takes several bytes.
// "当前时间：1.50" has 9 and gets 11 spaces. Longer texts stay as they are; without the check the
// unsigned difference would wrap around.
std::string Padded(const std::string& text) {
    size_t length = CharacterCount(text);
    return text + std::string(length < 20 ? 20 - length : 0, ' ');
}

}  // namespace

bool DevelopReplayManager::IsReplay() {
    return s_isReplay;
}
float DevelopReplayManager::GetCurrentTime() {
    return IInputEventBase::s_recorderTime;
}

// --- The choice

void DevelopReplayManager::Init(bool isQuickLunch) {
    // A quick start needs both the argument and the saved setting. Otherwise game time stands
    // still until ChoseReplayMode sets it to 1.
    if (isQuickLunch && RecordManager::GetBoolRecord(c_recordName, c_qucikLunchKey, true))
        return ChoseReplayMode(false);
    GameTime::SetTimeScale(0);
    DevelopMenu::Open();
}

// The mode is started first: if loading a recording throws, nothing has been hooked yet, IsReplay
// keeps its value and the menu stays open. OnLunchCallBack comes last, so the game starts with the
// mode set, the menu closed and time running.
void DevelopReplayManager::ChoseReplayMode(bool isReplay, const std::string& replayFileName) {
    if (isReplay)
        StartReplay(replayFileName);
    else
        StartRecording();
    s_isReplay = isReplay;
    GUIConsole::onGUICloseCallback += &DevelopReplayManager::ProfileOnly;
    DevelopMenu::Close();
    GameTime::SetTimeScale(1);
    Guard("", [] { OnLunchCallBack(); });
}

void DevelopReplayManager::StartReplay(const std::string& replayFileName) {
    LoadReplayFile(replayFileName);
    ApplicationCallbacks::s_OnApplicationUpdate += &DevelopReplayManager::ReplayUpdate;
    GUIConsole::onGUICallback += &DevelopReplayManager::ReplayPanel;
    IInputProxyBase::SetIsActive(false);  // only the recorded events drive the game
}

void DevelopReplayManager::StartRecording() {
    Log::Init(true);
    ApplicationCallbacks::s_OnApplicationUpdate += &DevelopReplayManager::RecordUpdate;
    GUIConsole::onGUICallback += &DevelopReplayManager::RecordPanel;
    // With recording of input switched off, the log, the clock and the panel still work, but no
    // files are opened. Without an ApplicationManager input is recorded.
    if (ApplicationManager::HasInstance() && !ApplicationManager::GetInstance().m_recordInput) return;
    RandomService::OnRandomCreat += &DevelopReplayManager::WriteRandomRecord;
    // Added to the callback already set, so that earlier listeners keep getting the events.
    InputManager::SetOnEveryEventDispatch(InputManager::GetOnEveryEventDispatch() +
                                          InputEventCallBack(&DevelopReplayManager::OnEveryEventCallBack));
    OpenWriteFileStream(GetReplayFileName());
}

// --- Recordings

std::string DevelopReplayManager::GetReplayFileName() {
    // The start time down to the second. Hyphens part the hours, minutes and seconds, as Windows
    // allows no colon in a file name.
    return LocalTime("Replay%Y-%m-%d#%H-%M-%S");
}

std::string DevelopReplayManager::GetReplayEventFilePath(const std::string& fileName) {
    CheckFileName(fileName);
    return ReplayFolder() + "/" + fileName + c_eventExpandName;
}

std::string DevelopReplayManager::GetReplayRandomFilePath(const std::string& fileName) {
    CheckFileName(fileName);
    return ReplayFolder() + "/" + fileName + c_randomExpandName;
}

std::vector<std::string> DevelopReplayManager::GetRelpayFileNames() {
    // Created first, so there is a folder to list before anything has been recorded. Only event
    // files are looked for, which lists each recording once although it has two files.
    FileTool::CreatPath(ReplayFolder());
    return PathUtils::GetDirectoryFileNames(ReplayFolder(), {c_eventExpandName}, false, false);
}

void DevelopReplayManager::OpenWriteFileStream(const std::string& fileName) {
    Guard("", [&] {
        FileTool::CreatPath(ReplayFolder());
        m_RandomWriter = std::ofstream(GetReplayRandomFilePath(fileName), std::ios::trunc);
        m_EventWriter = std::ofstream(GetReplayEventFilePath(fileName), std::ios::trunc);
        // An ofstream reports a failed opening by its state, not by an exception, so both are
        // tested here.
        if (!m_RandomWriter || !m_EventWriter) throw Error("can't write the recording " + fileName);
    });
}

void DevelopReplayManager::WriteInputEvent(const std::string& line) {
    // endl flushes each line, so the events before a crash are already out of the program's
    // buffer.
    if (m_EventWriter.is_open()) m_EventWriter << line << std::endl;
}

// One number per line in the order of the draws, as LoadRandomList expects them.
void DevelopReplayManager::WriteRandomRecord(int random) {
    if (m_RandomWriter.is_open()) m_RandomWriter << random << std::endl;
}

void DevelopReplayManager::OnEveryEventCallBack(const std::string&, const Ptr<IInputEventBase>& inputEvent) {
    Guard("Write Dev Log Error! : ", [&] {
        const std::string fields = inputEvent->Serialize();
        // The name comes from the object's own class, not from the event name passed in, because
        // ReadEvent looks the class up by it.
        const ClassInfo& info = *Types::OfObject(*inputEvent);
        JsonValue record;
        record.Set(c_eventNameKey, info.GetName());
        // Secrets don't belong into a file. A member that is null reads as an empty one.
        record.Set(c_serializeInfoKey, JsonUtils::MaskMembers(fields, ObjectTree::FindSecrets(info), "null"));
        WriteInputEvent(JsonWriter::Write(record, JsonForm::fields));
    });
}

// A missing file counts as an empty one. Both files are parsed before anything is replaced: the
// events wait in a local list until the random numbers have been read, and only then move into
// s_eventStream. The two texts must live until the end, since the lines point into them.
void DevelopReplayManager::LoadReplayFile(const std::string& replayFileName) {
    std::string events = ReadWholeFile(GetReplayEventFilePath(replayFileName)).value_or("");
    std::string randoms = ReadWholeFile(GetReplayRandomFilePath(replayFileName)).value_or("");
    std::vector<Ptr<IInputEventBase>> eventStream = ReadEvents(LinesOf(events));
    LoadRandomList(LinesOf(randoms));
    s_eventStream = std::move(eventStream);
}

void DevelopReplayManager::LoadEventStream(const std::vector<std::string_view>& lines) {
    s_eventStream = ReadEvents(lines);
}

void DevelopReplayManager::LoadRandomList(const std::vector<std::string_view>& lines) {
    // Filled completely before it is handed over, so a line that throws leaves the random source
    // as it was.
    std::vector<int> randomList;
    for (std::string_view line : lines)
        if (!line.empty()) randomList.push_back(PlainText::ToInt(line));
    RandomService::SetRandomList(std::move(randomList));
}

// --- Each frame

void DevelopReplayManager::RecordUpdate() {
    HotKeys();
    // The clock moves only in this method, which a replay doesn't hook.
    IInputEventBase::s_recorderTime += GameTime::GetDeltaTime();
}

// Moves the due events out of the list and then dispatches them in recorded order. At time 2.0,
// events stamped 1.5 and 1.9 go out, while one stamped 2.0 waits for a later frame.
void DevelopReplayManager::ReplayUpdate() {
    HotKeys();
    std::vector<Ptr<IInputEventBase>> due;
    std::erase_if(s_eventStream, [&](const Ptr<IInputEventBase>& event) {
        bool isDue = event->m_t < GameTime::GetTime();
        if (isDue) due.push_back(event);
        return isDue;
    });
    // Dispatched only after the erasing is finished: a handler may then change s_eventStream
    // without disturbing the loop, and no event can go out twice.
    for (const Ptr<IInputEventBase>& event : due)
        Guard("", [&] { InputManager::Dispatch(Types::OfObject(*event)->GetName(), event); });
}

void DevelopReplayManager::HotKeys() {
    if (!Platform::IsAuthoring()) return;
    if (Keyboard::WentDown(Key::F2)) s_isProfile = !s_isProfile;
    // Resuming doesn't restore the earlier speed: from 4, one press stops the game and the next
    // sets it to 1.
    if (Keyboard::WentDown(Key::F3)) GameTime::SetTimeScale(GameTime::GetTimeScale() == 0 ? 1 : 0);
    if (Keyboard::WentDown(Key::F4)) MultiplyTimeScale(2);
    if (Keyboard::WentDown(Key::F5)) {
        Logger::Log(Concat("Time.timeScale ", GameTime::GetTimeScale()));
        MultiplyTimeScale(0.5f);
    }
    if (!Keyboard::WentDown(Key::F10)) return;
    // Seconds since the clock's epoch with their fraction; they go into the file name to tell the
    // pictures apart.
    std::chrono::duration<double> now = std::chrono::system_clock::now().time_since_epoch();
    std::string path =
        Concat(Folders::GetPersistentDataPath(), "/ScreenShot/ScreenShot_", Screen::GetPixelWidth(), "x",
               Screen::GetPixelHeight(), "_", now.count(), ".jpg");
    Logger::Log("已保存 屏幕截图 " + path);
    SaveScreenShot(path);
}

void DevelopReplayManager::SaveScreenShot(const std::string& path) {
    FileTool::CreatFilePath(path);
    // Takes the path by copy, since the picture may arrive after this method has returned.
    Screen::Capture([path](const Bitmap& picture) { picture.WriteFile(path); });
}

// --- Panels beside the console

void DevelopReplayManager::RecordPanel() {
    Gui::Window(2, PanelPlace(), "Develop Control Panel", [] {
        ProfileSwitch();
        bool isQuick = RecordManager::GetBoolRecord(c_recordName, c_qucikLunchKey, true);
        // The caption names what a click does. While the quick start is on, a click saves false,
        // and the next start opens the menu instead.
        if (Gui::Button(isQuick ? "开启后台" : "关闭后台", true))
            RecordManager::TrySaveRecord(c_recordName, c_qucikLunchKey, !isQuick);
    });
}

void DevelopReplayManager::ReplayPanel() {
    Gui::Window(2, PanelPlace(), "Replay Control Panel", [] {
        char time[32];
        // Two decimals; snprintf cuts off what doesn't fit the buffer.
        std::snprintf(time, sizeof time, "%.2f", GameTime::GetTime());
        Gui::Label(Padded(std::string("当前时间：") + time) +
                   Padded(Concat("剩余输入：", s_eventStream.size())) +
                   Padded(Concat("剩余随机数：", RandomService::GetRandomListCount())) +
                   Padded(Concat("当前速度：X", GameTime::GetTimeScale())));
        ProfileSwitch();
        if (Gui::Button("暂停", true)) GameTime::SetTimeScale(0);
        if (Gui::Button("正常速度", true)) GameTime::SetTimeScale(1);
        if (Gui::Button("速度加倍", true)) MultiplyTimeScale(2);
        if (Gui::Button("速度减半", true)) MultiplyTimeScale(0.5f);
    });
}

void DevelopReplayManager::ProfileSwitch() {
    if (s_isProfile) s_ProfileGUICallBack();
    if (Gui::Button(s_isProfile ? "关闭 性能数据" : "开启 性能数据", true)) s_isProfile = !s_isProfile;
}

// Hooked for the closed console in both modes, so the figures stay visible without the panels and
// their switch.
void DevelopReplayManager::ProfileOnly() {
    if (s_isProfile) s_ProfileGUICallBack();
}
