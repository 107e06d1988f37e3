/*
 * Passes web addresses to s_Browser if it is set, otherwise to SDL, and logs refused addresses and
 * SDL's failures.
 */
#include "platform/sdk/WebPage.h"

#include <SDL.h>

#include "base/Logger.h"

void WebPage::Open(const std::string& url) {
    if (!url.starts_with("https://") && !url.starts_with("http://"))
        Logger::Error("This is no web address: " + url);
    else if (s_Browser)
        s_Browser(url);
    else if (SDL_OpenURL(url.c_str()) != 0)
        Logger::Error(std::string("The browser does not open: ") + SDL_GetError());
}
