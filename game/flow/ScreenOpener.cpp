#include "game/flow/ScreenOpener.h"

#include "base/Logger.h"
#include "framework/core/ApplicationStatusManager.h"
#include "framework/ui/UIWindowBase.h"
#include "framework/ui/camera/CameraFade.h"

bool ScreenOpener::CanOpen(const std::string& windowName) {
    if (Types::Find<UIWindowBase>(windowName)) return true;
    Logger::Error("there is no window " + windowName);
    return false;
}

void ScreenOpener::BehindFade(const CallBack<>& open) {
    CameraFade::FadeInToOut(0.2f, 0, 0.2f, open);
}

void ScreenOpener::Open(const std::string& windowName, bool& isOpen, const CallBack<>& beforeOpening) {
    if (isOpen || !CanOpen(windowName)) return;
    isOpen = true;
    BehindFade([=] {
        if (beforeOpening) beforeOpening();
        ApplicationStatusManager::GetCurrentAppStatus()->OpenUI(windowName);
    });
}
