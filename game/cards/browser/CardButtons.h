#pragma once

#include "framework/ui/input/MouseDownUp.h"

// The two 3D buttons that end a choice in the card browser.
class CardButton : public MouseDownUp {
public:
    void OnMouseDownEvent(const Ptr<InputUIOnMouseEvent>& event) override;
    void OnMouseUpEvent(const Ptr<InputUIOnMouseEvent>& event) override;
    void OnPointerUp(const PointerEventData& data) override;

private:
    void WhenStarted() override { InitEvent(GetClassName()); }
    virtual bool HandsOverCards() const = 0;
    virtual bool CanComplete() const { return true; }
};
BOOST_DESCRIBE_STRUCT(CardButton, (MouseDownUp), ())

// Hands over nothing, whatever is chosen.
class CardButton_Close : public CardButton {
    bool HandsOverCards() const override { return false; }
};
BOOST_DESCRIBE_STRUCT(CardButton_Close, (CardButton), ())

// Hands over the cards chosen so far, also when more are allowed.
class CardButton_OK : public CardButton {
    bool HandsOverCards() const override { return true; }
    bool CanComplete() const override;
};
BOOST_DESCRIBE_STRUCT(CardButton_OK, (CardButton), ())
