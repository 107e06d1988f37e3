/*
 * Turns a string into a list of characters that carry their own colour, size, bold and italic. The
 * rich reader walks the decoded text, lets a running markup state take in the tags it understands,
 * and stamps the innermost values of that state on the characters in between. A tag that is not
 * understood falls through as ordinary text. The plain reader does without that state, and both
 * empty the list before they fill it.
 */
#include "engine/render/text/RichText.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cstdint>
#include <utility>

#include "base/Utf8.h"

namespace {

constexpr std::array<std::pair<std::string_view, uint32_t>, 23> c_colorNames{{
    {"aqua", 0x00ffff},    {"black", 0x000000},    {"blue", 0x0000ff},      {"brown", 0xa52a2a},
    {"cyan", 0x00ffff},    {"darkblue", 0x0000a0}, {"fuchsia", 0xff00ff},   {"gray", 0x808080},
    {"green", 0x008000},   {"grey", 0x808080},     {"lightblue", 0xadd8e6}, {"lime", 0x00ff00},
    {"magenta", 0xff00ff}, {"maroon", 0x800000},   {"navy", 0x000080},      {"olive", 0x808000},
    {"orange", 0xffa500},  {"purple", 0x800080},   {"red", 0xff0000},       {"silver", 0xc0c0c0},
    {"teal", 0x008080},    {"white", 0xffffff},    {"yellow", 0xffff00},
}};

// Longer ones are no markup: a lone "<" must not cost a search through the whole text.
constexpr size_t c_longestTag = 40;

Color FromBits(uint32_t bits) {
    return {float(bits >> 24) / 255, float(bits >> 16 & 255) / 255, float(bits >> 8 & 255) / 255,
            float(bits & 255) / 255};
}

// Colours and sizes are stacks whose last value counts, bold and italic are depths. Each kind
// closes on its own, so bold may end before an italic that was opened inside it.
struct Markup {
    std::vector<Color> colors;
    std::vector<float> sizes;
    int bold = 0;
    int italic = 0;

    bool Open(std::string_view tag);
    bool Close(std::string_view tag);
    bool Apply(std::string_view tag) { return tag.starts_with('/') ? Close(tag.substr(1)) : Open(tag); }
};

std::string_view Unquoted(std::string_view value) {
    if (value.size() >= 2 && value.front() == '"' && value.back() == '"')
        return value.substr(1, value.size() - 2);
    return value;
}

bool Markup::Open(std::string_view tag) {
    if (tag == "b") return ++bold;
    if (tag == "i") return ++italic;
    if (tag.starts_with("color=")) {
        const std::optional<Color> color = ParseColor(Unquoted(tag.substr(6)));
        if (color) colors.push_back(*color);
        return color.has_value();
    }
    if (tag.starts_with("size=")) {
        const std::string_view value = Unquoted(tag.substr(5));
        int size = 0;
        const auto read = std::from_chars(value.data(), value.data() + value.size(), size);
        // The number must fill the whole value, so 30px, an empty value, 0 and a number too large
        // for an int leave the tag in the text.
        if (read.ec != std::errc() || read.ptr != value.data() + value.size() || size <= 0) return false;
        sizes.push_back(float(size));
        return true;
    }
    return false;
}

bool Markup::Close(std::string_view tag) {
    if (tag == "b") {
        // A closing tag with nothing open still counts as markup and vanishes from the text. The
        // depth stays at 0, so that the next opening tag works.
        bold = std::max(0, bold - 1);
    } else if (tag == "i") {
        italic = std::max(0, italic - 1);
    } else if (tag == "color") {
        if (!colors.empty()) colors.pop_back();
    } else if (tag == "size") {
        if (!sizes.empty()) sizes.pop_back();
    } else {
        return false;
    }
    return true;
}

std::string TagAt(const std::u32string& text, size_t start) {
    const size_t end = text.find(U'>', start);
    // The distance includes the opening bracket, so a tag has at most 39 characters between its
    // brackets.
    if (end == std::u32string::npos || end - start > c_longestTag) return {};
    return FromCharacters(std::u32string_view(text).substr(start + 1, end - start - 1));
}

}  // namespace

std::optional<Color> ParseColor(std::string_view text) {
    if (!text.starts_with('#')) {
        const auto named = std::find_if(c_colorNames.begin(), c_colorNames.end(),
                                        [text](const auto& entry) { return entry.first == text; });
        if (named == c_colorNames.end()) return std::nullopt;
        return FromBits(named->second << 8 | 255);
    }
    uint32_t bits = 0;
    const auto read = std::from_chars(text.data() + 1, text.data() + text.size(), bits, 16);
    if (read.ec != std::errc() || read.ptr != text.data() + text.size()) return std::nullopt;
    if (text.size() == 9) return FromBits(bits);
    if (text.size() == 7) return FromBits(bits << 8 | 255);
    if (text.size() != 4) return std::nullopt;
    // Each digit is doubled: #f80 is read as 0xf80 and gives ff, 88 and 00 with full alpha,
    // 0xff8800ff.
    return FromBits((bits >> 8) * 0x11000000u | (bits >> 4 & 15) * 0x110000u | (bits & 15) * 0x1100u | 255u);
}

void ReadRichText(std::string_view text, std::vector<TextCharacter>& characters) {
    characters.clear();
    const std::u32string codes = ToCharacters(text);
    Markup markup;
    for (size_t i = 0; i < codes.size(); ++i) {
        if (codes[i] == U'<') {
            const std::string tag = TagAt(codes, i);
            if (!tag.empty() && markup.Apply(tag)) {
                // Goes to the closing bracket, which the loop then steps over. Of a refused tag
                // only the opening bracket is taken as text at first, and reading goes on right
                // behind it, so a real tag can still begin inside.
                i = codes.find(U'>', i);
                continue;
            }
        }
        TextCharacter character{codes[i], int(i), {}, {}, markup.bold > 0, markup.italic > 0};
        if (!markup.colors.empty()) character.color = markup.colors.back();
        if (!markup.sizes.empty()) character.size = markup.sizes.back();
        characters.push_back(character);
    }
}

void ReadPlainText(std::string_view text, std::vector<TextCharacter>& characters) {
    characters.clear();
    const std::u32string codes = ToCharacters(text);
    for (size_t i = 0; i < codes.size(); ++i)
        characters.push_back({codes[i], int(i), {}, {}, false, false});
}
