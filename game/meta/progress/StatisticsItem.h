#pragma once

#include <optional>

#include "framework/ui/UIBase.h"

// One figure of the statistics, already formatted.
struct OneStatisticData {
    std::string key;
    std::string value;
};

// A row of the statistics: a label and its figure. The last page leaves some rows empty.
class StatisticsItem : public UIBase {
public:
    std::optional<OneStatisticData> oneStatisticData;

    void InitItem(const OneStatisticData& data);
    // Empties the row.
    void InitItem();
};
BOOST_DESCRIBE_STRUCT(StatisticsItem, (UIBase), ())
