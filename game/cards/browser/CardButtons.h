#pragma once

#include "framework/ui/input/MouseDownUp.h"

// The two 3D buttons that end a choice in the card browser. Both hand over the cards chosen so far.
class CardButton : public MouseDownUp {
public:
    void OnMouseDownEvent(const Ptr<InputUIOnMouseEvent>& event) override;
    void OnMouseUpEvent(const Ptr<InputUIOnMouseEvent>& event) override;

private:
    void WhenStarted() override { InitEvent(GetClassName()); }
    virtual bool CanComplete() const { return true; }
};
BOOST_DESCRIBE_STRUCT(CardButton, (MouseDownUp), ())

// Ends the choice with any number of cards.
class CardButton_Close : public CardButton {};
BOOST_DESCRIBE_STRUCT(CardButton_Close, (CardButton), ())

// Ends it only when it is full.
class CardButton_OK : public CardButton {
    bool CanComplete() const override;
};
BOOST_DESCRIBE_STRUCT(CardButton_OK, (CardButton), ())
