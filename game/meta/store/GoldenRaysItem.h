#pragma once

#include "framework/ui/UIBase.h"

// The rays behind a golden card out of a pack. Its template does all the work.
class GoldenRaysItem : public UIBase {};
BOOST_DESCRIBE_STRUCT(GoldenRaysItem, (UIBase), ())
