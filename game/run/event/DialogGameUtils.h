#pragma once

#include <string>
#include <vector>

#include "framework/data/language/InsertLangusgeText.h"

// Builds the texts of story options and start presents.
class DialogGameUtils {
public:
    // The localized text, with its placeholders filled in order. An insert without a key takes none.
    static std::string GetLanguageContent(const std::string& contentKey,
                                          const std::vector<InsertLangusgeText>& insertLangusgeTexts = {});
};
