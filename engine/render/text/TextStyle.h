// The settings by which a text is laid out, shared by labels in the UI and texts in the world.
#pragma once

#include <boost/describe.hpp>

#include "base/Vectors.h"
#include "engine/assets/Font.h"

enum class FontStyle { Normal, Bold, Italic, BoldAndItalic };
enum class TextAnchor {
    UpperLeft,
    UpperCenter,
    UpperRight,
    MiddleLeft,
    MiddleCenter,
    MiddleRight,
    LowerLeft,
    LowerCenter,
    LowerRight
};
enum class HorizontalOverflow { Wrap, Overflow };
enum class VerticalOverflow { Truncate, Overflow };

BOOST_DESCRIBE_ENUM(FontStyle, Normal, Bold, Italic, BoldAndItalic)
BOOST_DESCRIBE_ENUM(TextAnchor, UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft,
                    LowerCenter, LowerRight)
BOOST_DESCRIBE_ENUM(HorizontalOverflow, Wrap, Overflow)
BOOST_DESCRIBE_ENUM(VerticalOverflow, Truncate, Overflow)

struct TextStyle {
    Ptr<Font> font;  // none: the default one
    float fontSize = 24;
    FontStyle fontStyle = FontStyle::Normal;
    TextAnchor alignment = TextAnchor::UpperLeft;
    HorizontalOverflow horizontalOverflow = HorizontalOverflow::Wrap;
    VerticalOverflow verticalOverflow = VerticalOverflow::Overflow;
    float lineSpacing = 1;
    // Off for what players typed: then "<" is a character like any other.
    bool richText = true;
    // The largest size between the two at which the whole text fits.
    bool bestFit = false;
    int minSize = 10;
    int maxSize = 40;
    // Width of a dark line around the characters, in ems, and how far a shadow falls, in UI units.
    float outline = 0;
    Color outlineColor{0, 0, 0, 1};
    Vector2 shadow{0, 0};
    Color shadowColor{0, 0, 0, 0.6f};

    bool operator==(const TextStyle&) const = default;
};
