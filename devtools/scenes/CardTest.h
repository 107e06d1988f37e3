#pragma once

#include "engine/scene/Component.h"

// A developer scene: starts and releases the hand of cards outside of a fight.
class CardTest : public Component {
public:
    void StartGame();

private:
    void WhenStarted() override { StartGame(); }
    void GuiFrame() override;
};
BOOST_DESCRIBE_STRUCT(CardTest, (Component), ())
