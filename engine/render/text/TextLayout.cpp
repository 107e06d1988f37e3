/*
 * Turns text into quads: the characters are read, broken into lines and written into a shape. A
 * writer carries the settings, the font and the current size through these steps. Best fit breaks
 * the lines anew for each size it tries, and centred text that wraps has its breaks evened
 * afterwards. Empty characters keep their quads in the shape, so that indices of glyphs and
 * corners match, until Finish collects the visible ones and adds outlines and shadow. The
 * characters are read into a static buffer that calls share, so two layouts must not run at the
 * same time.
 */
#include "engine/render/text/TextLayout.h"

#include <algorithm>
#include <cmath>

#include "engine/render/text/FontFace.h"
#include "engine/render/text/GlyphAtlas.h"
#include "engine/render/text/LineBreaks.h"

namespace {

constexpr int c_tabWidth = 4;  // in spaces

struct Writer {
    const TextSettings& settings;
    FontFace& face;
    const std::vector<TextCharacter>& characters;
    float fontSize;

    float SizeOf(const TextCharacter& character) const {
        // A size from markup is relative to the set font size, so best fit scales it too: size 30
        // in a text set at 40 and fitted to 20 gives 30 * 20 / 40 = 15.
        return character.size ? *character.size * fontSize / float(settings.GetFontSize()) : fontSize;
    }
    bool IsBold(const TextCharacter& character) const {
        return character.bold || settings.GetFontStyle() == FontStyle::Bold ||
               settings.GetFontStyle() == FontStyle::BoldAndItalic;
    }
    bool IsItalic(const TextCharacter& character) const {
        return character.italic || settings.GetFontStyle() == FontStyle::Italic ||
               settings.GetFontStyle() == FontStyle::BoldAndItalic;
    }
    GlyphStyle StyleOf(const TextCharacter& character) const {
        return {IsBold(character), IsItalic(character), 0};
    }
    float WidthOf(const TextCharacter& character) const {
        if (character.code == U'\n' || character.code == U'\r') return 0;
        const float size = SizeOf(character);
        if (character.code == U'\t') return face.GetAdvance(U' ', false) * size * c_tabWidth;
        return face.GetAdvance(character.code, IsBold(character)) * size;
    }
    void BreakLines(float width, std::vector<TextLine>& lines) const;
    void EvenParagraphs(float width, std::vector<TextLine>& lines) const;
    void MeasureLines(std::vector<TextLine>& lines) const;
};

// Fills each line as far as it goes and falls back to the last allowed break when a character
// overflows. With a width of 100 and characters 30 wide, "a bcd" overflows at the c: the new line
// starts at the b, and 30 of it are used before the c is added. A width of 0 breaks at line feeds
// only.
void Writer::BreakLines(float width, std::vector<TextLine>& lines) const {
    lines.clear();
    lines.push_back({});
    const int count = int(characters.size());
    float used = 0;
    int lastBreak = 0;
    for (int i = 0; i < count; ++i) {
        const char32_t code = characters[size_t(i)].code;
        if (i > lines.back().firstCharacter && CanBreakBetween(characters[size_t(i - 1)].code, code))
            lastBreak = i;
        const float advance = WidthOf(characters[size_t(i)]);
        // A word that moves to the next line may be too long for that one as well.
        while (width > 0 && used + advance > width + 0.01f && i > lines.back().firstCharacter &&
               !IsSpace(code)) {
            // Without a break inside the line the word is cut before i. That also ends the loop,
            // as i is then the first character of its line, so an area narrower than one character
            // still gets one per line.
            const int next = lastBreak > lines.back().firstCharacter ? lastBreak : i;
            lines.push_back({next});
            used = 0;
            for (int k = next; k < i; ++k)
                used += WidthOf(characters[size_t(k)]);
        }
        used += advance;
        if (code != U'\n') continue;
        // The line feed belongs to the line it ends. A text that ends with one gets a last line
        // without characters.
        lines.push_back({i + 1});
        used = 0;
    }
    MeasureLines(lines);
}

// Needs the lines that BreakLines made and keeps their number: only the starts inside a paragraph
// move.
void Writer::EvenParagraphs(float width, std::vector<TextLine>& lines) const {
    if (lines.size() < 2) return;
    // Holds one place more than there are characters, so that the end of the text can be looked up
    // too.
    std::vector<float> places{0};
    for (const TextCharacter& character : characters)
        places.push_back(places.back() + WidthOf(character));
    std::vector<int> starts;
    for (size_t line = 0; line < lines.size(); ++line) {
        starts.push_back(lines[line].firstCharacter);
        const int end = line + 1 < lines.size() ? lines[line + 1].firstCharacter : int(characters.size());
        const bool isLast = end == int(characters.size()) || characters[size_t(end - 1)].code == U'\n';
        if (!isLast) continue;
        if (starts.size() > 1) EvenLines(characters, places, end, width, starts);
        for (size_t i = 0; i < starts.size(); ++i)
            lines[line + 1 - starts.size() + i].firstCharacter = starts[i];
        starts.clear();
    }
    MeasureLines(lines);
}

// Tops begin at 0 and fall, as y points up. The largest character, spaces included, sets the
// height of its line. Line spacing stretches only the step to the next line, not the height
// itself.
void Writer::MeasureLines(std::vector<TextLine>& lines) const {
    float top = 0;
    for (size_t line = 0; line < lines.size(); ++line) {
        const int end = line + 1 < lines.size() ? lines[line + 1].firstCharacter : int(characters.size());
        float size = 0, width = 0;
        for (int i = lines[line].firstCharacter; i < end; ++i) {
            const TextCharacter& character = characters[size_t(i)];
            width += WidthOf(character);
            // Spaces at the end of a line hang over and do not shift it.
            if (!IsSpace(character.code)) lines[line].width = width;
            size = std::max(size, SizeOf(character));
        }
        lines[line].top = top;
        lines[line].height = (size > 0 ? size : fontSize) * FontFace::lineHeight;
        top -= lines[line].height * settings.GetLineSpacing();
    }
}

float HeightOf(const std::vector<TextLine>& lines) {
    // Needs at least one line, which BreakLines guarantees. Two lines of height 50 with a spacing
    // of 1.2 put the second top at -60, so the whole is 50 + 60 = 110 high.
    return lines.back().height - lines.back().top;
}

float WidthOf(const std::vector<TextLine>& lines) {
    float width = 0;
    for (const TextLine& line : lines)
        width = std::max(width, line.width);
    return width;
}

bool Fits(const Writer& writer, const Rect& area, std::vector<TextLine>& lines) {
    const bool wraps = writer.settings.GetHorizontalOverflow() == HorizontalOverflow::Wrap;
    writer.BreakLines(wraps ? area.width : 0, lines);
    // The width counts even without wrapping, so that one long line makes best fit choose a
    // smaller size.
    return HeightOf(lines) <= area.height + 0.01f && WidthOf(lines) <= area.width + 0.01f;
}

float BestSize(Writer writer, const Rect& area, std::vector<TextLine>& lines) {
    // The answer always lies from fitting up to just below tooLarge, which starts one above the
    // largest size so that this can win as well. Sizes 10 to 40 are first tried at (10 + 41) / 2 =
    // 25. The smallest size is never tried and comes back even when the text is too large for it.
    int fitting = std::max(1, writer.settings.GetMinSize()),
        tooLarge = std::max(fitting, writer.settings.GetMaxSize()) + 1;
    while (tooLarge - fitting > 1) {
        const int middle = (fitting + tooLarge) / 2;
        writer.fontSize = float(middle);
        (Fits(writer, area, lines) ? fitting : tooLarge) = middle;
    }
    return float(fitting);
}

// Of a text that may not leave its rectangle the lines that fit are shown, the first one always.
void Truncate(const Rect& area, std::vector<TextLine>& lines, int& characterCount) {
    size_t shown = 1;
    while (shown < lines.size() && lines[shown].height - lines[shown].top <= area.height + 0.01f)
        ++shown;
    if (shown == lines.size()) return;
    // The count becomes the start of the first hidden line, so that the last shown line ends there
    // once the glyphs are cut to it.
    characterCount = lines[shown].firstCharacter;
    lines.resize(shown);
}

bool IsCentered(TextAnchor alignment) {
    return int(alignment) % 3 == 1;
}

float LeftOf(const Rect& area, const TextLine& line, TextAnchor alignment) {
    // The remainder is the column and tells how many halves of the spare width go to the left:
    // with 100 to spare 0, 50 or 100. A line wider than the area has negative spare width and
    // hangs over.
    return area.x + (area.width - line.width) * 0.5f * float(int(alignment) % 3);
}

float TopOf(const Rect& area, float height, TextAnchor alignment) {
    // The quotient is the row, which shares out the spare height in the same way, downwards from
    // the top.
    return area.Top() - (area.height - height) * 0.5f * float(int(alignment) / 3);
}

// The tint holds the character's own colour, or that of the text.
Color ColorOf(const TextCharacter& character, const Color& color) {
    if (!character.color) return color;
    // The alphas are multiplied, so that a coloured character fades together with its text.
    return {character.color->r, character.color->g, character.color->b, character.color->a * color.a};
}

void WriteCharacter(const Writer& writer, const TextCharacter& character, Vector2 pen, const Color& color,
                    float pixelsPerUnit, Vertex* corners) {
    const float size = writer.SizeOf(character);
    Look look;
    look.tint = ColorOf(character, color);
    // Only this lookup is in pixels. The glyph's place is in ems, so the quad scales it by the
    // size in units.
    const Glyph& glyph =
        GlyphAtlas::Find(writer.face, character.code, writer.StyleOf(character), size * pixelsPerUnit);
    const Rect place{pen.x + glyph.place.x * size, pen.y + glyph.place.y * size, glyph.place.width * size,
                     glyph.place.height * size};
    WriteQuad(corners, place, glyph.area, look);
}

void WriteLines(const Writer& writer, const Rect& area, const Color& color, float pixelsPerUnit,
                TextShape& shape) {
    // Must be taken before the loop, which shifts the tops that HeightOf reads. The glyphs need
    // their final count by now too, because the last line ends at it.
    const float top = TopOf(area, HeightOf(shape.lines), writer.settings.GetAlignment());
    for (size_t line = 0; line < shape.lines.size(); ++line) {
        TextLine& place = shape.lines[line];
        place.top += top;
        constexpr float baseLine = FontFace::ascent / FontFace::lineHeight;
        Vector2 pen(LeftOf(area, place, writer.settings.GetAlignment()), place.top - place.height * baseLine);
        for (int i = place.firstCharacter; i < shape.GetLineEnd(int(line)); ++i) {
            const TextCharacter& character = writer.characters[size_t(i)];
            WriteCharacter(writer, character, pen, color, pixelsPerUnit, &shape.corners[size_t(i) * 4]);
            pen.x += writer.WidthOf(character);
        }
    }
}

std::vector<TextCharacter>& Read(const std::string& text, const TextSettings& settings) {
    // The one buffer is filled anew by each call, so a result holds only until the next one.
    static auto& characters = *new std::vector<TextCharacter>;
    if (settings.GetRichText())
        ReadRichText(text, characters);
    else
        ReadPlainText(text, characters);
    return characters;
}

bool IsVisible(const Vertex* quad) {
    // Corners 0 and 2 lie opposite each other, so an equal u means that the quad shows no part of
    // a texture.
    return quad[0].u != quad[2].u && quad[0].tint.a > 0;
}

// The outline of a character around its quad, wherever the quad was moved or turned.
void WriteOutline(const Vertex* quad, const Glyph& inner, const Glyph& outer, Vertex* corners) {
    // An edge divided by the glyph's extent in ems gives the vector of one em: an edge 20 long for
    // 0.5 ems gives 40. From both vectors follows where the pen stood, and the outer glyph is laid
    // around that same pen. The inner glyph must not be empty, or this divides by zero.
    const Vector3 right = (quad[3].position - quad[0].position) / inner.place.width;
    const Vector3 up = (quad[1].position - quad[0].position) / inner.place.height;
    const Vector3 pen = quad[0].position - right * inner.place.x - up * inner.place.y;
    WriteQuad(corners, outer.place, outer.area, {});
    for (int i = 0; i < 4; ++i)
        corners[i].position = pen + right * corners[i].position.x + up * corners[i].position.y;
}

void AppendOutlines(const TextSettings& settings, float pixelsPerUnit, const TextShape& shape,
                    std::vector<Vertex>& corners) {
    FontFace& face = FontFace::Of(settings.GetFont());
    const float pixelSize = shape.fontSize * pixelsPerUnit;
    for (size_t i = 0; i < shape.glyphs.size(); ++i) {
        const Vertex* quad = &shape.corners[i * 4];
        if (!IsVisible(quad)) continue;
        const TextGlyph& glyph = shape.glyphs[i];
        GlyphStyle outlined = glyph.style;
        // An outline of 0.05 gives 3. The lower limit keeps a very thin one from becoming 0, which
        // is the style of the plain character.
        outlined.outline = uint8_t(std::clamp(settings.GetOutline() * 64, 1.0f, 60.0f));
        const Glyph& inner = GlyphAtlas::Find(face, glyph.code, glyph.style, pixelSize);
        // Looked up at the same size as the inner one, so that both come from the same step. The
        // first reference stays good even if this lookup adds an entry.
        const Glyph& outer = GlyphAtlas::Find(face, glyph.code, outlined, pixelSize);
        if (inner.isEmpty || outer.isEmpty) continue;
        corners.resize(corners.size() + 4);
        WriteOutline(quad, inner, outer, &corners[corners.size() - 4]);
        for (size_t k = corners.size() - 4; k < corners.size(); ++k) {
            corners[k].tint = settings.GetOutlineColor();
            // The outline fades with its character: alpha 200 around a character of alpha 128
            // becomes 100.
            corners[k].tint.a = uint8_t(float(corners[k].tint.a) * float(quad->tint.a) / 255);
        }
    }
}

// The shadow is what stands there already, dark and a little aside.
void PutShadowBelow(const TextSettings& settings, std::vector<Vertex>& corners) {
    // The copies in the second half stay as they are and are drawn later, while the first half
    // turns into the shadows beneath them.
    const size_t count = corners.size();
    corners.resize(count * 2);
    std::copy(corners.begin(), corners.begin() + long(count), corners.begin() + long(count));
    for (size_t i = 0; i < count; ++i) {
        // Kept before the shadow colour replaces the tint, so that a faint character casts a faint
        // shadow.
        const uint8_t alpha = corners[i].tint.a;
        corners[i].position += Vector3(settings.GetShadow(), 0);
        corners[i].tint = settings.GetShadowColor();
        corners[i].tint.a = uint8_t(float(corners[i].tint.a) * float(alpha) / 255);
    }
}

}  // namespace

