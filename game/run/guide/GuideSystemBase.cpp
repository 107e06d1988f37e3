/*
 * Runs a guide as a chain of table rows. Start picks and checks a row, StartGuide opens the guide
 * window and subscribes the listeners, and GuideLogic prepares each step, whose window is taken at
 * once if it is open or else when an opened or shown event names it. A click, a call to Next or
 * the per-frame Update leads to NextGuide, which undoes the step, records a passed guide and goes
 * on to the following row. m_isStart tells that a guide runs and m_isOperationUI that its step
 * holds a window. A step has to be undone before EndGuide, because closing lets go of the guide
 * window that the undoing uses.
 */
#include "game/run/guide/GuideSystemBase.h"

#include <algorithm>

#include "base/GameTime.h"
#include "engine/input/Keyboard.h"
#include "framework/data/records/RecordManager.h"
#include "framework/data/tables/DataManager.h"
#include "framework/data/tables/DataTable.h"
#include "framework/ui/UISystemEvent.h"
#include "framework/ui/Window.h"
#include "framework/util/ApplicationCallbacks.h"
#include "framework/util/input/IInputProxyBase.h"
#include "framework/util/input/InputManager.h"
#include "framework/util/json/JsonUtils.h"
#include "game/run/guide/GuideWindowBase.h"
#include "platform/sdk/SDKInterfaceDefine.h"
#include "platform/sdk/SDKManager.h"
#include "platform/sdk/SDKManagerNew.h"

namespace {

// These names are lookup keys for the window, the table and the two records, so changing one loses
// touch with the stored data.
constexpr const char* c_guideWindowName = "GuideWindow";
constexpr const char* c_guideDataName = "GuideData";
constexpr const char* c_guideSwitchName = "GuideSwitch";
constexpr const char* c_guideCurrentKeyName = "CurrentGuide";

// From here on these are column names of the table and must match its headers letter for letter.
constexpr const char* c_guideStartPoint = "StartPoint";
constexpr const char* c_guideEndPoint = "EndPoint";
constexpr const char* c_guideClosePoint = "ClosePoint";
constexpr const char* c_PremiseKey = "Premise";
constexpr const char* c_NextGuideNameKey = "NextGuide";
constexpr const char* c_CallToNextKey = "CallToNext";
constexpr const char* c_ClickToNextKey = "ClickToNext";
constexpr const char* c_CustomEventKey = "CustomEvent";
// Here the column name itself ends in "Key", unlike those around it.
constexpr const char* c_ConditionToNextKey = "ConditionToNextKey";
constexpr const char* c_GuideWindowNameKey = "GuideWindowName";
constexpr const char* c_GuideObjectNameKey = "GuideObjectName";
constexpr const char* c_GuideItemNameKey = "GuideItemName";
constexpr const char* c_TipContentKey = "TipContent";
constexpr const char* c_TipContentPosKey = "TipContentPos";
constexpr const char* c_MaskAlphaKey = "MaskAlpha";

// Compared with the sum of unscaled frame times in WatchWindow.
constexpr float c_longestWaitForWindow = 5;

// A table without the column reads as false; the header is searched first so that GetBool is only
// asked for a column that exists.
bool GetOptionalBool(const SingleData& row, const char* column) {
    return std::ranges::count(row.data->TableKeys, column) > 0 && row.GetBool(column);
}

// An empty list accepts every key.
bool MentionsAny(const std::string& eventKey, const GuideSystemBase::Names& paths, const char* listLabel,
                 const char* nameLabel) {
    Logger::Log(Concat(listLabel, JsonUtils::ToJson(paths)));
    // Only the bare object name is looked for, anywhere in the event key. For the path
    // "List.Item[2]" that is "Item", so the index plays no part in the match.
    return paths.empty() || std::ranges::any_of(paths, [&](const std::string& path) {
               const std::string end = GuideSystemBase::GetObjName(path);
               const bool isExist = eventKey.find(end) != std::string::npos;
               Logger::Log(Concat(nameLabel, path, " endStr :", end, "  isExist :", isExist));
               return isExist;
           });
}

}  // namespace

