/*
 * Sets up one relic of a chest and moves it from the fan inside to its place in the row. InitItem
 * computes both places from the same distance to the middle and leaves the item at scale 0.
 * EachFrame does nothing until PlayOpenAnim sets isOpen, then eases position, rotation and scale
 * towards their goals. A click is passed on to the window with the relic's key.
 */
#include "game/run/chest/ChestItem.h"

#include "base/GameTime.h"
#include "framework/ui/Window.h"
#include "game/model/rows/FightRows.h"
#include "game/run/chest/TreasureChestWindow.h"

namespace {

// Inside the chest the relics lie in a narrow fan.
constexpr float c_fanSpacing = 30;
constexpr float c_fanY = -55;
constexpr float c_fanAngle = -10;
constexpr float c_rowSpacing = 408;
constexpr float c_rowY = -21;

constexpr Quaternion c_aimRotate{1, 0, 0, 0};
constexpr float c_moveSpeed = 8;
constexpr float c_turnSpeed = 4;
constexpr float c_growSpeed = 7;

// The share of the remaining way to cover in this frame. It stops at 1, so a long frame can't
// overshoot the goal.
float Step(float speed) {
    return std::min(1.f, speed * GameTime::GetDeltaTime());
}

}  // namespace

void ChestItem::InitItem(const std::string& key, const Ref<TreasureChestWindow>& window, int pos,
                         int allCount) {
    treasureChestWindow = window;
    data = DataGenerateManager<RelicDataGenerate>::GetData(key);
    SetImageSprite("Relic", data->m_Icon);
    SetText("Name", Localize(data->m_name));
    SetText("Introduce", Localize(data->m_explain));
    GetText("Introduce")->SetBestFit(!LanguageManager::CurrentLanguageIsChinese());
    SetActive("btn_Select", true);
    SetActive("Picked", false);
    AddAnimData(AnimSystem::TguiAlpha(GetGameObject(), std::nullopt, 1, {.time = 0.1f}));

    isOpen = false;
    // Three relics get -1, 0 and 1: x = -30, 0, 30 in the fan and -408, 0, 408 in the row.
    const float fromMiddle = float(pos) - float(allCount - 1) / 2;
    GetGameObject()->SetLocalPosition({c_fanSpacing * fromMiddle, c_fanY, 0});
    GetGameObject()->SetLocalScale(Vector3(0));
    GetGameObject()->SetLocalEulerAngles({0, 0, c_fanAngle * fromMiddle});
    aimPos = {c_rowSpacing * fromMiddle, c_rowY, 0};

    RemoveAllListener();
    AddOnClickListener(
        "btn_Select", [this, key] { treasureChestWindow->ChoiceRelic(key); }, key);
}

void ChestItem::EachFrame() {
    if (!isOpen) return;
    GameObject& object = *GetGameObject();
    object.SetLocalPosition(glm::mix(object.GetLocalPosition(), aimPos, Step(c_moveSpeed)));
    object.SetLocalRotation(glm::slerp(object.GetLocalRotation(), c_aimRotate, Step(c_turnSpeed)));
    object.SetLocalScale(glm::mix(object.GetLocalScale(), Vector3(1), Step(c_growSpeed)));
}
