/*
 * Plays the named sound on each click of the button beside it.
 */
#include "framework/ui/audio/AudioButtonClickComponent.h"

#include "base/Logger.h"
#include "engine/scene/GameObject.h"
#include "engine/ui/controls/Button.h"
#include "framework/resources/ResourcesConfigManager.h"
#include "framework/ui/audio/AudioPlayManager.h"

void AudioButtonClickComponent::WhenCreated() {
    // The Button must be on the object already when this runs.
    GetGameObject()->GetComponent<Button>()->onClick += {this, &AudioButtonClickComponent::OnClick};
}

void AudioButtonClickComponent::OnClick() {
    // Checked at each click, so a wrong name is logged only then.
    if (ResourcesConfigManager::GetIsExitRes(audioName))
        AudioPlayManager::PlaySFX2D(audioName, volume);
    else
        Logger::Error("不存在音频文件：" + audioName);
}
