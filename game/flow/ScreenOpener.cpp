#include "game/flow/ScreenOpener.h"

#include <algorithm>

#include "framework/core/ApplicationStatusManager.h"
#include "framework/ui/UIManager.h"
#include "framework/ui/UIWindowBase.h"
#include "framework/ui/camera/CameraFade.h"

void ScreenOpener::BehindFade(const CallBack<>& open) {
    CameraFade::FadeInToOut(0.2f, 0, 0.2f, open);
}

bool ScreenOpener::IsCovered(const Ref<UIWindowBase>& window) {
    // In the order of opening. A monster's life bar comes later, too, but lies below.
    const auto windows = ApplicationStatusManager::GetCurrentAppStatus()->GetUIList(false);
    const auto found = std::ranges::find(windows, window);
    return found != windows.end() && std::any_of(found + 1, windows.end(), [&](const auto& later) {
               return later->m_UIType >= window->m_UIType;
           });
}

void ScreenOpener::Open(const std::string& windowName, bool& isOpen, const CallBack<>& beforeOpening) {
    const Ref<IApplicationStatus> status = ApplicationStatusManager::GetCurrentAppStatus();
    const Ref<UIWindowBase> window = UIManager::GetUI(windowName);
    // A flag without a window or a fade is left over: another fade has replaced the one that was to open it.
    if (isOpen && (CameraFade::IsFading() || (window && !IsCovered(window)))) return;
    isOpen = true;
    BehindFade([=, flag = &isOpen] {
        *flag = false;
        if (ApplicationStatusManager::IsLeaving() ||
            ApplicationStatusManager::GetCurrentAppStatus() != status)
            return;
        if (const Ref<UIWindowBase> covered = status->GetUI(windowName)) status->CloseUI(covered, false);
        if (beforeOpening) beforeOpening();
        *flag = bool(status->OpenUI(windowName));
    });
}
