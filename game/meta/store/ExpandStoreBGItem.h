#pragma once

#include "framework/ui/UIBase.h"

// The shelf under a row of the mystery shop's goods.
class ExpandStoreBGItem : public UIBase {};
BOOST_DESCRIBE_STRUCT(ExpandStoreBGItem, (UIBase), ())
