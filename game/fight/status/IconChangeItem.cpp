/*
 * Shows a pop-up above a figure, fades it in and out, and has the owning window destroy it.
 * PlayAnim prepares the item while it is inactive and starts a timer, Show chains the two fades,
 * and OnUIDestroy clears the window pointer that the timer checks.
 */
#include "game/fight/status/IconChangeItem.h"

#include "framework/resources/GameObjectManager.h"
#include "framework/ui/Window.h"
#include "game/fight/status/CharacterStatusWindow.h"
#include "game/model/rows/FightRows.h"

namespace {

constexpr Vector3 c_aboveFeet{0, 2, 0};
constexpr float c_alpha = 0.9f;
constexpr float c_fadeInTime = 0.5f;
constexpr float c_fadeOutTime = 0.4f;

}  // namespace

void IconChangeItem::PlayAnim(const std::string& icon, int num, float delayTime, const Vector3& pos,
                              const Ref<CharacterStatusWindow>& owner) {
    window = owner;
    GetGameObject()->SetActive(false);
    GetGameObject()->SetPosition(pos + c_aboveFeet);
    if (icon == c_shieldIcon) AddDefenceEffect();
    SetActive("Icon", false);
    SetText("Num", std::to_string(num));
    SetActive("Num", num > 0);
    Timer::DelayCallBack(this, delayTime, [this] {
        if (window) Show();
    });
}

void IconChangeItem::AddDefenceEffect() {
    // The effect comes from a pool and may carry the place and size of its last use, so both are
    // reset.
    defenceEffxct = GameObjectManager::CreateGameObjectByPool("EFX_Buff_Defense", GetGameObject());
    defenceEffxct->SetLocalPosition(Vector3(0));
    defenceEffxct->SetLocalScale(Vector3(1));
    defenceEffxct->GetChild(0)->SetLocalPosition(
        DataGenerateManager<BuffDataGenerate>::GetData("BaitBoxBuff")->m_FXOffset);
}

void IconChangeItem::Show() {
    // Runs when the fade-in ends, so the item asks for its removal 0.5 + 0.4 = 0.9 seconds after
    // it appears.
    const auto fadeOut = [this] {
        AnimSystem::TguiAlpha(GetGameObject(), c_alpha, 0,
                              {.time = c_fadeOutTime, .callBack = [this] { window->DestroyItem(this); }});
    };
    GetGameObject()->SetActive(true);
    AnimSystem::TguiAlpha(GetGameObject(), 0, c_alpha, {.time = c_fadeInTime, .callBack = fadeOut});
}

void IconChangeItem::OnUIDestroy() {
    window = nullptr;
    // The exchange empties the pointer, so a second call can't give the same effect back twice.
    if (defenceEffxct) GameObjectManager::DestroyGameObjectByPool(std::exchange(defenceEffxct, nullptr));
    AnimSystem::StopAnim(GetGameObject());
}
