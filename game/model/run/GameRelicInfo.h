#pragma once

#include <string>

#include "base/Ptr.h"
#include "base/Types.h"

struct RelicDataGenerate;

// A relic of the run with its counter.
struct GameRelicInfo {
    std::string key;
    int count = 0;

    // The relic's row, bound on first use.
    const Ptr<RelicDataGenerate>& GetData();
    void Init();

    // The language key of its explanation.
    std::string GetDescribe();

private:
    Ptr<RelicDataGenerate> data;
};
BOOST_DESCRIBE_STRUCT(GameRelicInfo, (), (key, count))
