/*
 * Draws each requested mix of font, character, style and size step once, and keeps its texture
 * place and its measures in a map. A lookup rounds the size to a step, packs all parts into one
 * key and draws only when that key is new. BeginFrame checks the gathered pixels against a budget
 * and clears the map when they exceed it. Each clearing raises the generation, which tells holders
 * of old texture areas that these are void.
 */
#include "engine/render/text/GlyphAtlas.h"

#include <algorithm>
#include <array>
#include <cstdint>
#include <unordered_map>

#include "engine/render/Mipmaps.h"
#include "engine/render/Screen.h"

namespace {

constexpr std::array<int, 12> c_sizes{14, 18, 22, 27, 33, 40, 49, 60, 74, 92, 116, 150};

// A page, and more on a large screen: far more than it can show at once.
size_t MostPixels() {
    constexpr int page = TexturePages::pageSide * TexturePages::pageSide;
    return size_t(std::max(page, 2 * Screen::GetPixelWidth() * Screen::GetPixelHeight()));
}

struct Entry {
    Glyph glyph;
    TexturePages::Place place;
};

struct Atlas {
    std::unordered_map<uint64_t, Entry> entries;
    size_t pixels = 0;
    int generation = 1;
};

Atlas& State() {
    static Atlas& state = *new Atlas;
    return state;
}

size_t SizeStep(float pixelSize) {
    // A size less than about half a pixel over a step still takes that step: 22.4 becomes 22, but
    // 22.6 becomes 23 and takes 27. Sizes above 150 get the last step.
    const auto step = std::lower_bound(c_sizes.begin(), c_sizes.end(), int(pixelSize + 0.49f));
    return size_t(std::min(step, c_sizes.end() - 1) - c_sizes.begin());
}

uint64_t KeyOf(const FontFace& font, char32_t character, GlyphStyle style, size_t step) {
    // The parts must not overlap: 21 bits for the character, 4 for the step (0 to 11), one each
    // for bold and italic, 8 for the outline, then the font number.
    return uint64_t(character) | uint64_t(step) << 21 | uint64_t(style.bold) << 25 |
           uint64_t(style.italic) << 26 | uint64_t(style.outline) << 27 | uint64_t(font.GetNumber()) << 35;
}

Entry Make(FontFace& font, char32_t character, GlyphStyle style, int size) {
    Entry entry;
    if (character < U' ' || !Screen::IsOpen()) return entry;
    const GlyphPicture drawn = font.Draw(character, size, style);
    if (drawn.picture.IsEmpty() || !TexturePages::Fits(drawn.picture.width, drawn.picture.height))
        return entry;
    const TexturePages::Place place = TexturePages::Take(drawn.picture.width, drawn.picture.height);
    Mipmaps(drawn.picture, Mipmaps::Border::Clear).CopyTo(place);
    entry.place = place;
    // Half a pixel more on each side, so that soft edges are not cut off.
    constexpr float texel = 65535.0f / TexturePages::pageSide, margin = 0.5f;
    entry.glyph.area = {(float(place.x) - margin) * texel, (float(place.y) - margin) * texel,
                        (float(place.x + place.width) + margin) * texel,
                        (float(place.y + place.height) + margin) * texel, uint16_t(place.page)};
    const float em = float(size);
    entry.glyph.place = {(float(drawn.left) - margin) / em, (float(drawn.top - place.height) - margin) / em,
                         (float(place.width) + 2 * margin) / em, (float(place.height) + 2 * margin) / em};
    entry.glyph.isEmpty = false;
    return entry;
}

}  // namespace

const Glyph& GlyphAtlas::Find(FontFace& font, char32_t character, GlyphStyle style, float pixelSize) {
    Atlas& atlas = State();
    const size_t step = SizeStep(pixelSize);
    const auto [entry, isNew] = atlas.entries.try_emplace(KeyOf(font, character, style, step));
    if (isNew) {
        // An empty glyph is stored too, so a character without a picture is not tried again at
        // every lookup.
        entry->second = Make(font, character, style, c_sizes[step]);
        atlas.pixels += size_t(entry->second.place.width + 8) * size_t(entry->second.place.height + 8);
    }
    // Map entries keep their address while others are added, so the reference holds until Clear.
    return entry->second.glyph;
}

int GlyphAtlas::GetGeneration() {
    return State().generation;
}

void GlyphAtlas::BeginFrame() {
    if (State().pixels > MostPixels()) Clear();
}

void GlyphAtlas::Clear() {
    Atlas& atlas = State();
    for (const auto& [key, entry] : atlas.entries)
        TexturePages::Remove(entry.place);
    atlas.entries.clear();
    atlas.pixels = 0;
    ++atlas.generation;
}
