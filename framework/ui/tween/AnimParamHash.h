#pragma once

#include "base/OrderedMap.h"
#include "framework/ui/tween/AnimData.h"

// A tween written as a table: key, value, key, value ... What is left out stays as in a new record.
class AnimParamHash {
public:
    AnimParamHash() = default;
    explicit AnimParamHash(const Values& data) { SetData(data); }

    AnimParamHash& SetData(const Values& data);
    Ptr<AnimData> GetAnimData() const;

private:
    OrderedMap<AnimParamType, Value> values;
};
