#pragma once

#include "engine/scene/Component.h"

// A place for a breakpoint: looks at every pointer in each frame, and changes nothing.
class StandaloneInputModuleTest : public Component {
private:
    void EachFrame() override;
};
BOOST_DESCRIBE_STRUCT(StandaloneInputModuleTest, (Component), ())
