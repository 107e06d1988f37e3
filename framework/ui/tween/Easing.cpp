/*
 * Turns a share of time into a share of the way. Ease settles the two ends itself, then looks up a
 * base curve and a side by the number of the type, and EaseSide mirrors, doubles or halves around
 * that curve to make the wanted side. Results depend on the arguments and constant tables alone.
 */
#include "framework/ui/tween/Easing.h"

#include <cmath>
#include <numbers>

// Robert Penner's curves. Each family is written once, as it begins; the other sides mirror and join it.

using Curve = float (*)(float);

static float Linear(float t) {
    return t;
}
static float Quad(float t) {
    return t * t;
}
static float Cubic(float t) {
    return t * t * t;
}
static float Quart(float t) {
    return t * t * t * t;
}
static float Quint(float t) {
    return t * t * t * t * t;
}
static float Sine(float t) {
    return 1 - std::cos(t * std::numbers::pi_v<float> / 2);
}

// Negative while t is below s / (s + 1), so the value first backs away from its goal: with s =
// 1.70158 until about t = 0.63, reaching about -0.1.
static float BackBy(float t, float s) {
    return t * t * ((s + 1) * t - s);
}
static float Back(float t) {
    return BackBy(t, 1.70158f);
}
static float StrongBack(float t) {
    return BackBy(t, 1.70158f * 1.525f);
}

// Four parabolas that meet at 1, with low points at 0, 0.75, 0.9375 and 0.984375. As strength is
// part squared, the first gets to 1 exactly at t = 1 / part.
static float BounceOut(float t) {
    constexpr float strength = 7.5625f;
    constexpr float part = 2.75f;
    if (t < 1 / part) return strength * t * t;
    if (t < 2 / part) return strength * (t - 1.5f / part) * (t - 1.5f / part) + 0.75f;
    if (t < 2.5f / part) return strength * (t - 2.25f / part) * (t - 2.25f / part) + 0.9375f;
    return strength * (t - 2.625f / part) * (t - 2.625f / part) + 0.984375f;
}
static float Bounce(float t) {
    return 1 - BounceOut(1 - t);
}

// The exponential never reaches its ends by itself; the small terms pull it there.
static float ExpoIn(float t) {
    return t <= 0 ? 0 : std::exp2(10 * (t - 1)) - 0.001f;
}
static float ExpoOut(float t) {
    return t >= 1 ? 1 : 1.001f * (1 - std::exp2(-10 * t));
}
static float ExpoInOut(float t) {
    if (t <= 0) return 0;
    const float u = 2 * t;
    return u < 1 ? std::exp2(10 * (u - 1)) / 2 - 0.0005f : 1.0005f * (2 - std::exp2(-10 * (u - 1))) / 2;
}
static float ExpoOutIn(float t) {
    return t < 0.5f ? ExpoOut(2 * t) / 2 : 0.5f + ExpoIn(2 * t - 1) / 2;
}

enum class Side { In, Out, InOut, OutIn };

// Quad at t = 0.25 gives 0.0625 for In, 0.4375 for Out, 0.125 for InOut and 0.375 for OutIn. The
// joined sides run the curve twice, at double speed and half height.
static float EaseSide(Curve curve, Side side, float t) {
    switch (side) {
        case Side::In:
            return curve(t);
        case Side::Out:
            return 1 - curve(1 - t);
        case Side::InOut:
            return t < 0.5f ? curve(2 * t) / 2 : 1 - curve(2 - 2 * t) / 2;
        case Side::OutIn:
            return t < 0.5f ? (1 - curve(1 - 2 * t)) / 2 : 0.5f + curve(2 * t - 1) / 2;
    }
    return t;
}

// In the order of InterpType.
static constexpr struct {
    Curve curve;
    // The exponential functions carry their side already and are entered as In, which passes them
    // through unchanged.
    Side side;
} s_curves[] = {
    {Linear, Side::In},  {Linear, Side::In},                                                     //
    {Back, Side::In},    {Back, Side::Out},   {StrongBack, Side::InOut}, {Back, Side::OutIn},    //
    {Quad, Side::In},    {Quad, Side::Out},   {Quad, Side::InOut},                               //
    {Cubic, Side::In},   {Cubic, Side::Out},  {Cubic, Side::InOut},      {Cubic, Side::OutIn},   //
    {Quart, Side::In},   {Quart, Side::Out},  {Quart, Side::InOut},      {Quart, Side::OutIn},   //
    {Quint, Side::In},   {Quint, Side::Out},  {Quint, Side::InOut},      {Quint, Side::OutIn},   //
    {Sine, Side::In},    {Sine, Side::Out},   {Sine, Side::InOut},       {Sine, Side::OutIn},    //
    {ExpoIn, Side::In},  {ExpoOut, Side::In}, {ExpoInOut, Side::In},     {ExpoOutIn, Side::In},  //
    {Bounce, Side::Out}, {Bounce, Side::In},  {Bounce, Side::InOut},     {Bounce, Side::OutIn},
};

float Ease(InterpType type, float share) {
    // Makes the ends exact whatever the curve; ExpoIn alone would give 0.999 at 1.
    if (share <= 0) return 0;
    if (share >= 1) return 1;
    const auto& [curve, side] = s_curves[int(type)];
    return EaseSide(curve, side, share);
}
