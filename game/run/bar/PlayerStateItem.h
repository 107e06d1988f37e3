#pragma once

#include <string>

#include "framework/ui/UIBase.h"

// One of the three attributes that strengthen the player for a whole run, with what it does.
class PlayerStateItem : public UIBase {
public:
    // Hidden while the player has none of it.
    void InitItem(const std::string& buffID, int num);
};
BOOST_DESCRIBE_STRUCT(PlayerStateItem, (UIBase), ())
