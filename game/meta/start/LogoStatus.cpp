/*
 * Plays the logo sequence by timers and then enters the hot update status. Entering sets up the
 * language and some services and schedules the creation and the showing of the effect; showing it
 * schedules the windows that follow and the change of status. In the meantime the update loop logs
 * the time spent here about once a minute.
 */
#include "game/meta/start/LogoStatus.h"

#include "base/GameTime.h"
#include "base/Logger.h"
#include "engine/input/Keyboard.h"
#include "framework/core/ApplicationStatusManager.h"
#include "framework/core/LogStateController.h"
#include "framework/data/language/LanguageManager.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/ui/audio/AudioPlayManager.h"
#include "framework/util/Platform.h"
#include "framework/util/time/Timer.h"
#include "game/cards/hand/CardContainer.h"
#include "game/flow/services/EvaluationController.h"
#include "game/meta/start/HealthyWindow.h"
#include "game/meta/start/HotUpdateStatus.h"
#include "game/meta/start/LogoVarnetWindow.h"
#include "platform/sdk/SDKManager.h"

void LogoStatus::OnEnterStatus() {
    LanguageManager::Init();
    EvaluationController::Init();
    SDKManager::Log("af_activate");
    CardContainer::Create();
    Logger::Log("Platfom:" + EnumName(Platform::Get()));
    const std::string effect = Localize("UI/LogoWindow/LogoEFX");
    // This needs the language to be initialised. An empty translation keeps the name set before.
    if (!effect.empty()) c_logoEFXName = effect;

    // The effect is created inactive 0.9 seconds before ShowLogo turns it on.
    Timer::DelayCallBack(0.1f, {this, &LogoStatus::PrepareLogo});
    Timer::DelayCallBack(1.0f, {this, &LogoStatus::ShowLogo});
}

void LogoStatus::PrepareLogo() {
    AudioPlayManager::PlaySFX2D("SFX_Game_Logo_Woosher", 1, 0.5f);
    EFX_logo = GameObjectManager::CreateGameObjectByPool(c_logoEFXName);
    EFX_logo->SetActive(false);
}

void LogoStatus::ShowLogo() {
    if (EFX_logo) EFX_logo->SetActive(true);
    float delayTime = 2.5f;
    Timer::DelayCallBack(3.0f,
                         [] { ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<LogoVarnetWindow>(); });
    // Counted from ShowLogo, the publisher's sign opens at 3 seconds. With the health notice that
    // window follows at 5.5 and the next status at 8.5; without it the next status comes at 5.5.
    if (SDKManager::GetProperties("CloseHealthGamePact", "false") == "false") {
        delayTime += 3.0f;
        Timer::DelayCallBack(
            delayTime, [] { ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<HealthyWindow>(); });
    }
    Timer::DelayCallBack(delayTime + 3.0f, [] { ApplicationStatusManager::EnterStatus<HotUpdateStatus>(); });
}

void LogoStatus::OnExitStatus() {
    if (EFX_logo) GameObjectManager::DestroyGameObjectByPool(EFX_logo);
    EFX_logo = nullptr;
}

void LogoStatus::OnUpdate() {
    if (Platform::IsAuthoring() && Keyboard::WentDown(Key::L)) LogStateController::SwitchLog();
    if (tempTime <= 0) {
        tempTime = 60;
        SDKManager::Log("act_gametime");
    } else {
        // Unscaled time keeps the countdown independent of the game's time scale.
        tempTime -= GameTime::GetUnscaledDeltaTime();
    }
}
