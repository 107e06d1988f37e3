/*
 * Shows one trap as a plate with an icon and its bait, and turns it towards aimRotate. UpdateItem
 * maps a trap event to an animation and then adds the event's bait to the count; the two leaving
 * cases end by having the player's window destroy the item. OnInit has to fetch the parts before
 * EachFrame turns anything.
 */
#include "game/fight/status/TrapItem.h"

#include <algorithm>

#include "base/GameTime.h"
#include "framework/ui/Window.h"
#include "game/fight/hud/Pulse.h"
#include "game/fight/status/CharacterStatusWindow.h"
#include "game/model/SafeAdd.h"
#include "game/model/rows/FightRows.h"

namespace {

constexpr Vector3 trapCenter{-22, 77, 0};
constexpr Vector3 trapUp{-22, 85, 0};
constexpr float c_startAngle = 122;
constexpr float c_turnSpeed = 5;

}  // namespace

void TrapItem::OnInit() {
    go_num = GetGameObject("Num");
    go_icon = GetGameObject("icon");
}

void TrapItem::OnUIDestroy() {
    // Item and plate are animated separately, so both are stopped; the plate's move may still hold
    // the callback that destroys the item.
    AnimSystem::StopAnim(GetGameObject());
    AnimSystem::StopAnim(GetGameObject("bg"));
}

void TrapItem::UpdateItem(const TrapAnimEvent& e) {
    switch (e.trapChangeType) {
        case TrapChangeType::Add:
            Arrive();
            break;
        case TrapChangeType::Trigger:
            Pulse(GetGameObject(), 1.2f, 0.1f, 0.2f);
            break;
        case TrapChangeType::Break:
            Leave(trapUp);
            break;
        case TrapChangeType::Remove:
            Leave(Vector3(0));
    }
    // Comes after the switch because Arrive sets the bait to 0: an Add of 5 then shows 5, and a
    // later change of -2 shows 3.
    ChangeNum(e.bait);
    SetImageSprite("icon", DataGenerateManager<TrapDataGenerate>::GetData(e.trapKey)->m_LittleIcon);
}

void TrapItem::Arrive() {
    bait = 0;
    AnimSystem::Scale(GetGameObject(), Vector3(0.8f), Vector3(1), {.time = 0.2f});
    AnimSystem::TguiAlpha(GetGameObject(), std::nullopt, 1, {.time = 0.1f});
    AnimSystem::Move(GetGameObject("bg"), Vector3(0), trapCenter,
                     {.time = 0.5f, .interp = InterpType::OutBack});
    GetGameObject()->SetLocalEulerAngles({0, 0, c_startAngle});
}

void TrapItem::Leave(const Vector3& plateTo) {
    const Ref<GameObject> plate = GetGameObject("bg");
    // An arrival still under way would pull the plate back to trapCenter.
    AnimSystem::StopAnim(plate);
    AnimSystem::Move(
        plate, std::nullopt, plateTo,
        {.time = 0.3f, .callBack = [this] { CharacterStatusWindow::playerWindow->DestroyItem(this); }});
}

void TrapItem::ChangeNum(int num) {
    bait = SafeAdd(bait, num);
    SetText("Num", std::to_string(bait));
}

void TrapItem::EachFrame() {
    if (!go_num) return;
    // In a frame of 0.02 seconds a tenth of the remaining turn is made. The cap matters because
    // glm::lerp takes only shares from 0 to 1, and its result is normalized to remain a rotation.
    const float share = std::min(1.f, c_turnSpeed * GameTime::GetDeltaTime());
    GetGameObject()->SetLocalRotation(
        glm::normalize(glm::lerp(GetGameObject()->GetLocalRotation(), aimRotate, share)));
    // World angles, set after the turn, keep icon and number upright.
    go_icon->SetEulerAngles(Vector3(0));
    go_num->SetEulerAngles(Vector3(0));
}
