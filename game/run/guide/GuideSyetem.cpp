/*
 * Decides which guide runs and when. Requests arrive as events, which wait in guideQueue with the
 * objects they point at, or as trigger guides, which wait in triggerGuideDataList for their
 * window. Changes of window or status and the end of a guide try the waiting ones again, and these
 * start only while IsScreenFree agrees. currentRunGuideData holds the event's objects from the
 * start of its guide until the lifted figures are back on their layers. Progress is kept in the
 * player's data, reported with SendRecord and also stored in a local record.
 */
#include "game/run/guide/GuideSyetem.h"

#include <algorithm>

#include "framework/core/ApplicationStatusManager.h"
#include "framework/data/records/RecordManager.h"
#include "framework/ui/UISystemEvent.h"
#include "framework/ui/Window.h"
#include "framework/util/json/JsonUtils.h"
#include "framework/util/random/RandomService.h"
#include "game/fight/FightStatus.h"
#include "game/fight/hud/FightWindow.h"
#include "game/meta/menu/MainMenuWindow.h"
#include "game/meta/menu/MainStatus.h"
#include "game/model/player/Player.h"
#include "game/model/records/NoticeRecords.h"
#include "game/model/records/SendRecord.h"
#include "game/model/rows/GuideRows.h"
#include "game/run/guide/GuideWindowBase.h"
#include "platform/sdk/SDKManager.h"

namespace {

using Guides = DataGenerateManager<GuideDataGenerate>;

constexpr const char* RecordePassGuideKeys = "RecordePassGuideKeys";
constexpr const char* SFX_GoblinHaha[] = {"SFX_UI_Guide_HaHa_V0", "SFX_UI_Guide_HaHa_V1",
                                          "SFX_UI_Guide_HaHa_V2"};

// Dereferences the player's data, so a player must be loaded; IsPassed tests for that before it
// calls this.
NetGuideData& Progress() {
    return *Player::GetUserData()->GetNetGuideData();
}

// Without a player there is nobody to guide.
bool IsPassed(const std::string& key) {
    return !Player::GetUserData() || std::ranges::count(Progress().guidePassData, key) > 0;
}

// The record is sent even for a key that is already passed, but the list takes a key once. Without
// a player IsPassed answers true, so the list isn't touched.
void Pass(const std::string& key, bool isSkipped) {
    SendRecord(GuideItemFinish2Server{.key = key, .guideSkip = isSkipped});
    if (!IsPassed(key)) Progress().guidePassData.push_back(key);
}

bool IsInFight() {
    return ApplicationStatusManager::IsCurrent<FightStatus>();
}

// The window that the current status opened last; empty when there is none.
std::string GetTopWindowName(bool countsGameUI) {
    const Ref<IApplicationStatus> status = ApplicationStatusManager::GetCurrentAppStatus();
    // Each match overwrites the one before, so the last in the list remains. For MapWindow
    // followed by a bar of type GameUI, the answer is MapWindow if countsGameUI is false, and the
    // bar if it is true.
    std::string name;
    if (status)
        for (const Ref<UIWindowBase>& window : status->GetUIList(false))
            if (countsGameUI || window->m_UIType != UIType::GameUI) name = window->GetGameObject()->GetName();
    return name;
}

// An open window that the current status doesn't hold counts as on top. For the others, GameUI
// windows are considered only if the window asked for is one itself, so a bar doesn't hide an
// ordinary window.
bool IsOpenAndOnTop(const std::string& windowName) {
    const Ref<UIWindowBase> window = UIManager::GetUI(windowName);
    if (!window) return false;
    return !ApplicationStatusManager::GetCurrentAppStatus()->GetUI(windowName) ||
           GetTopWindowName(window->m_UIType == UIType::GameUI) == windowName;
}

// Whether something that the event points at has been destroyed or has gone back to its pool.
bool IsStale(const EventGuideData& e) {
    const auto isGone = [](const Ref<GameObject>& object) { return !object || !object->IsActive(); };
    return (e.window && !UIManager::GetIsExits(e.window)) ||
           std::ranges::any_of(e.highLight3DObjects, isGone) ||
           std::ranges::any_of(e.highLight2DItemObjects, isGone);
}

}  // namespace

