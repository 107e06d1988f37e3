#pragma once

#include <string>

#include "framework/ui/UIWindowBase.h"

// The story that opens the game, told in pictures.
class StartAnimWindow : public UIWindowBase {
public:
    void InitAnim(const std::string& /*startID*/, bool /*toSelectDifficultyWindow*/,
                  const CallBack<const std::string&>& /*callBack*/ = {}) {}
};
BOOST_DESCRIBE_STRUCT(StartAnimWindow, (UIWindowBase), ())
