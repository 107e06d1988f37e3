#pragma once

#include <string>

// Pages outside the game: the store, the community.
class WebPage {
public:
    // In the player's browser. Only web addresses are opened.
    static void Open(const std::string& url);
};