GuideSyetem& GuideSyetem::GetInstance() {
    if (!s_instance) {
        // Assigned before Init runs, so code that Init reaches gets this object back instead of
        // creating a second one.
        s_instance = MakePtr<GuideSyetem>();
        Guard("The tutorial can't be loaded: ", [] { s_instance->Init(); });
    }
    return *s_instance;
}

// GuideItemFinish2Client is applied by PlayerMirror.
void GuideSyetem::OnInit() {
    // Filled configs mean that this has run before; subscribing again would call each handler
    // twice.
    if (!configs.empty()) return;  // the subscriptions outlive Dispose
    configs = Guides::GetAllDataList();
    GlobalEvent::AddTypeEvent<EventGuideData>({this, &GuideSyetem::OnGuideEvent});
    GlobalEvent::AddEvent(std::string(GuideEventConst::FightFinish), {this, &GuideSyetem::OnFightFinish});
    for (const char* name : {"DailyTaskWindow", "MapWindow"})
        UISystemEvent::RegisterEvent(name, UIEvent::OnCompleteEnterAnim,
                                     {this, &GuideSyetem::TryStartTriggerGuide});
    for (UIEvent moment : {UIEvent::OnOpened, UIEvent::OnClosed})
        UISystemEvent::RegisterAllUIEvent(moment, {this, &GuideSyetem::FollowDialogs});
    MainMenuWindow::OnDoorClosed += {this, &GuideSyetem::TryStartTriggerGuide};
    UISystemEvent::RegisterAllUIEvent(UIEvent::OnClose, {this, &GuideSyetem::OnWindowClose});
    ApplicationStatusManager::OnStatusChangeCallBack += {this, &GuideSyetem::TryStartTriggerGuide};
}

// --- Progress

void GuideSyetem::GetGuideRecord() {
    if (Player::GetUserData()) m_currentGuideKey = Progress().currentRunKey;
}

// Marks the guide as passed and adds it to the local record, a JSON list of keys. An empty or
// unreadable record counts as an empty list, and a key that is already in it isn't added again.
void GuideSyetem::SaveGuideRecord(const std::string& startKey, const std::string&) {
    Pass(startKey, false);
    const std::string stored = RecordManager::GetStringRecord(c_guideRecordName, RecordePassGuideKeys, "");
    Names keys = stored.empty() ? Names() : JsonUtils::FromJson<Names>(stored).value_or(Names());
    if (std::ranges::count(keys, startKey) == 0) keys.push_back(startKey);
    RecordManager::TrySaveRecord(c_guideRecordName, RecordePassGuideKeys, JsonUtils::ToJson(keys));
}

void GuideSyetem::SkipAllGuide() {
    // Comes before BreakOff, so that a waiting guide which is tried afterwards is already found to
    // be passed.
    for (const Ptr<GuideDataGenerate>& row : configs)
        if (row->m_StartPoint && !IsPassed(row->m_key)) Pass(row->m_key, true);
    BreakOff();
}

// --- The start and the end of a guide

std::string GuideSyetem::GetConfigKeyByStartKey(const std::string& startKey) const {
    // The first match in table order wins. The empty string stands for no such guide, which
    // AddTriggerGuideByStartKey and OnGuideEvent test for.
    for (const Ptr<GuideDataGenerate>& row : configs)
        if (row->m_StartKey == startKey) return row->m_key;
    return "";
}

bool GuideSyetem::IsEventTriggerGuide(const std::string& key) const {
    return Guides::GetData(key)->m_EventSendHeightLight;
}

void GuideSyetem::StartGuideByStartKey(const std::string& startKey) {
    Guard("StartGuideByStartKey Exception ", [&] { Start(GetConfigKeyByStartKey(startKey)); });
}

// Also refuses while there is no player, because IsPassed then answers true.
bool GuideSyetem::GuideStartCondition(const std::string& key, const Row& data) {
    return GetGuideStartPoint(data) && !IsPassed(key);
}

