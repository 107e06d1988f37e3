#pragma once

#include <string>
#include <vector>

#include "framework/ui/UIWindowBase.h"

// A rest stop with a choice of things to do.
class BonfireWindow : public UIWindowBase {
public:
    void BonfireActionComplete() {}
};
BOOST_DESCRIBE_STRUCT(BonfireWindow, (UIWindowBase), ())
