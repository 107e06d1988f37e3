/*
 * Runs a monster's figure: Init takes the selection effect and the material, and Dispose gives
 * both back. A press raises the click event, then makes the monster the current enemy through
 * ShowManager, and squeezes the figure briefly. Init, the press, RunAway and Dispose all work from
 * the scale field rather than the object's present size.
 */
#include "game/fight/stage/MonsterViewBase.h"

#include "base/Logger.h"
#include "engine/anim/SkeletonPlayer.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/resources/ResourceManager.h"
#include "framework/ui/tween/AnimSystem.h"
#include "game/cards/hand/FightInputEvents.h"
#include "game/fight/show/ShowManager.h"
#include "game/fight/stage/SelectAnim.h"
#include "game/model/fight/FightCharacterBase.h"

namespace {

constexpr float c_pressedScale = 0.98f;
constexpr float c_pressTime = 0.1f;
constexpr float c_releaseTime = 0.5f;
constexpr float c_hiddenAlpha = 0.45f;
constexpr float c_runDistance = 16;
constexpr float c_runTime = 0.9f;

}  // namespace

Ref<MonsterViewBase> AsMonster(const Ref<CharacterViewBase>& view) {
    return dynamic_cast<MonsterViewBase*>(view.Get());
}

void MonsterViewBase::WhenCreated() {
    clickMonsterEvent = MakePtr<ClickMonsterEvent>();
}

void MonsterViewBase::Init() {
    GetGameObject()->SetLocalScale(Vector3(scale));
    CharacterViewBase::Init();
    // Kept between calls, so a second Init without Dispose doesn't take another effect from the
    // pool.
    if (!efx_select) {
        efx_select = GameObjectManager::CreateGameObjectByPool("EFX_Monster_Select_01", go_select);
        efx_select->SetLocalPosition({0, 0, 0});
        efx_select->SetLocalScale({1, 1, 1});
    }
    // One load is matched by one release in Dispose; the null check keeps the count even.
    if (!shader) shader = ResourceManager::Load<Material>(ShaderName);
    if (GetAnim()) GetAnim()->SetMaterial(shader);
    ShowHidden(characterData->hide);
}

void MonsterViewBase::Dispose() {
    CharacterViewBase::Dispose();
    // Stops a running press or escape first, or it would go on changing the figure after the reset
    // below.
    ResetAnim();
    GetGameObject()->SetLocalScale(Vector3(scale));
    ShowHidden(false);
    if (std::exchange(shader, nullptr)) ResourceManager::DestoryAssetsCounter(ShaderName);
    GameObjectManager::DestroyGameObjectByPool(std::exchange(efx_select, nullptr));
}

void MonsterViewBase::ResetAnim() {
    AnimSystem::StopAnim(GetGameObject());
    go_select->SetActive(false);
}

void MonsterViewBase::MissNowEnemy() {
    ShowManager::GetInsatnece().MissNowEnemy(this);
}

void MonsterViewBase::AddSelectAnim() {
    const Ref<GameObject> arrows = go_select->GetChild(0);
    if (!arrows->GetComponent<SelectAnim>()) arrows->AddComponent<SelectAnim>();
}

void MonsterViewBase::ShowHidden(bool isHidden) {
    if (GetFigure()) GetFigure()->SetAlpha(isHidden ? c_hiddenAlpha : 1);
}

void MonsterViewBase::RunAway() {
    ResetAnim();
    // A negative x mirrors the figure, so scale 2 gives (-2, 2, 2). ResetAnim comes first, as a
    // press still running would undo this.
    GetGameObject()->SetLocalScale({-scale, scale, scale});
    AnimSystem::Move(GetGameObject(), pos, pos + Vector3(c_runDistance, 0, 0),
                     {.time = c_runTime, .interp = InterpType::InCubic});
}

void MonsterViewBase::OnPointerDown(const PointerEventData&) {
    if (!characterData || characterData->escape) return;
    if (characterData->GetIsDie()) return Logger::Warning("死了");
    RaiseFightInput(clickMonsterEvent);
    ShowManager::GetInsatnece().ChangeNowEnemy(this);

    const Ref<GameObject> object = GetGameObject();
    const Vector3 rest(scale);
    // Both targets come from the scale field, so quick presses don't add up: scale 1.5 goes to
    // 1.47 and back to 1.5.
    const auto release = [object, rest] {
        AnimSystem::Scale(object, std::nullopt, rest, {.time = c_releaseTime});
    };
    AnimSystem::Scale(object, std::nullopt, rest * c_pressedScale,
                      {.time = c_pressTime, .callBack = release});
}
