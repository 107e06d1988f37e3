#pragma once

#include "base/Types.h"

// A pair of integers: a range without its end, or a pair of weights.
struct V2Int {
    int m_X = 0;
    int m_Y = 0;

    V2Int() = default;
    V2Int(int x, int y) : m_X(x), m_Y(y) {}

    int GetX() const { return m_X; }
    int GetY() const { return m_Y; }
    void Set(int x, int y) {
        m_X = x;
        m_Y = y;
    }
    bool operator==(const V2Int&) const = default;
};
BOOST_DESCRIBE_STRUCT(V2Int, (), (m_X, m_Y))
