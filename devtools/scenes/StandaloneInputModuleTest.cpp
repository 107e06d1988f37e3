/*
 * Reads the touch list each frame; the cast quiets the unused-variable warning.
 */
#include "devtools/scenes/StandaloneInputModuleTest.h"

#include "engine/input/PointerInput.h"

void StandaloneInputModuleTest::EachFrame() {
    for (const PointerInput::Touch& touch : PointerInput::GetTouches())
        static_cast<void>(touch);
}
