#pragma once

#include <string>

#include "framework/ui/UIBase.h"

// One reward of the settlement: its icon, name and amount.
class SettlementObjItem : public UIBase {
public:
    void Inint(const std::string& iconName, const std::string& valueString) {
        SetImageSprite("Image_Icon", iconName);
        SetText("Text_Value", valueString);
    }
};
BOOST_DESCRIBE_STRUCT(SettlementObjItem, (UIBase), ())