int TextShape::GetLineEnd(int line) const {
    return line + 1 < int(lines.size()) ? lines[size_t(line) + 1].firstCharacter : GetCharacterCount();
}

void TextLayout::Build(const std::string& text, const TextSettings& settings, const Rect& area,
                       const Color& color, float pixelsPerUnit, TextShape& shape) {
    const std::vector<TextCharacter>& characters = Read(text, settings);
    Writer writer{settings, FontFace::Of(settings.GetFont()), characters, float(settings.GetFontSize())};
    if (settings.GetBestFit()) writer.fontSize = BestSize(writer, area, shape.lines);
    shape.fontSize = writer.fontSize;
    const bool wraps = settings.GetHorizontalOverflow() == HorizontalOverflow::Wrap;
    // Needed after best fit too, whose last try may have left the lines of another size than the
    // chosen one.
    writer.BreakLines(wraps ? area.width : 0, shape.lines);
    if (wraps && IsCentered(settings.GetAlignment())) writer.EvenParagraphs(area.width, shape.lines);
    int count = int(characters.size());
    // Comes after the evening, which moves line starts, and before the glyphs are resized, since
    // it can lower the count.
    if (settings.GetVerticalOverflow() == VerticalOverflow::Truncate) Truncate(area, shape.lines, count);
    shape.glyphs.resize(size_t(count));
    for (size_t i = 0; i < size_t(count); ++i)
        shape.glyphs[i] = {characters[i].code, writer.StyleOf(characters[i]), characters[i].source};
    shape.corners.resize(size_t(count) * 4);
    WriteLines(writer, area, color, pixelsPerUnit, shape);
}

