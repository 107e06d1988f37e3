#pragma once

#include <string>

// The named layers of the drawing order, lowest first. Everything on a higher one covers everything on a
// lower one that the same camera draws, whatever their orders.
class SortingLayer {
public:
    static constexpr int Default = 0;
    static constexpr int Guide = 1;  // what the tutorial lifts above its dark cover

    // An unknown name is logged and gives the default one.
    static int ByName(const std::string& name);
    static const std::string& NameOf(int layer);
};
