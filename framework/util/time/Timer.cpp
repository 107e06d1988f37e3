/*
 * Runs delayed and repeated callbacks from one static list of timers. Init hooks Update into the
 * application's frame callbacks; a pass ages the timers, lets those that are due call, and drops
 * the ones that are finished or whose owner has lapsed. All the DelayCallBack and
 * CallBackOfIntervalTimer forms end in AddTimer, which appends to the list. Destroying a timer
 * only empties its slot, and the gaps close at the end of Update, so code that walks the list must
 * expect null entries.
 */
#include "framework/util/time/Timer.h"

#include <algorithm>
#include <cstdint>

#include "base/GameTime.h"
#include "base/Logger.h"
#include "framework/util/ApplicationCallbacks.h"

Ptr<TimerEvent> Timer::test;
std::vector<Ptr<TimerEvent>> Timer::m_timers;

// Only marks the timer as due; the call itself is left to CompleteTimer. A wait of 0 is over at
// the first update, even if no time has passed.
void TimerEvent::Update() {
    m_currentTimer += m_isIgnoreTimeScale ? GameTime::GetUnscaledDeltaTime() : GameTime::GetDeltaTime();
    if (m_timerSpace <= m_currentTimer) m_isDone = true;
}

// Calls, then decides by the two counters whether the timer goes on. With m_repeatCount 0 both are
// 0, so it stays done. With 3 the counter runs 1, 2, 3 and the third call is the last. With -1 the
// counter stays at 0, never matches, and the timer repeats forever.
void TimerEvent::CompleteTimer() {
    CallBackTimer();
    if (m_repeatCount > 0) ++m_currentRepeat;
    if (m_currentRepeat != m_repeatCount) {
        m_isDone = false;
        m_currentTimer = 0;
    }
}

void TimerEvent::CallBackTimer() {
    if (Timer::test.get() == this) Logger::Log(Concat("CallBackTimer ", m_callBack.IsEmpty()));
    // The owner is tested here as well as in Update, since Update calls before its own test and
    // the destroy methods come here directly.
    if (!m_callBack.IsEmpty() && m_owner.Holds()) Guard("Timer Exception: ", [&] { m_callBack(m_objs); });
}

// Starts the wait and the count again but leaves m_isDone alone, so a timer that calls once still
// ends when its own callback resets it.
void TimerEvent::ResetTimer() {
    m_currentTimer = 0;
    m_currentRepeat = 0;
}

// Puts all fields back to their defaults, so that no callback, argument or owner of an earlier use
// remains.
void TimerEvent::OnPop() {
    *this = TimerEvent();
}
void TimerEvent::OnPush() {
    m_isStop = true;
}

// Until this has run no timer goes off by itself, as nothing else here calls Update.
void Timer::Init() {
    ApplicationCallbacks::s_OnApplicationUpdate += &Timer::Update;
}

// Callbacks may add, destroy and reset timers. While the pass runs, the place of a destroyed timer stays,
// empty, so that every other one is visited exactly once. Timers that are added run in the same pass; should
// they add others without end, the pass is cut off and the rest waits for the next frame.
void Timer::Update() {
    // Taken once, before callbacks can make the list longer: with 5 timers at the start, the pass
    // stops at index 10005.
    const size_t end = m_timers.size() + 10000;
    for (size_t i = 0; i < m_timers.size(); ++i) {
        if (i == end) {
            Logger::Error("Timer Update error: timers add timers without end");
            break;
        }
        // A copy and not a reference: a callback that adds timers can move the vector's storage,
        // and one that destroys this timer empties the slot.
        const Ptr<TimerEvent> timer = m_timers[i];
        if (!timer) continue;
        timer->Update();
        if (timer->m_isDone) timer->CompleteTimer();
        // The owner counts even when the timer is not due, so a lapsed one leaves at the next pass
        // instead of waiting out its delay. The search finds nothing when the callback has already
        // destroyed the timer.
        if (timer->m_isDone || !timer->m_owner.Holds())
            if (const auto place = std::find(m_timers.begin(), m_timers.end(), timer);
                place != m_timers.end())
                *place = nullptr;
    }
    // Until here GetCount includes the emptied slots.
    std::erase(m_timers, nullptr);
    if (test)
        Logger::Log(Concat("Test ", test->m_timerName, " ", test->m_currentTimer, " ", IsLive(test),
                           " isDone ", test->m_isDone));
}

// Appends a timer that starts at 0 seconds. Added from a callback during Update, it is still
// reached in that pass and is credited with the whole delta of the frame.
Ptr<TimerEvent> Timer::AddTimer(float spaceTime, bool isIgnoreTimeScale, int callBackCount,
                                const std::string& timerName, const TimerCallBack& callBack,
                                const Values& objs) {
    auto timer = MakePtr<TimerEvent>();
    // The address in decimal tells unnamed timers apart while they exist; a later timer may get
    // the same one again.
    timer->m_timerName =
        timerName.empty() ? std::to_string(reinterpret_cast<uintptr_t>(timer.get())) : timerName;
    timer->m_timerSpace = spaceTime;
    timer->m_isIgnoreTimeScale = isIgnoreTimeScale;
    timer->m_repeatCount = callBackCount;
    timer->m_callBack = callBack;
    timer->m_objs = objs;
    m_timers.push_back(timer);
    return timer;
}

