/*
 * Tries to open the screen in a child process that has lost its display variables, and expects an
 * error with a message rather than a silent start.
 */
#include "engine/render/Screen.h"

#include <SDL.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>

#include "base/Error.h"

// In a process of its own, which has no window yet.
TEST(ScreenDeathTest, WithoutADisplayNothingIsPlayedUnseen) {
    const auto open = [] {
        for (const char* name : {"DISPLAY", "WAYLAND_DISPLAY", "XDG_RUNTIME_DIR"})
            unsetenv(name);
        SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "", SDL_HINT_OVERRIDE);
        try {
            Screen::Open("unseen");
        } catch (const Error& error) {
            std::fprintf(stderr, "%s\n", error.what());
            // The exit code tells the parent which way it went: an opening that succeeds leaves
            // with 0.
            _exit(1);
        }
        _exit(0);
    };
    EXPECT_EXIT(open(), testing::ExitedWithCode(1), "There is no display");
}
