#pragma once

#include <string>
#include <vector>

#include "base/Delegate.h"
#include "base/Ptr.h"
#include "base/Ref.h"
#include "base/Value.h"
#include "framework/util/HeapObjectPool.h"

using TimerCallBack = CallBack<const Values&>;

// One timer: what to call, how long to wait, how often.
class TimerEvent : public IHeapObjectInterface {
public:
    std::string m_timerName;  // need not be unique
    int m_repeatCount = 0;    // 0: call once; above: so many times; below: forever
    int m_currentRepeat = 0;  // calls so far, counted when m_repeatCount is above 0
    bool m_isIgnoreTimeScale = false;
    TimerCallBack m_callBack;
    Values m_objs;
    float m_timerSpace = 0;    // seconds between calls
    float m_currentTimer = 0;  // seconds since the start or the last call
    bool m_isDone = false;
    bool m_isStop = false;
    Lease m_owner;  // without effect once it has lapsed

    void Update();
    void CompleteTimer();
    void CallBackTimer();
    void ResetTimer();

    void OnPop() override;
    void OnPush() override;
};

// Calls back later, once or again and again, from the every-frame chain. Game time stands still while the
// time scale is 0, real time goes on. A timer calls at most once a frame; time beyond its interval is
// dropped.
class Timer {
public:
    static void Init();
    static void Update();

    static Ptr<TimerEvent> AddTimer(float spaceTime, bool isIgnoreTimeScale, int callBackCount,
                                    const std::string& timerName, const TimerCallBack& callBack,
                                    const Values& objs = {});

    // Once.
    static Ptr<TimerEvent> DelayCallBack(float delayTime, const TimerCallBack& callBack,
                                         const Values& objs = {});
    static Ptr<TimerEvent> DelayCallBack(float delayTime, bool isIgnoreTimeScale,
                                         const TimerCallBack& callBack, const Values& objs = {});
    // Once, unless the owner is gone by then, or has been handed out or opened again.
    static Ptr<TimerEvent> DelayCallBack(const Lease& owner, float delayTime, const TimerCallBack& callBack,
                                         const Values& objs = {});

    // Forever, or as often as the count says.
    static Ptr<TimerEvent> CallBackOfIntervalTimer(float spaceTime, const TimerCallBack& callBack,
                                                   const Values& objs = {});
    static Ptr<TimerEvent> CallBackOfIntervalTimer(float spaceTime, bool isIgnoreTimeScale,
                                                   const TimerCallBack& callBack, const Values& objs = {});
    static Ptr<TimerEvent> CallBackOfIntervalTimer(float spaceTime, bool isIgnoreTimeScale,
                                                   const std::string& timerName,
                                                   const TimerCallBack& callBack, const Values& objs = {});
    static Ptr<TimerEvent> CallBackOfIntervalTimer(float spaceTime, int callBackCount,
                                                   const TimerCallBack& callBack, const Values& objs = {});
    static Ptr<TimerEvent> CallBackOfIntervalTimer(float spaceTime, bool isIgnoreTimeScale, int callBackCount,
                                                   const TimerCallBack& callBack, const Values& objs = {});
    static Ptr<TimerEvent> CallBackOfIntervalTimer(float spaceTime, bool isIgnoreTimeScale, int callBackCount,
                                                   const std::string& timerName,
                                                   const TimerCallBack& callBack, const Values& objs = {});

    static int GetCount() { return int(m_timers.size()); }
    static bool GetIsExistTimer(const std::string& timerName);
    // The oldest of that name; an error when there is none.
    static Ptr<TimerEvent> GetTimer(const std::string& timerName);

    // With isCallBack the timer calls once more before it goes.
    static void DestroyTimer(const Ptr<TimerEvent>& timer, bool isCallBack = false);
    static void DestroyTimer(const std::string& timerName, bool isCallBack = false);
    static void DestroyAllTimer(bool isCallBack = false);

    static void ResetTimer(const Ptr<TimerEvent>& timer);
    static void ResetTimer(const std::string& timerName);

    // A timer to watch while debugging: what it does is logged each frame.
    static Ptr<TimerEvent> test;

private:
    static bool IsLive(const Ptr<TimerEvent>& timer);
    static std::vector<Ptr<TimerEvent>> FindAll(const std::string& timerName);

    static std::vector<Ptr<TimerEvent>> m_timers;
};
