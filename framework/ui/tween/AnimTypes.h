/*
 * Supplies the vocabulary that tweens share: what is changed, along which curve, over which path
 * and how often, and the signatures that receive the values. AnimType names the job of one tween,
 * AnimParamType the entries of a table that describes one. The numbers of InterpType matter too,
 * because Ease uses them as positions in its curve table. The enums are also described to Boost,
 * so a new enumerator goes into two lists.
 */
#pragma once

#include "base/Delegate.h"
#include "base/Types.h"
#include "base/Value.h"
#include "base/Vectors.h"

// Enums and callback types for tweens.

enum class AnimType {
    LocalPosition,
    Position,
    LocalScale,
    LocalRotate,
    Rotate,
    LocalRotation,
    Rotation,
    Color,
    Alpha,
    TGUI_Color,
    TGUI_Alpha,
    TGUI_AnchoredPosition,
    TGUI_SizeDetal,
    Custom_Vector4,
    Custom_Vector3,
    Custom_Vector2,
    Custom_Float,
    Blink
};
// Boost.Describe knows only the enumerators repeated here; one left out still compiles, but is
// missing wherever the description is used.
BOOST_DESCRIBE_ENUM(AnimType, LocalPosition, Position, LocalScale, LocalRotate, Rotate, LocalRotation,
                    Rotation, Color, Alpha, TGUI_Color, TGUI_Alpha, TGUI_AnchoredPosition, TGUI_SizeDetal,
                    Custom_Vector4, Custom_Vector3, Custom_Vector2, Custom_Float, Blink)

enum class InterpType {
    // Runs the same curve as Linear. A type inserted in this enum without a row at the same place
    // in s_curves shifts the later types to wrong curves.
    Default,
    Linear,
    InBack,
    OutBack,
    InOutBack,
    OutInBack,
    InQuad,
    OutQuad,
    InoutQuad,
    InCubic,
    OutCubic,
    InoutCubic,
    OutInCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    OutInQuart,
    InQuint,
    OutQuint,
    InOutQuint,
    OutInQuint,
    InSine,
    OutSine,
    InOutSine,
    OutInSine,
    InExpo,
    OutExpo,
    InOutExpo,
    OutInExpo,
    // Here Out stands before In, unlike in the families above, and the curve table follows that
    // order.
    OutBounce,
    InBounce,
    InOutBounce,
    OutInBounce
};
BOOST_DESCRIBE_ENUM(InterpType, Default, Linear, InBack, OutBack, InOutBack, OutInBack, InQuad, OutQuad,
                    InoutQuad, InCubic, OutCubic, InoutCubic, OutInCubic, InQuart, OutQuart, InOutQuart,
                    OutInQuart, InQuint, OutQuint, InOutQuint, OutInQuint, InSine, OutSine, InOutSine,
                    OutInSine, InExpo, OutExpo, InOutExpo, OutInExpo, OutBounce, InBounce, InOutBounce,
                    OutInBounce)

enum class PathType { Line, Bezier2, Bezier3 };
BOOST_DESCRIBE_ENUM(PathType, Line, Bezier2, Bezier3)

enum class RepeatType { Once, Loop, PingPang };
BOOST_DESCRIBE_ENUM(RepeatType, Once, Loop, PingPang)

// The keys of a tween that is described by a table, see AnimParamHash.
enum class AnimParamType {
    GameObj,
    FromV3,
    FromV2,
    FromFloat,
    FromColor,
    ToV3,
    ToV2,
    ToFloat,
    ToColor,
    DelayTime,
    // The enum is scoped, so this key, PathType and RepeatType do not hide the enums of those
    // names.
    AnimType,
    Time,
    InteType,
    IsIgnoreTimeScale,
    PathType,
    V3Control,
    floatControl,
    IsIncludeChild,
    IsLocal,
    RepeatType,
    RepeatCount,
    CustomMethodV3,
    CustomMethodV2,
    CustomMethodFloat,
    Space,
    CallBack,
    CallBackParams
};
BOOST_DESCRIBE_ENUM(AnimParamType, GameObj, FromV3, FromV2, FromFloat, FromColor, ToV3, ToV2, ToFloat,
                    ToColor, DelayTime, AnimType, Time, InteType, IsIgnoreTimeScale, PathType, V3Control,
                    floatControl, IsIncludeChild, IsLocal, RepeatType, RepeatCount, CustomMethodV3,
                    CustomMethodV2, CustomMethodFloat, Space, CallBack, CallBackParams)

// Receives the tween's parameter.
using AnimCallBack = CallBack<const Values&>;
using AnimCustomMethodFloat = CallBack<float>;
using AnimCustomMethodVector2 = CallBack<const Vector2&>;
using AnimCustomMethodVector3 = CallBack<const Vector3&>;
using AnimCustomMethodVector4 = CallBack<const Vector4&>;
