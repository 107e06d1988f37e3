#pragma once

#include <string>
#include <vector>

#include "engine/render/Vertex.h"
#include "engine/render/text/FontFace.h"
#include "engine/render/text/RichText.h"
#include "engine/render/text/TextSettings.h"

struct TextGlyph {
    char32_t code = 0;
    GlyphStyle style;
    int source = 0;  // its place in the text as it was given, markup counted
};

struct TextLine {
    int firstCharacter = 0;
    float top = 0;
    float height = 0;
    float width = 0;
};

// Four corners for every character, spaces and line breaks included: those of character i begin at 4 * i.
struct TextShape {
    std::vector<Vertex> corners;
    std::vector<TextGlyph> glyphs;
    std::vector<TextLine> lines;
    float fontSize = 0;  // after best fit

    int GetCharacterCount() const { return int(glyphs.size()); }
    // One past the last character of a line.
    int GetLineEnd(int line) const;
};

// Breaks a text into lines and puts a quad for every character into a rectangle. Labels and world texts draw
// its shape, after their own hook has had the chance to move the quads.
class TextLayout {
public:
    // `pixelsPerUnit` only chooses how fine the characters are drawn.
    static void Build(const std::string& text, const TextSettings& settings, const Rect& area,
                      const Color& color, float pixelsPerUnit, TextShape& shape);

    // The size of the text without best fit; a width of 0 never wraps.
    static Vector2 Measure(const std::string& text, const TextSettings& settings, float width = 0);

    // What is drawn: the characters that are not empty, above their outlines and shadows. Of the look only
    // what is beside its tint counts here; the characters have their colour already.
    static void Finish(const TextSettings& settings, const Look& look, float pixelsPerUnit,
                       const TextShape& shape, std::vector<Vertex>& corners);
};