// --- Setting up

void GuideSystemBase::Init() {
    // A second call changes nothing until Dispose has run.
    if (m_isInit) return;
    m_guideData = DataManager::GetData(c_guideDataName);
    // Set before the hooks run, since Start and CanStartGuide refuse to work while it is false and
    // OnInit may want to start a guide.
    m_isInit = true;
    GetGuideRecord();
    OnInit();
}

void GuideSystemBase::Dispose() {
    // The flag falls first, so a Dispose called again from a hook returns here, and a hook that
    // runs during BreakOff can't get a new guide going through Start. The list of abandoned guides
    // stays and still holds after another Init.
    if (!std::exchange(m_isInit, false)) return;
    BreakOff();
    // Comes after BreakOff, whose hooks may still read the current row.
    SetCurrent(nullptr);
    m_guideData = nullptr;
}

void GuideSystemBase::GetGuideRecord() {
    // Without a record the key is empty, and LoadFirstGuide then takes the first row.
    m_currentGuideKey = RecordManager::GetStringRecord(c_guideRecordName, c_guideCurrentKeyName, "");
}

void GuideSystemBase::SaveGuideRecord(const std::string& startKey, const std::string& currentKey) {
    // One record marks the guide as passed under its start key, the other remembers the last step
    // reached, which GetGuideRecord reads back.
    RecordManager::TrySaveRecord(c_guideRecordName, startKey, true);
    RecordManager::TrySaveRecord(c_guideRecordName, c_guideCurrentKeyName, currentKey);
}

bool GuideSystemBase::GetGuideSwitch() const {
    // Here the property is a text that says whether guides are closed. A missing one counts as
    // "false", so guides are on; any text other than exactly "false" turns them off.
    if (SDKManagerNew::isRePackage)
        return SDKManager::GetProperties(SDKInterfaceDefine::PropertiesKey_CloseGuide, "false") == "false";
    return RecordManager::GetBoolRecord(c_guideRecordName, c_guideSwitchName, true);
}

// --- Starting

void GuideSystemBase::Start(const std::string& guideKey) {
    // A call before Init or after Dispose is ignored without a log entry.
    if (!m_isInit) return;
    const Row data = guideKey.empty() ? LoadFirstGuide() : GetGuideDataByName(guideKey);
    if (data && CanStartGuide(data->m_SingleDataKey)) StartGuide(data);
}

GuideSystemBase::Row GuideSystemBase::LoadFirstGuide() {
    // An empty table shuts the whole system down, so later calls to Start return at once instead
    // of logging this again.
    if (m_guideData->TableIDs.empty()) {
        Logger::Error("LoadFirstGuide :新手引导无记录！");
        Dispose();
        return nullptr;
    }
    return m_currentGuideKey.empty() ? GetGuideDataByIndex(0) : GetGuideDataByName(m_currentGuideKey);
}

bool GuideSystemBase::CanStartGuide(const std::string& guideKey) {
    if (!m_isInit || guideKey.empty()) return false;
    // The lookup comes before the other checks, so an unknown key throws even while another guide
    // is running.
    const Row data = GetGuideDataByName(guideKey);
    return !m_isStart && !IsAbandoned(guideKey) && GuideStartCondition(guideKey, data) && GetGuideSwitch();
}

bool GuideSystemBase::GuideStartCondition(const std::string&, const Row& data) {
    return GetGuideStartPoint(data);
}

void GuideSystemBase::StartGuide(const Row& guideData) {
    // Has to be set before anything can fail, because Abandon ends up in BreakOff, which does
    // nothing while no guide runs.
    m_isStart = true;
    SetCurrent(guideData);
    // Abandon bars a guide by this key and NextGuide saves it as passed under it, so it must be
    // known before the window is opened.
    m_startGuideKey = m_currentGuideKey;
    Logger::Log(" 启动新手引导 : " + m_startGuideKey);
    m_guideWindowBase = OpenGuideWindow();
    if (!m_guideWindowBase) return Abandon();
    // The listeners are in place before the first step is prepared, so an opening window that the
    // step waits for isn't missed.
    AddListeners();
    OnStart();
    GuideLogic();
}

