/*
 * Switches the application between statuses, of which one at a time is current. EnterStatus turns
 * away a repeated request, and EnterStatusLogic either switches at once or starts a fade and
 * leaves the name in s_targetName for SwitchBehindFade to pick up. Both ways close the old
 * windows, let the old status exit and end in MakeCurrent. EnterTestModel is a shorter way in for
 * development. Init has to run first, or the current status gets no updates.
 */
#include "framework/core/ApplicationStatusManager.h"

#include "base/Logger.h"
#include "framework/core/ApplicationManager.h"
#include "framework/resources/MemoryManager.h"
#include "framework/ui/UIManager.h"
#include "framework/ui/camera/CameraFade.h"

static Ref<IApplicationStatus> s_currentAppStatus;
static std::string s_currentAppStatusName;
static std::string s_targetName;  // of the switch that waits for the screen to be covered, or empty
static std::unordered_map<std::string, Ptr<IApplicationStatus>> s_status;  // all so far, by class name
// True just while CloseWindowsOfCurrent is at work, so code run by the closing windows can tell
// that the whole status is going.
static bool s_isLeaving = false;
static float s_fadeInTime = 0.5f;
static float s_afterInDelayTime = 0.1f;
static float s_fadeOutTime = 0.4f;

void ApplicationStatusManager::Init() {
    ApplicationCallbacks::s_OnApplicationUpdate += &ApplicationStatusManager::AppUpdate;
    ApplicationCallbacks::s_OnApplicationOnGUI += &ApplicationStatusManager::AppOnGUI;
}

Ref<IApplicationStatus> ApplicationStatusManager::GetStatus(const std::string& statusName) {
    // A status is made once and then reused, so what it stores in its members is still there on
    // the next visit.
    if (const auto known = s_status.find(statusName); known != s_status.end()) return known->second.get();
    const ClassInfo* info = Types::Find<IApplicationStatus>(statusName);
    if (!info || info->IsAbstract()) {
        Logger::Error("ApplicationStatusManager: there is no status ->" + statusName + "<-");
        return nullptr;
    }
    const Ptr<IApplicationStatus> status = info->Create<IApplicationStatus>();
    status->OnCreate();
    return s_status.emplace(statusName, status).first->second.get();
}

void ApplicationStatusManager::EnterStatus(const std::string& statusName, bool isFade) {
    // Compares with the target and not just the current status, so asking again during a fade does
    // not start the fade over.
    if (statusName != GetTargetName()) EnterStatusLogic(statusName, isFade);
}

static void ReleaseMemoryIfNeeded() {
    if (MemoryManager::NeedReleaseMemory()) MemoryManager::FreeMemory();
}

static void MakeCurrent(const std::string& statusName) {
    // The names change before the hooks run, so OnEnterStatus and the listeners already read the
    // new one.
    s_currentAppStatusName = statusName;
    ApplicationManager::currentStatus = statusName;
    s_currentAppStatus = ApplicationStatusManager::GetStatus(statusName);
    const std::string problem = "EnterStatus Exception " + statusName + " ";
    Guard(problem, [] { s_currentAppStatus->OnEnterStatus(); });
    Guard(problem, [] { ApplicationStatusManager::OnStatusChangeCallBack(*s_currentAppStatus); });
}

static void CloseWindowsOfCurrent(bool isPlayAnim) {
    s_isLeaving = true;
    Guard("", [=] { s_currentAppStatus->CloseAllUI(isPlayAnim); });
    s_isLeaving = false;
}

// While the screen is covered: nobody sees the old windows go.
static void SwitchBehindFade() {
    // Comes before the early return: input was turned off when the fade began and has to come back
    // even if the target has been dropped.
    UIManager::SetEventSystemEnable(true);
    if (s_targetName.empty()) return;  // another switch has taken its place
    // Emptied before the hooks run, so that a new target set by one of them is not wiped out
    // afterwards.
    const std::string statusName = std::exchange(s_targetName, "");
    const std::string problem = "OnExitStatus Exception " + statusName + " ";
    // No closing animation, since the screen is covered; the switch without a fade plays it.
    CloseWindowsOfCurrent(false);
    Guard(problem, [] { s_currentAppStatus->OnExitStatus(); });
    Guard(problem, ReleaseMemoryIfNeeded);
    MakeCurrent(statusName);
}

void ApplicationStatusManager::EnterStatusLogic(const std::string& statusName, bool isFade) {
    // Checked before anything is touched: an unknown name leaves the current status and a waiting
    // switch as they are.
    if (!Types::Find<IApplicationStatus>(statusName)) {
        Logger::Error("ApplicationStatusManager: there is no status ->" + statusName + "<-");
        return;
    }
    s_targetName.clear();  // the fade that this one interrupts must not enter its status any more
    // The very first status has nothing to fade from and is entered at once, even when a fade is
    // asked for, as the release launch does.
    if (isFade && s_currentAppStatus) {
        CameraFade::FadeInToOut(s_fadeInTime, s_afterInDelayTime, s_fadeOutTime, &SwitchBehindFade);
        // Set after the fade has been started: if SwitchBehindFade ran within that call, it would
        // find no target, and the line below would still turn input off.
        s_targetName = statusName;
        UIManager::SetEventSystemEnable(false);
        return;
    }
    if (s_currentAppStatus) {
        CloseWindowsOfCurrent(true);
        Guard("OnExitStatus Exception " + statusName + " ", [] {
            s_currentAppStatus->OnExitStatus();
            ReleaseMemoryIfNeeded();
        });
    }
    MakeCurrent(statusName);
}

void ApplicationStatusManager::EnterTestModel(const std::string& statusName) {
    // Fetched before the old status is left, so an unknown name changes nothing.
    const Ref<IApplicationStatus> status = GetStatus(statusName);
    if (!status) return;
    if (s_currentAppStatus) {
        s_currentAppStatus->CloseAllUI(true);
        s_currentAppStatus->OnExitStatus();
    }
    s_currentAppStatus = status;
    // The test data has to be in place before OnEnterStatus, which may work with it.
    if (ApplicationCallbacks::GetAppMode() != AppMode::Release) status->EnterStatusTestData();
    status->OnEnterStatus();
}

Ref<IApplicationStatus> ApplicationStatusManager::GetCurrentAppStatus() {
    return s_currentAppStatus;
}
const std::string& ApplicationStatusManager::GetCurrentAppStatusName() {
    return s_currentAppStatusName;
}

const std::string& ApplicationStatusManager::GetTargetName() {
    // Where the application is heading, or where it is when no fade waits.
    return s_targetName.empty() ? s_currentAppStatusName : s_targetName;
}

bool ApplicationStatusManager::IsSwitching() {
    // A fade empties the target before it closes the windows, so the second flag covers that
    // stretch.
    return !s_targetName.empty() || s_isLeaving;
}

bool ApplicationStatusManager::IsLeaving() {
    return s_isLeaving;
}

void ApplicationStatusManager::SetFadeTime(float fadeInTime, float afterInDelayTime, float fadeOutTime) {
    // The times are handed over when a fade starts, so new ones count from the next switch.
    s_fadeInTime = fadeInTime;
    s_afterInDelayTime = afterInDelayTime;
    s_fadeOutTime = fadeOutTime;
}

void ApplicationStatusManager::AppUpdate() {
    // During a fade the old status goes on receiving updates until the screen is covered; before
    // the first status there is nobody to call.
    if (s_currentAppStatus) s_currentAppStatus->OnUpdate();
}

void ApplicationStatusManager::AppOnGUI() {
    if (s_currentAppStatus) s_currentAppStatus->OnGUI();
}