Vector2 TextLayout::Measure(const std::string& text, const TextSettings& settings, float width) {
    static auto& lines = *new std::vector<TextLine>;
    const Writer writer{settings, FontFace::Of(settings.GetFont()), Read(text, settings),
                        float(settings.GetFontSize())};
    // Uses the plain font size and its own list of lines, so no shape is touched.
    writer.BreakLines(width, lines);
    return {WidthOf(lines), HeightOf(lines)};
}

void TextLayout::Finish(const TextSettings& settings, const Look& look, float pixelsPerUnit,
                        const TextShape& shape, std::vector<Vertex>& corners) {
    corners.clear();
    if (settings.GetOutline() > 0) AppendOutlines(settings, pixelsPerUnit, shape, corners);
    for (size_t i = 0; i < shape.corners.size(); i += 4)
        if (IsVisible(&shape.corners[i]))
            corners.insert(corners.end(), &shape.corners[i], &shape.corners[i] + 4);
    // Comes after outlines and characters have been gathered, so that both cast a shadow.
    if (settings.GetShadow() != Vector2(0, 0)) PutShadowBelow(settings, corners);
    Vertex manner[4];
    // A throwaway quad turns the look into vertex values. They are copied to shadows and outlines
    // as well, while each corner keeps its own tint.
    WriteQuad(manner, {}, {}, look);
    for (Vertex& corner : corners) {
        corner.grey = manner[0].grey;
        corner.additive = manner[0].additive;
        corner.added = manner[0].added;
    }
}
