#pragma once

#include <string>

#include "base/Types.h"

enum class DialogShowItemType { None = 0, Card = 1, Relic = 2 };
BOOST_DESCRIBE_ENUM(DialogShowItemType, None, Card, Relic)

// A piece that a dialogue puts into one of the placeholders of its text.
struct InsertLangusgeText {
    std::string langKey;    // a language key, or the text itself
    bool isLangKey = true;  // which of the two
    std::string color;      // of the piece, when not empty
    std::string itemKey;    // the card or relic that it names
    DialogShowItemType itemType = DialogShowItemType::None;
};
BOOST_DESCRIBE_STRUCT(InsertLangusgeText, (), (langKey, isLangKey, color, itemKey, itemType))
