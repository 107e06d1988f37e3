#pragma once

#include "engine/scene/Component.h"

// Keeps the parts of a 3D object together: in a perspective camera the whole tree below it is drawn at the
// distance of this object, so that two cards never mix.
class SortGroup : public Component {
    BOOST_DESCRIBE_CLASS(SortGroup, (Component), (), (), ())

    void WhenEnabled() override;
    void WhenDisabled() override;
};
