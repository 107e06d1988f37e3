#pragma once

#include "engine/scene/Component.h"

// Shows what stands below it only inside its rectangle. It costs no draw call, whatever its angle.
class RectMask : public Component {
    BOOST_DESCRIBE_CLASS(RectMask, (Component), (), (), ())

    void WhenEnabled() override;
    void WhenDisabled() override;
};
