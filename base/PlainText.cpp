/*
 * Turns text into numbers, truth values and enumeration numbers, and offers small text tools. The
 * four number readers share one template, which trims the text, parses it with std::from_chars and
 * insists that all of it was used. A failed conversion throws Error with the given text, so there
 * is no default result. Trim and Split return views into the caller's text, while ToLower and
 * Replace build new strings.
 */
#include "base/PlainText.h"

#include <algorithm>
#include <charconv>
#include <string>

#include "base/Error.h"

template <class T>
static T Convert(std::string_view text) {
    std::string_view digits = PlainText::Trim(text);
    // std::from_chars takes no leading plus, so one is removed here. "+-5" keeps its plus and is
    // refused below; otherwise it would be read as -5.
    bool hasPlus = digits.size() > 1 && digits[0] == '+' && digits[1] != '-';
    if (hasPlus) digits.remove_prefix(1);
    // The words for infinity are no numbers here.
    bool isWord = !digits.empty() && (digits.back() < '0' || digits.back() > '9') && digits.back() != '.';
    T value{};
    auto [rest, problem] = std::from_chars(digits.data(), digits.data() + digits.size(), value);
    if (problem == std::errc::result_out_of_range)
        throw Error("Value was either too large or too small: " + std::string(text));
    // from_chars stops at the first character it can't use, so "12abc" is caught by `rest`. For
    // real numbers it accepts "inf" and "nan", which leaves them to isWord.
    if (problem != std::errc() || rest != digits.data() + digits.size() || isWord)
        throw Error("Input string was not in a correct format: " + std::string(text));
    return value;
}

int32_t PlainText::ToInt(std::string_view text) {
    return Convert<int32_t>(text);
}
int64_t PlainText::ToInteger(std::string_view text) {
    return Convert<int64_t>(text);
}
float PlainText::ToFloat(std::string_view text) {
    return Convert<float>(text);
}
double PlainText::ToDouble(std::string_view text) {
    return Convert<double>(text);
}

bool PlainText::ToBool(std::string_view text) {
    std::string_view word = Trim(text);
    if (IsSameWord(word, "true")) return true;
    if (IsSameWord(word, "false")) return false;
    throw Error("String was not recognized as a valid Boolean: " + std::string(text));
}

int64_t PlainText::ToEnum(const EnumInfo& type, std::string_view name) {
    if (auto number = type.FindNumber(name)) return *number;
    throw Error("Requested value '" + std::string(name) + "' was not found.");
}

std::string_view PlainText::Trim(std::string_view text) {
    static constexpr std::string_view blanks = " \t\r\n\f\v";
    size_t start = text.find_first_not_of(blanks);
    if (start == std::string_view::npos) return {};
    return text.substr(start, text.find_last_not_of(blanks) - start + 1);
}

bool PlainText::IsBlank(std::string_view text) {
    static constexpr std::string_view wideBlanks[] = {"\u00A0", "\u2000", "\u2001", "\u2002", "\u2003",
                                                      "\u2004", "\u2005", "\u2006", "\u2007", "\u2008",
                                                      "\u2009", "\u200A", "\u202F", "\u3000"};
    // Each round trims the ASCII blanks and then removes one whole wide blank, a sequence of bytes
    // that Trim can't match. Empty text counts as blank.
    while (!(text = Trim(text)).empty()) {
        const auto blank =
            std::ranges::find_if(wideBlanks, [&](std::string_view wide) { return text.starts_with(wide); });
        if (blank == std::end(wideBlanks)) return false;
        text.remove_prefix(blank->size());
    }
    return true;
}

std::vector<std::string_view> PlainText::Split(std::string_view text, char separator) {
    std::vector<std::string_view> pieces;
    size_t start = 0;
    for (size_t end; (end = text.find(separator, start)) != std::string_view::npos; start = end + 1)
        pieces.push_back(text.substr(start, end - start));
    // The rest after the last separator is a piece even when empty: "a," gives "a" and "", and
    // empty text gives one empty piece.
    pieces.push_back(text.substr(start));
    return pieces;
}

bool PlainText::IsSameWord(std::string_view a, std::string_view b) {
    auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; };
    return std::equal(a.begin(), a.end(), b.begin(), b.end(),
                      [&](char x, char y) { return lower(x) == lower(y); });
}

std::string PlainText::ToLower(std::string_view text) {
    std::string lower(text);
    for (char& c : lower)
        if (c >= 'A' && c <= 'Z') c = char(c - 'A' + 'a');
    return lower;
}

std::string PlainText::Replace(std::string_view text, std::string_view from, std::string_view to) {
    std::string result;
    // The search goes on behind each match, so inserted text is never searched again: "aaa" with
    // "aa" replaced by "b" gives "ba". An empty `from` would match for ever, so it leaves the text
    // unchanged.
    for (size_t at; !from.empty() && (at = text.find(from)) != std::string_view::npos;
         text.remove_prefix(at + from.size()))
        result.append(text.substr(0, at)).append(to);
    return result.append(text);
}