Ptr<TimerEvent> Timer::DelayCallBack(float delayTime, const TimerCallBack& callBack, const Values& objs) {
    return AddTimer(delayTime, false, 0, "", callBack, objs);
}
Ptr<TimerEvent> Timer::DelayCallBack(float delayTime, bool isIgnoreTimeScale, const TimerCallBack& callBack,
                                     const Values& objs) {
    return AddTimer(delayTime, isIgnoreTimeScale, 0, "", callBack, objs);
}
Ptr<TimerEvent> Timer::DelayCallBack(const Lease& owner, float delayTime, const TimerCallBack& callBack,
                                     const Values& objs) {
    const auto timer = AddTimer(delayTime, false, 0, "", callBack, objs);
    // AddTimer runs no callback, so the owner is in place before the timer is first updated.
    timer->m_owner = owner;
    return timer;
}

Ptr<TimerEvent> Timer::CallBackOfIntervalTimer(float spaceTime, const TimerCallBack& callBack,
                                               const Values& objs) {
    return AddTimer(spaceTime, false, -1, "", callBack, objs);
}
Ptr<TimerEvent> Timer::CallBackOfIntervalTimer(float spaceTime, bool isIgnoreTimeScale,
                                               const TimerCallBack& callBack, const Values& objs) {
    return AddTimer(spaceTime, isIgnoreTimeScale, -1, "", callBack, objs);
}
Ptr<TimerEvent> Timer::CallBackOfIntervalTimer(float spaceTime, bool isIgnoreTimeScale,
                                               const std::string& timerName, const TimerCallBack& callBack,
                                               const Values& objs) {
    return AddTimer(spaceTime, isIgnoreTimeScale, -1, timerName, callBack, objs);
}
// The type of the second argument picks the overload: 3 is a number of calls, while true is the
// time scale switch and gives a timer that repeats forever.
Ptr<TimerEvent> Timer::CallBackOfIntervalTimer(float spaceTime, int callBackCount,
                                               const TimerCallBack& callBack, const Values& objs) {
    return AddTimer(spaceTime, false, callBackCount, "", callBack, objs);
}
Ptr<TimerEvent> Timer::CallBackOfIntervalTimer(float spaceTime, bool isIgnoreTimeScale, int callBackCount,
                                               const TimerCallBack& callBack, const Values& objs) {
    return AddTimer(spaceTime, isIgnoreTimeScale, callBackCount, "", callBack, objs);
}
Ptr<TimerEvent> Timer::CallBackOfIntervalTimer(float spaceTime, bool isIgnoreTimeScale, int callBackCount,
                                               const std::string& timerName, const TimerCallBack& callBack,
                                               const Values& objs) {
    return AddTimer(spaceTime, isIgnoreTimeScale, callBackCount, timerName, callBack, objs);
}

// A timer is live while it stands in the list; a pointer kept by a caller says nothing about that.
bool Timer::IsLive(const Ptr<TimerEvent>& timer) {
    return timer && std::find(m_timers.begin(), m_timers.end(), timer) != m_timers.end();
}

// Returns copies in the order of adding, so callers can run callbacks that change m_timers while
// they go through the result.
std::vector<Ptr<TimerEvent>> Timer::FindAll(const std::string& timerName) {
    std::vector<Ptr<TimerEvent>> found;
    for (const auto& timer : m_timers)
        if (timer && timer->m_timerName == timerName) found.push_back(timer);
    return found;
}

bool Timer::GetIsExistTimer(const std::string& timerName) {
    return !FindAll(timerName).empty();
}

Ptr<TimerEvent> Timer::GetTimer(const std::string& timerName) {
    const auto found = FindAll(timerName);
    if (found.empty()) throw Error("Get Timer  Exception not find ->" + timerName + "<-");
    return found.front();
}

void Timer::DestroyTimer(const Ptr<TimerEvent>& timer, bool isCallBack) {
    // A timer that has already run out is no longer in the list, so destroying it late logs an
    // error and changes nothing.
    if (!IsLive(timer)) {
        Logger::Error("Timer DestroyTimer error: dont exist timer " + (timer ? timer->m_timerName : ""));
        return;
    }
    // The last call comes before the slot is emptied, so code inside it still finds the timer by
    // name.
    if (isCallBack) timer->CallBackTimer();
    std::replace(m_timers.begin(), m_timers.end(), timer, Ptr<TimerEvent>());
}

void Timer::DestroyTimer(const std::string& timerName, bool isCallBack) {
    // The last call of one timer may destroy others of the same name; the fresh test passes over
    // those without logging an error.
    for (const auto& timer : FindAll(timerName))
        if (IsLive(timer)) DestroyTimer(timer, isCallBack);
}

void Timer::DestroyAllTimer(bool isCallBack) {
    // Goes by index and reads the size anew, because these calls may add timers. The added ones
    // are called and cleared too.
    if (isCallBack)
        for (size_t i = 0; i < m_timers.size(); ++i)
            if (const Ptr<TimerEvent> timer = m_timers[i]) timer->CallBackTimer();
    std::fill(m_timers.begin(), m_timers.end(), nullptr);
}

void Timer::ResetTimer(const Ptr<TimerEvent>& timer) {
    if (IsLive(timer))
        timer->ResetTimer();
    else
        Logger::Error("Timer ResetTimer error: dont exist timer " + (timer ? timer->m_timerName : ""));
}

// Unlike the form that takes a timer, this one does nothing and logs nothing when no timer
// matches.
void Timer::ResetTimer(const std::string& timerName) {
    for (const auto& timer : FindAll(timerName))
        timer->ResetTimer();
}
