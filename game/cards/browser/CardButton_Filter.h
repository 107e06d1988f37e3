#pragma once

#include "engine/input/PointerEventData.h"
#include "engine/scene/Component.h"
#include "game/model/Enumerations.h"

class SpriteRenderer;

// A gem in the card browser that hides the cards of its quality, or shows them again.
class CardButton_Filter : public Component,
                          public IPointerEnterHandler,
                          public IPointerExitHandler,
                          public IPointerClickHandler {
public:
    void InitFilter();

    void OnPointerEnter(const PointerEventData& data) override;
    void OnPointerExit(const PointerEventData& data) override;
    void OnPointerClick(const PointerEventData& data) override;

    CardQualityType cardQualityType = CardQualityType::White;

private:
    void Redraw();

    Ref<SpriteRenderer> spriteRenderer;
    bool b_filtered = false;
};
BOOST_DESCRIBE_STRUCT(CardButton_Filter, (Component), (cardQualityType))
