#pragma once

#include "base/Vectors.h"
#include "engine/render/Texture.h"
#include "engine/render/text/FontFace.h"

struct Glyph {
    TextureArea area;
    Rect place;  // around the pen on the base line, in ems
    bool isEmpty = true;
};

// The characters that texts have used, drawn once in a dozen fixed sizes onto the shared texture pages. A
// text takes the next larger size and draws it smaller.
class GlyphAtlas {
public:
    // `pixelSize` is the size on the screen.
    static const Glyph& Find(FontFace& font, char32_t character, GlyphStyle style, float pixelSize);

    // Texts that were laid out under another number must be laid out again.
    static int GetGeneration();
    // Once a frame, before anything is drawn: makes room when too many characters have gathered.
    static void BeginFrame();
    // Forgets all characters, for instance after a lost context.
    static void Clear();
};
