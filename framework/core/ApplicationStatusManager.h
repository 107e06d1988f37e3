#pragma once

#include <string>

#include "framework/core/IApplicationStatus.h"

// Makes statuses by class name, keeps them, and switches between them: normally behind a full-screen fade, so
// that the old screen closes and the new one opens while nothing can be seen.
class ApplicationStatusManager {
public:
    // Told the new status after each switch.
    inline static CallBack<IApplicationStatus&> OnStatusChangeCallBack;

    static void Init();

    // Nothing happens for the current status, nor for a name that no status class is registered under.
    static void EnterStatus(const std::string& statusName, bool isFade = true);
    template <class T>
    static void EnterStatus(bool isFade = true) {
        EnterStatus(ClassName<T>(), isFade);
    }
    // Exits and enters again when it is the current one.
    template <class T>
    static void ForceEnterStatus(bool isFade = true) {
        EnterStatusLogic(ClassName<T>(), isFade);
    }
    static void EnterStatusLogic(const std::string& statusName, bool isFade);
    // The first entry of a development build: no fade, test data first.
    static void EnterTestModel(const std::string& statusName);
    template <class T>
    static void EnterTestModel() {
        EnterTestModel(ClassName<T>());
    }

    // The status of that name, made on first use; null, with an error line, when there is no such class.
    static Ref<IApplicationStatus> GetStatus(const std::string& statusName);
    static Ref<IApplicationStatus> CreateStatus(const std::string& statusName) {
        return GetStatus(statusName);
    }
    template <class T>
    static Ref<T> GetStatus() {
        return static_cast<T*>(GetStatus(ClassName<T>()).Get());
    }
    template <class T>
    static Ref<T> CreateStatus() {
        return GetStatus<T>();
    }

    static Ref<IApplicationStatus> GetCurrentAppStatus();
    static const std::string& GetCurrentAppStatusName();
    template <class T>
    static bool IsCurrent() {
        return GetCurrentAppStatusName() == ClassName<T>();
    }
    // Whether the current status is closing its windows to make room for another.
    static bool IsLeaving();
    // Whether the current status is about to be left or being left.
    static bool IsSwitching();
    // Whether it is the current status or the one that the screen is fading to. The latest request counts: it
    // replaces one whose fade has not covered the screen yet.
    template <class T>
    static bool IsHeadingTo() {
        return GetTargetName() == ClassName<T>();
    }
    static void SetFadeTime(float fadeInTime, float afterInDelayTime, float fadeOutTime);

    static void AppUpdate();
    static void AppOnGUI();

private:
    static const std::string& GetTargetName();
};
