#pragma once

#include "engine/scene/Component.h"

// Sizes the cells of the grid on its object so that five cards fill a row.
class CollectContentFit : public Component {
    void WhenStarted() override;
};
BOOST_DESCRIBE_STRUCT(CollectContentFit, (Component), ())
