#pragma once

#include "engine/scene/Component.h"

// Optional components that fit cards to the screen once, when their object is first used.

// Gives a card's rule text a size of its own on very wide screens.
class CardDescribeFit : public Component {
public:
    int baseFit = 30;
    int c_fit_2280X1080 = -3;  // added to it

private:
    void WhenCreated() override;
};
BOOST_DESCRIBE_STRUCT(CardDescribeFit, (Component), (baseFit, c_fit_2280X1080))

// Puts the cards lower on large screens.
class CardFightFit : public Component {
    void WhenStarted() override;
};
BOOST_DESCRIBE_STRUCT(CardFightFit, (Component), ())