void GuideSyetem::OnStart() {
    SDKManager::Log("act_start_newbie_guide");
    Progress().currentRunKey = m_startGuideKey;
    std::erase(Progress().triggerGuideKeys, m_startGuideKey);
    SendRecord(GuideStartRun2Server{.key = m_startGuideKey});
    const int laugh = RandomService::Range(0, int(std::size(SFX_GoblinHaha)));
    AudioPlayManager::PlaySFX2D(SFX_GoblinHaha[laugh], 1, 0.15f);
    // Reads currentRunGuideData, which StartGuideQueue therefore sets before it calls Start.
    Lift3DObjects();
}

// A tap must not pass over a step that is still waiting for its window.
bool GuideSyetem::GuideCallFilter() {
    // A step with no window name waits for nothing, so a tap may pass it at once.
    return m_isOperationUI || GetGuideWindowName(m_currentGuideData).empty();
}

void GuideSyetem::ReceviceCustomEvent(const Ptr<IInputEventBase>&) {
    Logger::Log("ReceviceCustomEvent");
    if (m_isStart) NextGuide();
}

void GuideSyetem::CloseGuideWindow(const Ref<GuideWindowBase>& window) {
    if (window) window->Close();
}

void GuideSyetem::OnCloseGuide() {
    // The former layers are stored in currentRunGuideData, so the figures are put back before it
    // is dropped. Only then may a waiting guide bring its own.
    Lower3DObjects();
    currentRunGuideData = nullptr;
    StartWaitingGuide();
}

// Takes the shown step down and starts the same guide from its beginning, with the event's objects
// still held in currentRunGuideData.
void GuideSyetem::RestartInFightStatus() {
    if (!IsInFight() || !m_isStart) return;
    ClearGuideLogic();
    // OnStart lifts the figures again, so without this it would remember the guide's layer as
    // their own.
    Lower3DObjects();
    CloseGuide();
    // Passes a copy, so the argument stays intact if m_startGuideKey is written during the start.
    Guard("RestartInFightStatus Exception ", [this] { Start(std::string(m_startGuideKey)); });
    // If the start was refused, the old objects must not be left for the next guide; a trigger
    // guide doesn't replace them.
    if (!m_isStart) currentRunGuideData = nullptr;
}

// Both waiting lists are emptied before BreakOff, so that the end of the running guide finds
// nothing of the former player's to start.
void GuideSyetem::ForgetPlayer() {
    triggerGuideDataList.clear();
    guideQueue.Clear();
    isFightOver = false;
    BreakOff();
}

bool GuideSyetem::IsScreenFree() const {
    if (!m_isInit || m_isStart || ApplicationStatusManager::IsSwitching()) return false;
    // With another window on top, even during a fight, the state of the fight doesn't matter.
    if (GetTopWindowName(false) != "FightWindow") return true;
    // A step dims the stage, so it must not come between two blows. After the fight its controls are dead.
    return !isFightOver && UIManager::GetUI<FightWindow>()->IsWaitingForPlayer();
}

void GuideSyetem::StartWaitingGuide() {
    // Event guides go first. If one starts, m_isStart makes IsScreenFree refuse the trigger
    // guides.
    StartGuideQueue();
    TryStartTriggerGuide();
}

// --- Trigger guides

void GuideSyetem::AddTriggerGuideByStartKey(const std::string& startKey, const CallBackR<bool>& check) {
    if (const std::string key = GetConfigKeyByStartKey(startKey); !key.empty()) AddTriggerGuide(key, check);
}

// Lists a guide once; a row that is already waiting, is passed or is no start point is dropped.
// The check is asked again at each attempt while the guide's window is on top, and an empty one
// sets no condition.
void GuideSyetem::AddTriggerGuide(const std::string& key, const CallBackR<bool>& check) {
    Guard("AddTriggerGuide Exception ", [&] {
        const auto isSame = [&](const TriggerGuideData& other) { return other.configData->m_key == key; };
        const Ptr<GuideDataGenerate> row = Guides::GetData(key);
        if (std::ranges::any_of(triggerGuideDataList, isSame) || !row->m_StartPoint || IsPassed(key)) return;
        SendRecord(GuideTriggerKey2Server{.key = key});
        triggerGuideDataList.push_back({row, check});
        TryStartTriggerGuide();
    });
}