// Row and key are changed together here so that they never name different steps; null empties
// both.
void GuideSystemBase::SetCurrent(const Row& data) {
    m_currentGuideData = data;
    m_currentGuideKey = data ? data->m_SingleDataKey : "";
}

Ref<GuideWindowBase> GuideSystemBase::OpenGuideWindow() {
    // The result is null both when no window opened and when it is of another type, and StartGuide
    // abandons the guide in either case.
    return dynamic_cast<GuideWindowBase*>(UIManager::OpenUIWindow(c_guideWindowName).Get());
}

// --- One step

void GuideSystemBase::GuideLogic() {
    if (!m_currentGuideData) return;
    m_isOperationUI = false;
    // Each step gets the full waiting time for its own window.
    waitedTime = 0;
    const bool isReady = Guard("GuideLogic Exception ", [this] {
        for (const std::string& name : GetCustomEvent(m_currentGuideData)) {
            Logger::Log("AddCustomEventListener " + name);
            InputManager::AddListener(name, name, {this, &GuideSystemBase::ReceviceCustomEvent});
            // Noted right after the listener is added, so that when a later name fails,
            // ClearGuideLogic removes just those that were added.
            listenedEvents.push_back(name);
        }
        GuideBehave();
    });
    if (!isReady) return Abandon();
    // A window that isn't there yet is no error: the opened and shown events bring it in later,
    // and WatchWindow limits the wait.
    if (const Ref<UIWindowBase> ui = UIManager::GetUI(GetGuideWindowName(m_currentGuideData)))
        TakeWindow(ui, "GuideLogic GuideBehaveByUI Exception ");
}

void GuideSystemBase::TakeWindow(const Ref<UIWindowBase>& ui, const char* errorPrefix) {
    m_currentOperationWindow = ui;
    // Set before the step touches the window. If GuideBehaveByUI fails halfway, ClearGuideLogic
    // sees the flag and undoes the part already done.
    m_isOperationUI = true;
    if (!Guard(errorPrefix, [&] { GuideBehaveByUI(ui); })) Abandon();
}

void GuideSystemBase::GuideBehaveByUI(const Ref<UIWindowBase>& ui) {
    for (const std::string& name : GetGuideObjectNames(m_currentGuideData))
        ui->SetGuideMode(name);
    for (const std::string& name : GetGuideItemNames(m_currentGuideData))
        ui->SetItemGuideMode(name);
    m_guideWindowBase->ShowTips(GetTipContent(m_currentGuideData), GetTipContentPos(m_currentGuideData));
    m_guideWindowBase->SetMaskAlpha(GetMaskAlpha(m_currentGuideData));
}

void GuideSystemBase::ClearGuideBehaveByUI(const Ref<UIWindowBase>& ui) {
    // The step's window may be gone, but the guide window has to be cleared all the same.
    if (ui) ui->ClearGuideModel();
    m_guideWindowBase->ClearEffect();
    m_guideWindowBase->HideAllGuideUI();
    m_guideWindowBase->ClearTips();
}

void GuideSystemBase::ClearGuideLogic() {
    // The parts are guarded one by one, so a failure in one doesn't keep the rest from being
    // undone. A second call finds no window and no listeners but runs ClearGuideBehave again, as
    // happens when NextGuide can't find its row and abandons the guide; that hook has to bear
    // being repeated.
    if (m_isOperationUI)
        Guard("ClearGuideBehaveByUI Exception ", [this] { ClearGuideBehaveByUI(m_currentOperationWindow); });
    m_isOperationUI = false;
    m_currentOperationWindow = nullptr;
    for (const std::string& name : std::exchange(listenedEvents, {}))
        InputManager::RemoveListener(name, name, {this, &GuideSystemBase::ReceviceCustomEvent});
    Guard("ClearGuideBehave Exception ", [this] { ClearGuideBehave(); });
}

