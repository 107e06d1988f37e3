#include "game/cards/browser/CardButtons.h"

#include "engine/input/PointerInput.h"
#include "engine/scene/GameObject.h"
#include "framework/ui/audio/AudioPlayManager.h"
#include "game/cards/hand/CardContainer.h"

namespace {

// Their depth is 1, not 0: a collider without volume can't be hit.
constexpr Vector3 c_restScale{1, 2.09f, 1};
constexpr Vector3 c_pressedScale{0.91f, 2.09f, 1};
constexpr float c_tapDistance = 10;  // UI units

}  // namespace

void CardButton::OnMouseDownEvent(const Ptr<InputUIOnMouseEvent>&) {
    GetGameObject()->SetLocalScale(c_pressedScale);
}

// Who slides off the button before the release has thought better of it, and a switch of screens lets go of whatever
// is held. The pressed button is smaller, so a tap on its edge counts.
void CardButton::OnPointerUp(const PointerEventData& data) {
    const bool hasMoved = glm::distance(data.position, data.pressPosition) > c_tapDistance;
    const bool isTap = PointerInput::GetEnabled() && (data.over == GetGameObject() || !hasMoved);
    if (isTap) return MouseDownUp::OnPointerUp(data);
    GetGameObject()->SetLocalScale(c_restScale);
}

void CardButton::OnMouseUpEvent(const Ptr<InputUIOnMouseEvent>&) {
    GetGameObject()->SetLocalScale(c_restScale);
    if (!CanComplete()) return;
    AudioPlayManager::PlaySFX2D("SFX_UI_Click");
    CardContainer::GetInstance()->OnChooseComplete(HandsOverCards());
}

bool CardButton_OK::CanComplete() const {
    return CardContainer::GetInstance()->CanConfirmChoice();
}