// Starts at most one guide: the first in waiting order whose window is on top and whose check
// agrees. The others stay listed for the next attempt.
void GuideSyetem::TryStartTriggerGuide() {
    // This dialog belongs to no status, so it is never the top window. Its closing tries again.
    if (!IsScreenFree() || UIManager::GetUI("NetErrorCodeWindow")) return;
    const std::string top = GetTopWindowName(false);
    if (top.empty()) return;
    // OnDoorClosed tries again when the door has shut.
    if (top == "MainMenuWindow" && UIManager::GetUI<MainMenuWindow>()->IsDoorMoving()) return;
    const auto due = std::ranges::find_if(triggerGuideDataList, [&](const TriggerGuideData& trigger) {
        return !IsPassed(trigger.configData->m_key) && trigger.configData->m_GuideWindowName == top &&
               (trigger.checkCanStartGuide.IsEmpty() || trigger.checkCanStartGuide());
    });
    if (due == triggerGuideDataList.end()) return;
    // Copied because erase invalidates due. The entry goes before Start, so an attempt made during
    // the start can't pick it again.
    const std::string key = due->configData->m_key;
    triggerGuideDataList.erase(due);
    Start(key);
}

// --- Event guides

void GuideSyetem::OnGuideEvent(const Ptr<EventGuideData>& e) {
    Logger::Log("发送引导事件：" + e->guideStartKey);
    const std::string key = GetConfigKeyByStartKey(e->guideStartKey);
    if (key.empty()) return Logger::Error("No guide has the start key " + e->guideStartKey);
    // The queue holds one request per start key, so a repeated event is dropped and the first
    // one's objects are kept.
    if (guideQueue.ContainsKey(e->guideStartKey) || IsPassed(key) || (m_isStart && m_currentGuideKey == key))
        return;
    // The copy holds references to objects that may vanish while it waits, which is why
    // StartGuideQueue asks IsStale.
    guideQueue.Enqueue(e->guideStartKey, MakePtr<EventGuideQueueData>(EventGuideQueueData{*e, key, {}}));
    StartGuideQueue();
}

// Looks only at the oldest request, so one whose window isn't on top holds back those behind it.
// Requests that are passed, abandoned or stale are removed, and the method calls itself with one
// entry fewer until a usable one is found or the queue is empty.
void GuideSyetem::StartGuideQueue() {
    if (guideQueue.GetCount() == 0) return;
    Logger::Log(Concat("StartGuideQueue IsStart :", m_isStart));
    if (!IsScreenFree()) return;
    const Ptr<EventGuideQueueData> oldest = guideQueue.QueuePeek()->value;
    if (IsPassed(oldest->guideID) || IsAbandoned(oldest->guideID) || IsStale(*oldest)) {
        guideQueue.Dequeue();
        return StartGuideQueue();
    }
    // The request stays in the queue for a later attempt.
    if (!IsOpenAndOnTop(Guides::GetData(oldest->guideID)->m_GuideWindowName) ||
        !CanStartGuide(oldest->guideID))
        return;
    currentRunGuideData = oldest;
    guideQueue.Dequeue();
    Start(oldest->guideID);
}

// --- What happens around the guides

void GuideSyetem::OnWindowClose(const Ref<UIWindowBase>&) {
    if (ApplicationStatusManager::IsLeaving()) {
        // The next screen may get the same windows and figures back from their pools.
        guideQueue.Clear();
        // Trigger guides stay listed, since they hold a row and a check instead of the screen's
        // objects.
        isFightOver = false;
        return BreakOff();
    }
    if (const Ref<MainStatus> menu = MainStatus::GetIfCurrent(); menu && menu->queueData.GetCount() > 0) {
        // The pop-ups go first, but those that are left may turn out to have nothing to show.
        Timer::DelayCallBack(0, [this] {
            // Fetched again, because the status may have changed by the time the callback runs.
            const Ref<MainStatus> status = MainStatus::GetIfCurrent();
            if (status && status->queueData.GetCount() == 0) TryStartTriggerGuide();
        });
        return;
    }
    TryStartTriggerGuide();
    // In a fight, the closed window may be what kept the oldest request waiting.
    if (IsInFight()) StartGuideQueue();
}

void GuideSyetem::OnFightFinish() {
    // Set before BreakOff, so that a guide tried when the running one ends is refused over the
    // fight window. It holds until the status is left or the player is forgotten.
    isFightOver = true;
    guideQueue.Clear();
    BreakOff();
}