// --- Moving on and ending

void GuideSystemBase::Next() {
    // The order matters: without a running guide there may be no current row to ask.
    if (m_isStart && GetCallToNext(m_currentGuideData) && GuideCallFilter()) NextGuide();
}

void GuideSystemBase::NextGuide() {
    // Kept apart because the hooks below may change the current row, while the checks here are
    // about the step that has just finished.
    const Row finished = m_currentGuideData;
    Logger::Log("NextGuide m_currentGuideData " + m_currentGuideKey);
    OnEndGuide();
    ClearGuideLogic();
    // The start key changes when a start row is finished, so a chain may run through several
    // guides. With A (start), B (end), C (start), D (end), the saved pairs are A with B and C with
    // D.
    if (GetGuideStartPoint(finished)) m_startGuideKey = m_currentGuideKey;
    // Saved before the next row is looked up, so a bad reference to it can't cost the player the
    // guide just passed.
    if (GetGuideEndPoint(finished)) SaveGuideRecord(m_startGuideKey, m_currentGuideKey);

    Row next;
    if (!Guard("NextGuide Exception ", [&] { next = GetNextGuideData(finished); })) return Abandon();
    OnCurrentGuideFinish();
    // GuideCloseCondition reads the current row, which is still the finished one here, so
    // SetCurrent must come later. The step is already undone, which is why EndGuide suffices.
    if (!next || GuideCloseCondition()) return EndGuide();
    SetCurrent(next);
    GuideLogic();
}

void GuideSystemBase::BreakOff() {
    if (!m_isStart) return;
    // Goes first, because EndGuide drops the guide window that still has to be cleared.
    ClearGuideLogic();
    EndGuide();
}

bool GuideSystemBase::IsAbandoned(const std::string& guideKey) const {
    return std::ranges::count(abandonedGuides, guideKey) > 0;
}

void GuideSystemBase::Abandon() {
    // Barred before the guide ends, since OnCloseGuide may look for another guide to start and
    // must not get this one again.
    abandonedGuides.push_back(m_startGuideKey);
    BreakOff();
}

void GuideSystemBase::EndGuide() {
    Logger::Log("EndGuide ");
    // The running state is reset before the hook is called, so OnCloseGuide can start the next
    // guide.
    CloseGuide();
    OnCloseGuide();
}

void GuideSystemBase::CloseGuide() {
    // The current row and key are left as they were, so they can still be read after the guide has
    // closed.
    CloseGuideWindow(m_guideWindowBase);
    m_isStart = m_isOperationUI = false;
    m_guideWindowBase = nullptr;
    RemoveListeners();
}

void GuideSystemBase::CloseGuideWindow(const Ref<GuideWindowBase>& window) {
    // Reached when the guide window failed to open. It is only logged, so the rest of the ending
    // goes on.
    if (!window) return Logger::Error("Guide Window is null");
    Logger::Log("guide window =>" + window->GetUIName());
    window->Close();
}

// --- Listeners

void GuideSystemBase::AddListeners() {
    // Guards against a double subscription, which would handle each click twice. Whatever is added
    // here needs its counterpart in RemoveListeners.
    if (std::exchange(m_isRegister, true)) return;
    InputManager::AddAllEventListener<InputUIOnClickEvent>({this, &GuideSystemBase::ReceviceClickEvent});
    UISystemEvent::RegisterAllUIEvent(UIEvent::OnOpened, {this, &GuideSystemBase::ReceviceUIOpenEvent});
    UISystemEvent::RegisterAllUIEvent(UIEvent::OnShow, {this, &GuideSystemBase::ReceviceUIShowEvent});
    UISystemEvent::RegisterAllUIEvent(UIEvent::OnClose, {this, &GuideSystemBase::ReceviceUICloseEvent});
    ApplicationCallbacks::s_OnApplicationUpdate += {this, &GuideSystemBase::Update};
}

