/*
 * Opens fonts with FreeType, measures their characters and draws them as white pictures with the
 * shape in the alpha. Of finds or opens the face for a font and falls back on the default one.
 * Widths are read unscaled and remembered in ems, while Draw sets a pixel size and makes a new
 * picture at each call.
 */
#include "engine/render/text/FontFace.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_ADVANCES_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include <memory>

#include "base/Error.h"
#include "base/Logger.h"

namespace {

// How much wider the strokes of a bold character are, in ems.
constexpr float c_boldness = 0.035f;
constexpr float c_slant = 0.2f;

const char* const c_systemFont = "/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc";
constexpr int c_simplifiedChinese = 2;

FT_Library Library() {
    static FT_Library library = [] {
        FT_Library opened = nullptr;
        if (FT_Init_FreeType(&opened)) throw Error("The font library does not start");
        return opened;
    }();
    return library;
}

Ptr<Font>& Default() {
    static auto& font = *new Ptr<Font>;
    return font;
}

// The map's key is a bare address, which a later font may get again, so the weak pointer tells
// whether the entry still belongs to the same font. A null face means that opening failed, and it
// is not tried again for that font.
struct Opened {
    Weak<Font> font;
    std::unique_ptr<FontFace> face;
};

std::unordered_map<const Font*, Opened>& Faces() {
    static auto& faces = *new std::unordered_map<const Font*, Opened>;
    return faces;
}

struct GlyphHolder {
    FT_Glyph glyph = nullptr;
    ~GlyphHolder() {
        if (glyph) FT_Done_Glyph(glyph);
    }
};

void Stroke(GlyphHolder& holder, float radius) {
    FT_Stroker stroker = nullptr;
    if (FT_Stroker_New(Library(), &stroker)) return;
    FT_Stroker_Set(stroker, FT_Fixed(radius * 64), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
    // Only the outer border is kept; filled, it is the character grown by the radius. The old
    // glyph is freed here and the holder gets the new one.
    FT_Glyph_StrokeBorder(&holder.glyph, stroker, 0, 1);
    FT_Stroker_Done(stroker);
}

GlyphPicture Copy(const FT_BitmapGlyphRec_& glyph) {
    GlyphPicture result;
    result.left = glyph.left;
    result.top = glyph.top;
    if (glyph.bitmap.width == 0 || glyph.bitmap.rows == 0) return result;
    result.picture = Bitmap(int(glyph.bitmap.width), int(glyph.bitmap.rows), 255, 255, 255, 0);
    for (int y = 0; y < result.picture.height; ++y)
        for (int x = 0; x < result.picture.width; ++x)
            result.picture.At(x, y)[3] = glyph.bitmap.buffer[y * glyph.bitmap.pitch + x];
    return result;
}

}  // namespace

FontFace::FontFace(const Font& font) : data(font.GetData()) {
    static int last = 0;
    number = ++last;
    const auto* bytes = reinterpret_cast<const FT_Byte*>(data.GetBytes().data());
    if (FT_New_Memory_Face(Library(), bytes, FT_Long(data.GetSize()), font.faceIndex, &face))
        throw Error("Font " + font.GetName() + " can't be read");
}

FontFace::~FontFace() {
    FT_Done_Face(face);
}

FontFace& FontFace::Of(const Ptr<Font>& font) {
    if (!font) return Of(GetDefault());
    Opened& opened = Faces()[font.get()];
    if (opened.font.Lock() != font) {
        opened = {font, nullptr};
        Guard("Font: ", [&] { opened.face = std::make_unique<FontFace>(*font); });
    }
    if (opened.face) return *opened.face;
    // Without this check a default that can't be opened would make the function call itself
    // without end.
    if (font == GetDefault()) throw Error("There is no font to write with");
    return Of(GetDefault());
}

const Ptr<Font>& FontFace::GetDefault() {
    // This also brings the system font back after SetDefault was given null.
    if (!Default()) {
        const auto font = MakePtr<Font>();
        font->SetName(c_systemFont);
        font->faceIndex = c_simplifiedChinese;
        font->SetData(PackedData::MapFile(c_systemFont));
        Default() = font;
    }
    return Default();
}

void FontFace::SetDefault(const Ptr<Font>& font) {
    Default() = font;
}

bool FontFace::Has(char32_t character) const {
    return FT_Get_Char_Index(face, character) != 0;
}

float FontFace::GetAdvance(char32_t character, bool bold) {
    const auto [entry, isNew] = advances.try_emplace(character, 0.0f);
    if (isNew) {
        FT_Fixed advance = 0;
        FT_Get_Advance(face, FT_Get_Char_Index(face, character), FT_LOAD_NO_SCALE, &advance);
        entry->second = float(advance) / float(face->units_per_EM);
    }
    // Bold is added outside the cache, so both styles share one entry, and characters without a
    // width stay that way. With 1000 units to the em, an advance of 500 gives 0.5, or 0.535 in
    // bold.
    return entry->second + (bold && entry->second > 0 ? c_boldness : 0);
}

GlyphPicture FontFace::Draw(char32_t character, int pixelSize, GlyphStyle style) const {
    FT_Set_Pixel_Sizes(face, 0, FT_UInt(pixelSize));
    if (FT_Load_Glyph(face, FT_Get_Char_Index(face, character), FT_LOAD_NO_BITMAP | FT_LOAD_NO_HINTING))
        return {};
    if (face->glyph->format == FT_GLYPH_FORMAT_OUTLINE) {
        // The shape has to be changed before FT_Get_Glyph takes its copy. At 40 pixels, bold adds
        // 89 of FreeType's 1/64 pixels, about 1.4 pixels.
        if (style.bold)
            FT_Outline_Embolden(&face->glyph->outline, FT_Pos(float(pixelSize) * c_boldness * 64));
        const FT_Matrix lean{0x10000, FT_Fixed(c_slant * 0x10000), 0, 0x10000};
        if (style.italic) FT_Outline_Transform(&face->glyph->outline, &lean);
    }
    GlyphHolder holder;
    if (FT_Get_Glyph(face->glyph, &holder.glyph)) return {};
    // An outline of 4 at 32 pixels gives a radius of 2 pixels.
    if (style.outline) Stroke(holder, float(pixelSize) * float(style.outline) / 64);
    if (FT_Glyph_To_Bitmap(&holder.glyph, FT_RENDER_MODE_NORMAL, nullptr, 1)) return {};
    return Copy(*reinterpret_cast<FT_BitmapGlyph>(holder.glyph));
}
