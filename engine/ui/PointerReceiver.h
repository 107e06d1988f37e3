#pragma once

#include "engine/scene/Component.h"

// Lets the drawing layer on its object take pointer events. Switched off or removed, everything in that layer
// is as if it were not there, except for layers inside it that have a receiver of their own.
//
// Colliders are hit through every camera, except one whose object carries a receiver that is switched off.
class PointerReceiver : public Component {
    BOOST_DESCRIBE_CLASS(PointerReceiver, (Component), (), (), ())
};
