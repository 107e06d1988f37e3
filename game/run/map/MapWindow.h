#pragma once

#include "framework/ui/UIWindowBase.h"

// The map of the run.
class MapWindow : public UIWindowBase {
public:
    void HideElement() {}
    void ScrollAnim() {}
};
BOOST_DESCRIBE_STRUCT(MapWindow, (UIWindowBase), ())
