#pragma once

#include "framework/ui/UIBase.h"

struct ActivityDataGenerate;
struct RelicDataGenerate;

// One changed rule of the weekly challenge, which is a relic, or one line of a festival.
class WeeklyItem : public UIBase {
public:
    void InitItem(const RelicDataGenerate& relicDataGenerate);
    void InitItem(const ActivityDataGenerate& activityDataGenerate, size_t activityIndex);
};
BOOST_DESCRIBE_STRUCT(WeeklyItem, (UIBase), ())
