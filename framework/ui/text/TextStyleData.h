/*
 * Plain values of one look, which UITextStyleManager copies onto a label or fills from one.
 */
#pragma once

#include <string>

#include "engine/render/text/TextSettings.h"

// How a label looks in one language. Fonts are named.
struct TextStyleData {
    std::string fontName;
    int fontSize = 0;
    FontStyle fontStyle = FontStyle::Normal;
    bool bestFit = false;
    int minSize = 0;
    int maxSize = 0;
    TextAnchor alignment = TextAnchor::UpperLeft;
    bool alignByGeometry = false;  // only kept
    bool richText = false;
    HorizontalOverflow horizontalOverflow = HorizontalOverflow::Wrap;
    VerticalOverflow verticalOverflow = VerticalOverflow::Truncate;
    float lineSpacing = 0;
};
// Reflection knows just the fields named here, so a field added above stays invisible to it until
// it is listed too.
BOOST_DESCRIBE_STRUCT(TextStyleData, (),
                      (fontName, fontSize, fontStyle, bestFit, minSize, maxSize, alignment, alignByGeometry,
                       richText, horizontalOverflow, verticalOverflow, lineSpacing))
