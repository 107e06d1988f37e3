/*
 * Collects the texts between pairs of signs by cutting the view from the front, so pieces never
 * overlap: "{a{b}" gives "a{b".
 */
#include "framework/util/StringExtends.h"

std::vector<std::string> StringExtends::SplitExtend(std::string_view value, std::string_view startSign,
                                                    std::string_view endSign) {
    std::vector<std::string> pieces;
    // Two empty signs would match without shortening the view, and the loop would not end.
    if (startSign.empty() && endSign.empty()) return pieces;
    for (;;) {
        const size_t start = value.find(startSign);
        if (start == std::string_view::npos) return pieces;
        value.remove_prefix(start + startSign.size());
        const size_t end = value.find(endSign);
        if (end == std::string_view::npos) return pieces;
        pieces.emplace_back(value.substr(0, end));
        value.remove_prefix(end + endSign.size());
    }
}
