#pragma once

#include "base/OrderedMap.h"
#include "engine/assets/AnimationClip.h"
#include "engine/assets/Sprite.h"

// A figure made of flat parts that hang on each other, and the clips that move them. The tracks of a clip
// name parts and always count from the pose that is set here: they add to places and angles, and multiply
// scales and colours.

struct SkeletonPart {
    std::string name;
    std::string parent;      // the name of an earlier part, or empty
    Ptr<Sprite> sprite;      // null for a mere joint
    Vector2 position{0, 0};  // of its joint, in the parent's space and in world units
    float angle = 0;
    Vector2 scale{1, 1};
    Color color;
    int order = 0;  // higher ones are drawn above; equal ones in the order of the list
};
BOOST_DESCRIBE_STRUCT(SkeletonPart, (), (name, parent, sprite, position, angle, scale, color, order))

class SkeletonData : public Asset {
public:
    std::vector<SkeletonPart> parts;
    OrderedMap<std::string, Ptr<AnimationClip>> clips;  // "idle01", "attack01" and so on

private:
    BOOST_DESCRIBE_CLASS(SkeletonData, (Asset), (parts, clips), (), ())
};
