/*
 * Aligns single lines of rich text by tags written in it. GetShownText strips the tags and notes
 * in aligned where each stood. Once the text is laid out, RichTextAlignDataSupport has these
 * places matched to lines and shifts the corners of those lines sideways. The noted places fit
 * only the text they were taken from, so the two steps must go in this order.
 */
#include "framework/ui/text/TextPro.h"

#include <algorithm>
#include <string_view>

#include "base/Utf8.h"

namespace {

struct Tag {
    std::string_view text;
    TextPro::AlignType type;
};
constexpr Tag c_tags[] = {{TextPro::alignRightString, TextPro::AlignType::Right},
                          {TextPro::alignLeftString, TextPro::AlignType::Left},
                          {TextPro::alignCenterString, TextPro::AlignType::Center}};

bool IsBlank(char32_t code) {
    return code == U' ' || code == U'\n' || code == U'\r' || code == U'\t';
}

}  // namespace

std::string TextPro::DealWithTextContent(const std::string& content, std::vector<AlignData>& alignDatas) {
    std::string text = content;
    for (size_t at = 0; (at = text.find('<', at)) != std::string::npos;) {
        const Tag* tag = std::find_if(std::begin(c_tags), std::end(c_tags), [&](const Tag& candidate) {
            return std::string_view(text).substr(at).starts_with(candidate.text);
        });
        if (tag == std::end(c_tags)) {
            // Any other tag, or a plain '<', stays in the text.
            ++at;
            continue;
        }
        // Counts characters, not bytes, with earlier tags already gone: a two-byte letter before
        // the tag makes at 2 but start 1.
        int start = int(CharacterCount(std::string_view(text).substr(0, at)));
        alignDatas.push_back({tag->type, start});
        // The search goes on from the same place, where another tag may now begin.
        text.erase(at, tag->text.size());
    }
    return text;
}

std::string TextPro::GetShownText() {
    // Without rich text the list stays empty and no line is shifted.
    aligned.clear();
    return GetRichText() ? DealWithTextContent(GetText(), aligned) : GetText();
}

// Finds the line that each tag falls in and fills in its range; of several tags in one line, the
// first wins.
void TextPro::RemoveSameAlignData(std::vector<AlignData>& alignDatas, const TextShape& shape) {
    std::vector<AlignData> kept;
    for (AlignData data : alignDatas) {
        // A tag behind the last character has nothing to align.
        if (shape.glyphs.empty() || data.startCharIndex > shape.glyphs.back().source) continue;
        // Lines count glyphs but tags count characters of the text; source links the two. A line
        // that starts past the last glyph counts as behind.
        auto startsBehind = [&](const TextLine& line) {
            size_t first = size_t(line.firstCharacter);
            return first >= shape.glyphs.size() || shape.glyphs[first].source > data.startCharIndex;
        };
        auto next = std::find_if(shape.lines.begin() + 1, shape.lines.end(), startsBehind);
        data.lineIndex = int(next - shape.lines.begin()) - 1;
        data.lineStartCharIndex = (next - 1)->firstCharacter;
        data.lineEndCharIndex = shape.GetLineEnd(data.lineIndex);
        if (std::none_of(kept.begin(), kept.end(),
                         [&](const AlignData& other) { return other.lineIndex == data.lineIndex; }))
            kept.push_back(data);
    }
    alignDatas = kept;
}

void TextPro::RichTextAlignDataSupport(TextShape& newShape, const Rect& area) {
    RemoveSameAlignData(aligned, newShape);
    for (const AlignData& data : aligned) {
        const auto first = size_t(data.lineStartCharIndex);
        auto end = size_t(data.lineEndCharIndex);
        // Blanks at the end hang over.
        while (end > first && IsBlank(newShape.glyphs[end - 1].code))
            --end;
        // A line of nothing but blanks has no edges to align.
        if (end == first) continue;
        // Each glyph has four corners: glyph 3 owns 12 to 15. Both edges are read before any
        // corner moves.
        float left = newShape.corners[first * 4].position.x;
        float right = newShape.corners[end * 4 - 1].position.x;
        // For an area from 0 to 100 and a line from 10 to 50, the shift is -10 for left, 50 for
        // right and 20 for center.
        float shift = area.x - left;
        if (data.alignType == AlignType::Right) shift = area.x + area.width - right;
        if (data.alignType == AlignType::Center) shift = area.x + area.width / 2 - (left + right) / 2;
        for (size_t i = first * 4; i < end * 4; ++i)
            newShape.corners[i].position.x += shift;
    }
}