void GuideSystemBase::RemoveListeners() {
    if (!std::exchange(m_isRegister, false)) return;
    Logger::Log("RemoveAllEventListener");
    InputManager::RemoveAllEventListener<InputUIOnClickEvent>({this, &GuideSystemBase::ReceviceClickEvent});
    UISystemEvent::RemoveAllUIEvent(UIEvent::OnOpened, {this, &GuideSystemBase::ReceviceUIOpenEvent});
    UISystemEvent::RemoveAllUIEvent(UIEvent::OnShow, {this, &GuideSystemBase::ReceviceUIShowEvent});
    UISystemEvent::RemoveAllUIEvent(UIEvent::OnClose, {this, &GuideSystemBase::ReceviceUICloseEvent});
    ApplicationCallbacks::s_OnApplicationUpdate -= {this, &GuideSystemBase::Update};
}

void GuideSystemBase::ReceviceClickEvent(const Ptr<InputUIOnClickEvent>& e) {
    Logger::Log(" ReceviceClickEvent " + e->EventKey());
    if (m_isStart && GetClickToNext(m_currentGuideData) && GuideClickFilter(e)) NextGuide();
}

bool GuideSystemBase::GuideClickFilter(const Ptr<InputUIOnClickEvent>& e) {
    const std::string& key = e->EventKey();
    const std::string winName = GetGuideWindowName(m_currentGuideData);
    Logger::Log(Concat("e.EventKey :", key, "   winName:", winName));
    // All three parts must fit. For the window "Shop", the objects "Buy" and "Sell" and no items,
    // a key with "Shop" and "Sell" in it passes, and one with only "Shop" doesn't. An empty window
    // name fits every key.
    return key.find(winName) != std::string::npos &&
           MentionsAny(key, GetGuideObjectNames(m_currentGuideData), " objnames :", "   objName:") &&
           MentionsAny(key, GetGuideItemNames(m_currentGuideData),
                       " itemNames :", "GuideClickFilter itemName:");
}

bool GuideSystemBase::IsWaitingFor(const Ref<UIWindowBase>& ui) const {
    // Once the step has its window this is false, so a window that reports both opened and shown
    // is taken only once.
    return m_isStart && !m_isOperationUI && ui->GetUIName() == GetGuideWindowName(m_currentGuideData);
}

void GuideSystemBase::ReceviceUIOpenEvent(const Ref<UIWindowBase>& ui) {
    if (IsWaitingFor(ui)) TakeWindow(ui, "ReceviceUIOpenEvent exception -> ");
}

void GuideSystemBase::ReceviceUIShowEvent(const Ref<UIWindowBase>& ui) {
    if (IsWaitingFor(ui)) TakeWindow(ui, "ReceviceUIShowEvent exception -> ");
}

void GuideSystemBase::Update() {
    if (!m_isStart) return;
    // The live input sources are off while a recording is replayed.
    const bool isDeveloping =
        ApplicationCallbacks::GetAppMode() == AppMode::Developing && IInputProxyBase::IsActive();
    // Ends more than the running guide: nothing starts through Start until Init is called again.
    if (isDeveloping && Keyboard::WentDown(Key::F3)) return Dispose();
    // Comes before the watch on the window, so a step with such a condition can finish without its
    // window ever opening. The base condition is true, which passes the step on the first update.
    if (GetConditionToNext(m_currentGuideData) && GuideNextCondition()) return NextGuide();
    WatchWindow();
}

void GuideSystemBase::WatchWindow() {
    if (m_isOperationUI) {
        if (UIManager::GetIsExits(m_currentOperationWindow)) return;
        Logger::Log("The window of the guide step " + m_currentGuideKey + " has closed.");
        // The guide isn't barred in this case, since the player may simply have closed the window;
        // it can be started again.
        return BreakOff();
    }
    const std::string name = GetGuideWindowName(m_currentGuideData);
    waitedTime += GameTime::GetUnscaledDeltaTime();
    // A step without a window name may wait without limit. Otherwise frames of 0.02 add up to the
    // limit of 5 after about 250 updates.
    if (name.empty() || waitedTime < c_longestWaitForWindow) return;
    Logger::Error("The guide step " + m_currentGuideKey + " waited in vain for " + name);
    Abandon();
}

