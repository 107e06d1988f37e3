#pragma once

#include <string>
#include <unordered_map>

#include "engine/assets/Font.h"
#include "engine/render/Bitmap.h"

struct FT_FaceRec_;

struct GlyphStyle {
    bool bold = false;
    bool italic = false;
    // Width of a line around the character, in 1/64 em; 0 draws the character itself.
    uint8_t outline = 0;
    bool operator==(const GlyphStyle&) const = default;
};

struct GlyphPicture {
    Bitmap picture;  // white, with the shape in the alpha
    int left = 0;    // from the pen to the picture's left edge, in pixels
    int top = 0;     // from the base line up to its upper edge
};

// One typeface, opened from the bytes of a Font. It tells how wide characters are and draws them as pictures;
// sizes are in ems, so a layout is the same at every size on the screen.
class FontFace {
public:
    // Opened once for each font. None, or a damaged one, gives the default.
    static FontFace& Of(const Ptr<Font>& font);
    // The font of every text that names none.
    static const Ptr<Font>& GetDefault();
    static void SetDefault(const Ptr<Font>& font);

    explicit FontFace(const Font& font);
    ~FontFace();
    FontFace(const FontFace&) = delete;
    FontFace& operator=(const FontFace&) = delete;

    // Every line of text is this high, with the base line this far below its top.
    static constexpr float lineHeight = 1.2f;
    static constexpr float ascent = 0.97f;

    bool Has(char32_t character) const;
    float GetAdvance(char32_t character, bool bold);
    GlyphPicture Draw(char32_t character, int pixelSize, GlyphStyle style) const;
    // Never used again for another font.
    int GetNumber() const { return number; }

private:
    FT_FaceRec_* face = nullptr;
    PackedData data;  // the face reads from it
    int number;
    std::unordered_map<char32_t, float> advances;
};
