#pragma once

#include <string>
#include <string_view>
#include <vector>

// Cuts texts that mark their pieces by signs, such as the rule texts of cards.
class StringExtends {
public:
    // The texts between the signs, in order: "a{b}c{d" with "{" and "}" gives only "b".
    static std::vector<std::string> SplitExtend(std::string_view value, std::string_view startSign,
                                                std::string_view endSign);
};
