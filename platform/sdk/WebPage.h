#pragma once

#include <functional>
#include <string>

// Pages outside the game: the store, the community.
class WebPage {
public:
    // Only web addresses are opened.
    static void Open(const std::string& url);

    // Takes the addresses in place of the player's browser, for tests.
    inline static std::function<void(const std::string& url)> s_Browser;
};