// --- The table

GuideSystemBase::Row GuideSystemBase::GetGuideDataByName(const std::string& key) const {
    if (!m_guideData->ContainsKey(key))
        throw Error("GetGuideDataByName Exception: 没有找到 ->" + key + "<- 记录 ，请检查 GuideData !");
    return m_guideData->GetLineFromKey(key);
}

GuideSystemBase::Row GuideSystemBase::GetGuideDataByIndex(int index) const {
    const Names& keys = m_guideData->TableIDs;
    // A negative index turns into a huge unsigned number, so the one comparison catches both ends
    // and gives null.
    const auto place = size_t(index);
    return place < keys.size() ? GetGuideDataByName(keys[place]) : nullptr;
}

GuideSystemBase::Row GuideSystemBase::GetNextGuideData(const Row& data) const {
    // A named successor wins over the order of the table and throws if it doesn't exist.
    if (const std::string name = GetNextGuideNeme(data); !name.empty()) return GetGuideDataByName(name);
    const Names& keys = m_guideData->TableIDs;
    // With the keys A, B, C, the row B is at place 1 and leads to place 2, C. From C the place is
    // 3, past the end, and the null row ends the guide.
    return GetGuideDataByIndex(int(std::ranges::find(keys, data->m_SingleDataKey) - keys.begin()) + 1);
}

bool GuideSystemBase::GetGuideStartPoint(const Row& data) {
    return data->GetBool(c_guideStartPoint);
}

bool GuideSystemBase::GetGuideEndPoint(const Row& data) {
    return data->GetBool(c_guideEndPoint);
}

bool GuideSystemBase::GetGuideClosePoint(const Row& data) {
    // The table may lack this column, in which case no row is a close point.
    return GetOptionalBool(*data, c_guideClosePoint);
}

std::string GuideSystemBase::GetPremise(const Row& data) {
    return data->GetString(c_PremiseKey).value_or("");
}

std::string GuideSystemBase::GetNextGuideNeme(const Row& data) {
    return data->GetString(c_NextGuideNameKey).value_or("");
}

bool GuideSystemBase::GetCallToNext(const Row& data) {
    return data->GetBool(c_CallToNextKey);
}

bool GuideSystemBase::GetClickToNext(const Row& data) {
    return data->GetBool(c_ClickToNextKey);
}

GuideSystemBase::Names GuideSystemBase::GetCustomEvent(const Row& data) {
    return data->GetStringArray(c_CustomEventKey);
}

bool GuideSystemBase::GetConditionToNext(const Row& data) {
    return GetOptionalBool(*data, c_ConditionToNextKey);
}

std::string GuideSystemBase::GetGuideWindowName(const Row& data) {
    return data->GetString(c_GuideWindowNameKey).value_or("");
}

GuideSystemBase::Names GuideSystemBase::GetGuideObjectNames(const Row& data) {
    return data->GetStringArray(c_GuideObjectNameKey);
}

GuideSystemBase::Names GuideSystemBase::GetGuideItemNames(const Row& data) {
    return data->GetStringArray(c_GuideItemNameKey);
}

std::string GuideSystemBase::GetTipContent(const Row& data) {
    return data->GetString(c_TipContentKey).value_or("");
}

Vector3 GuideSystemBase::GetTipContentPos(const Row& data) {
    return data->GetVector3(c_TipContentPosKey);
}

float GuideSystemBase::GetMaskAlpha(const Row& data) {
    return data->GetFloat(c_MaskAlphaKey);
}

std::string GuideSystemBase::GetObjName(const std::string& path) {
    // Without a dot rfind gives npos, and adding 1 wraps it to 0, so the whole path is kept.
    // "List.Item[2]" has its dot at 4 and leaves "Item[2]".
    const std::string last = path.substr(path.rfind('.') + 1);
    // Without a bracket find gives npos, and substr then keeps everything.
    return last.substr(0, last.find('['));
}
