#include "engine/render/text/LineBreaks.h"

#include <algorithm>
#include <limits>
#include <string_view>

namespace {

// Never first on a line, never last on one.
constexpr std::u32string_view c_closing = U"，。！？：；、）》」』】〕”’…—·,.!?:;)]}%";
constexpr std::u32string_view c_opening = U"（《「『【〔“‘([{";

// Chinese has no spaces, but a word rarely goes on after these, or begins before those.
constexpr std::u32string_view c_wordEnds = U"的了时后", c_wordStarts = U"并和与或";

// A cost of 1 is a line that misses the mean length by the whole width.
constexpr float c_wordEndCost = 0.03f;
constexpr float c_noPauseCost = 0.12f;
constexpr float c_cutTermCost = 0.3f;
constexpr float c_impossible = std::numeric_limits<float>::max();

bool IsOneOf(char32_t code, std::u32string_view codes) {
    return codes.find(code) != std::u32string_view::npos;
}
bool IsWide(char32_t code) {
    return code >= 0x2e80 && code < 0xfb00;
}
bool IsDigit(char32_t code) {
    return code >= U'0' && code <= U'9';
}

// A coloured term, but not text that is still to be typed, which is there in a clear colour. And the verb before
// a number, as Chinese verbs mostly have two characters.
bool CutsTerm(const std::vector<TextCharacter>& characters, size_t at) {
    const TextCharacter &before = characters[at - 1], &after = characters[at];
    if (before.color && before.color->a > 0 && before.color == after.color) return true;
    return IsWide(before.code) && IsWide(after.code) && at + 1 < characters.size() &&
           IsDigit(characters[at + 1].code);
}

struct Paragraph {
    const std::vector<TextCharacter>& characters;
    const std::vector<float>& places;
    float width;
    float mean = 0;

    // Spaces at its end hang over.
    float WidthOf(int first, int end) const {
        while (end > first && IsSpace(characters[size_t(end - 1)].code))
            --end;
        return places[size_t(end)] - places[size_t(first)];
    }
    float CostOf(int first, int end) const {
        const float used = WidthOf(first, end);
        if (used > width + 0.01f) return c_impossible;
        const float missed = (used - mean) / width;
        return missed * missed;
    }
    float CostOfBreak(int at) const {
        int last = at - 1;
        while (last > 0 && IsSpace(characters[size_t(last)].code))
            --last;
        const char32_t before = characters[size_t(last)].code, after = characters[size_t(at)].code;
        if (IsOneOf(before, c_closing)) return 0;
        if (CutsTerm(characters, size_t(at))) return c_cutTermCost;
        return IsOneOf(before, c_wordEnds) || IsOneOf(after, c_wordStarts) ? c_wordEndCost : c_noPauseCost;
    }
};

}  // namespace

bool IsSpace(char32_t code) {
    return code == U' ' || code == U'\t' || code == 0x3000;
}

bool CanBreakBetween(char32_t before, char32_t after) {
    if (IsOneOf(after, c_closing) || IsOneOf(before, c_opening)) return false;
    if (IsDigit(before) && IsWide(after)) return false;  // a number stays with its unit
    return (IsSpace(before) && !IsSpace(after)) || before == U'-' || IsWide(before) || IsWide(after);
}

void EvenLines(const std::vector<TextCharacter>& characters, const std::vector<float>& places, int end,
               float width, std::vector<int>& lineStarts) {
    Paragraph paragraph{characters, places, width};
    const size_t lineCount = lineStarts.size();
    for (size_t line = 0; line < lineCount; ++line) {
        const int next = line + 1 < lineCount ? lineStarts[line + 1] : end;
        paragraph.mean += paragraph.WidthOf(lineStarts[line], next) / float(lineCount);
    }
    std::vector<int> breaks{lineStarts[0]};
    for (int i = lineStarts[0] + 1; i < end; ++i)
        if (CanBreakBetween(characters[size_t(i - 1)].code, characters[size_t(i)].code)) breaks.push_back(i);
    breaks.push_back(end);

    // ways[line][i]: the least cost of so many lines that end at break i, and the break before the last one.
    struct Way {
        float cost = c_impossible;
        size_t from = 0;
    };
    std::vector<std::vector<Way>> ways(lineCount + 1, std::vector<Way>(breaks.size()));
    ways[0][0].cost = 0;
    for (size_t line = 1; line <= lineCount; ++line)
        for (size_t to = line; to < breaks.size(); ++to) {
            const float breakCost = breaks[to] < end ? paragraph.CostOfBreak(breaks[to]) : 0;
            for (size_t from = to; from-- >= line;) {
                const float lineCost = paragraph.CostOf(breaks[from], breaks[to]);
                if (lineCost == c_impossible) break;
                const float cost = ways[line - 1][from].cost + lineCost + breakCost;
                if (cost < ways[line][to].cost) ways[line][to] = {cost, from};
            }
        }
    if (ways.back().back().cost == c_impossible) return;
    for (size_t line = lineCount, at = breaks.size() - 1; line > 0; --line) {
        at = ways[line][at].from;
        lineStarts[line - 1] = breaks[at];
    }
}
