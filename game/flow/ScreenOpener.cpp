#include "game/flow/ScreenOpener.h"

#include "framework/core/ApplicationStatusManager.h"
#include "framework/ui/UIManager.h"
#include "framework/ui/UIWindowBase.h"
#include "framework/ui/camera/CameraFade.h"

void ScreenOpener::BehindFade(const CallBack<>& open) {
    CameraFade::FadeInToOut(0.2f, 0, 0.2f, open);
}

void ScreenOpener::Open(const std::string& windowName, bool& isOpen, const CallBack<>& beforeOpening) {
    // A flag without a window or a fade is left over: another fade has replaced the one that was to open it.
    if (isOpen && (CameraFade::IsFading() || UIManager::GetUI(windowName))) return;
    isOpen = true;
    const Ref<IApplicationStatus> status = ApplicationStatusManager::GetCurrentAppStatus();
    BehindFade([=, flag = &isOpen] {
        *flag = false;
        if (ApplicationStatusManager::IsLeaving() ||
            ApplicationStatusManager::GetCurrentAppStatus() != status)
            return;
        if (beforeOpening) beforeOpening();
        *flag = bool(status->OpenUI(windowName));
    });
}
