#pragma once

#include "engine/scene/Component.h"

// Gives the drawing layer on its object, or else every renderer below it, a fixed place in the drawing order.
class LayerSort : public Component {
public:
    int order = 0;

private:
    BOOST_DESCRIBE_CLASS(LayerSort, (Component), (order), (), ())

    void WhenStarted() override;
};
