#pragma once

#include <string>

#include "framework/ui/UIBase.h"

// The explanation of one keyword, beside a card's details.
class UICardKeyItem : public UIBase {
public:
    void InitItem(const std::string& info);
};
BOOST_DESCRIBE_STRUCT(UICardKeyItem, (UIBase), ())
