#include "game/meta/menu/OptionWindow.h"

#include "engine/scene/FrameLoop.h"
#include "framework/core/ApplicationStatusManager.h"
#include "framework/data/RecordManager.h"

void OptionWindow::OpenWindow() {
    isFight = ApplicationStatusManager::GetCurrentAppStatusName() != "MainStatus";
    ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<OptionWindow>();
}

void OptionWindow::InitFPSData() {
    FrameLoop::SetTargetFrameRate(RecordManager::GetIntRecord("GameSettingData", "TargetFPS", c_defaultFPS));
}
