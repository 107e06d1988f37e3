#pragma once

#include "base/Types.h"

// A pair of integers: a range without its end, or a pair of weights. Setting files write it as {"x":1,"y":2}.
struct V2Int {
    int x = 0;
    int y = 0;

    void Set(int newX, int newY) { *this = {newX, newY}; }
    bool operator==(const V2Int&) const = default;
};
BOOST_DESCRIBE_STRUCT(V2Int, (), (x, y))
