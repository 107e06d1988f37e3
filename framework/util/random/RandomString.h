#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/OrderedMap.h"

// Puts random texts together, such as nicknames, from lists of parts. Each list is a text resource.
class RandomString {
public:
    void Init(const std::vector<std::string>& l_subStringList, char l_splitChar = ',');
    void InitData();
    // One part out of each named list, with the text of the same place in l_addChar behind it; "NoValue"
    // there adds nothing. None while no list is loaded.
    std::optional<std::string> GetRandomResult(const std::vector<std::string>& l_subStringList,
                                               const std::vector<std::string>& l_addChar = {}) const;
    static std::string GetSubString(const std::vector<std::string>& data);

    std::vector<std::string> subStringList;
    char splitChar = ',';

private:
    OrderedMap<std::string, std::vector<std::string>> subStringsData;
};
