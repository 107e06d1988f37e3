/*
 * Switches one card quality in the browser on and off. A click asks the browser to flip the
 * quality and takes over the state it returns, which the gem shows by its transparency. InitFilter
 * must run first, as it fetches the renderer used for drawing.
 */
#include "game/cards/browser/CardButton_Filter.h"

#include "engine/render/SpriteRenderer.h"
#include "engine/scene/GameObject.h"
#include "framework/ui/audio/AudioPlayManager.h"
#include "game/cards/hand/CardContainer.h"

namespace {

constexpr Vector3 c_restScale{2.5f, 4.3f, 0.7f};
constexpr Vector3 c_pressedScale{2.4f, 4.1f, 0.7f};
constexpr float c_filteredAlpha = 0.3f;

}  // namespace

void CardButton_Filter::InitFilter() {
    spriteRenderer = GetGameObject()->GetComponent<SpriteRenderer>();
    b_filtered = false;
    Redraw();
}

// The gem shrinks as soon as the pointer is over it, not only on a press.
void CardButton_Filter::OnPointerEnter(const PointerEventData&) {
    GetGameObject()->SetLocalScale(c_pressedScale);
}

void CardButton_Filter::OnPointerExit(const PointerEventData&) {
    GetGameObject()->SetLocalScale(c_restScale);
}

void CardButton_Filter::OnPointerClick(const PointerEventData&) {
    AudioPlayManager::PlaySFX2D("SFX_UI_Click");
    b_filtered = CardContainer::GetInstance()->ChangeQualityFilter(cardQualityType);
    Redraw();
}

void CardButton_Filter::Redraw() {
    spriteRenderer->SetColor({1, 1, 1, b_filtered ? c_filteredAlpha : 1});
}
