#pragma once

#include <string>
#include <vector>

#include "base/OrderedMap.h"
#include "base/Types.h"

// A pair of texts, as records and saves list them.
struct KeyValueData {
    std::string key;
    std::string value;

    // A repeated key throws.
    static OrderedMap<std::string, std::string> KeyValueDataList2Dictionary(
        const std::vector<KeyValueData>& list);
    static std::vector<KeyValueData> Dictionary2KeyValueDataList(
        const OrderedMap<std::string, std::string>& dictionary);
};
BOOST_DESCRIBE_STRUCT(KeyValueData, (), (key, value))
