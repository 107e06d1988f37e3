#pragma once

#include <vector>

#include "engine/assets/Asset.h"

// Keyframes for a tree of objects or for the parts of a skeleton. Each track moves one number of one target.

enum class AnimatedValue {
    X,  // place, in the target's own units; for a UI rectangle its anchored position
    Y,
    Z,
    Angle,  // turn about z in degrees; AngleX and AngleY turn about the others
    AngleX,
    AngleY,
    Scale,  // both x and y
    ScaleX,
    ScaleY,
    Alpha,
    Red,
    Green,
    Blue,
    Active,  // 0 switches the object off
};
BOOST_DESCRIBE_ENUM(AnimatedValue, X, Y, Z, Angle, AngleX, AngleY, Scale, ScaleX, ScaleY, Alpha, Red, Green,
                    Blue, Active)

// How a key is reached from the one before it.
enum class KeyCurve { Smooth, Linear, In, Out, Back, Step };
BOOST_DESCRIBE_ENUM(KeyCurve, Smooth, Linear, In, Out, Back, Step)

struct AnimationKey {
    float time = 0;
    float value = 0;
    KeyCurve curve = KeyCurve::Smooth;
};
BOOST_DESCRIBE_STRUCT(AnimationKey, (), (time, value, curve))

struct AnimationTrack {
    std::string target;  // path of names below the animated object; empty is the object itself
    AnimatedValue value = AnimatedValue::X;
    bool isRelative = false;  // added to the place (times the scale) the target had at the start
    std::vector<AnimationKey> keys;

    // The number at that time; before the first key and after the last one it stands still.
    float Evaluate(float time) const;
};
BOOST_DESCRIBE_STRUCT(AnimationTrack, (), (target, value, isRelative, keys))

class AnimationClip : public Asset {
public:
    float length = 0;  // 0 means: up to the last key
    bool isLooped = false;
    std::vector<AnimationTrack> tracks;

    float GetLength() const;
    size_t GetMemorySize() const override;

private:
    BOOST_DESCRIBE_CLASS(AnimationClip, (Asset), (length, isLooped, tracks), (), ())
};
