#pragma once

#include "engine/input/PointerEventData.h"
#include "engine/scene/Component.h"

// The background of the card browser. A drag on it, or on a card, scrolls a row that is too long for the
// screen.
class AllCardBg : public Component, public IPointerDownHandler, public IPointerUpHandler {
public:
    static constexpr float cardSpacing = 4;

    void BegionDrag();
    void EndDrag();
    void OnPointerDown(const PointerEventData&) override { BegionDrag(); }
    void OnPointerUp(const PointerEventData&) override { EndDrag(); }

    Ref<GameObject> content;  // the parent of the cards
    bool isDraged = false;    // this press has scrolled, so its release is no tap

private:
    void EachFrame() override;
    void WhenDisabled() override { EndDrag(); }

    bool isDrag = false;
    float pressPosX = 0;
    float lastInputPosX = 0;
};
BOOST_DESCRIBE_STRUCT(AllCardBg, (Component), (content))
