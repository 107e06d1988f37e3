#pragma once

#include <functional>
#include <string>

#include "base/Delegate.h"
#include "engine/render/Bitmap.h"

union SDL_Event;
struct SDL_Window;

// The one window of the process with its GLES 3 context: its size, its picture, its loss and return. Sizes
// are given in UI units (1/1080 of the height, or 1/1920 of the width on narrower screens); real pixels have
// accessors of their own. With SDL_VIDEODRIVER=offscreen it works without a display.
class Screen {
public:
    // Opens the window, once; later calls only resize it. It stays open until the process ends.
    static void Open(const std::string& title, int pixelWidth = 1920, int pixelHeight = 1080);
    static bool IsOpen();
    static SDL_Window* GetWindow();

    static float GetWidth();
    static float GetHeight();
    static int GetPixelWidth();
    static int GetPixelHeight();
    // Real pixels in one UI unit.
    static float GetUnitPixels();
    // Never below 96: desktops often report none.
    static float GetDpi();
    static void Resize(int pixelWidth, int pixelHeight);
    static bool GetFullScreen();
    static void SetFullScreen(bool fullScreen);

    // Follows the window's size and the loss of its context; every event of SDL is shown to it.
    static void HandleEvent(const SDL_Event& event);
    // Shows what was drawn. Pictures that were asked for are taken first.
    static void Present();

    // What was drawn since the last Present.
    static Bitmap Read();
    // Hands over the picture of the frame that is being drawn, developer windows included.
    static void Capture(std::function<void(const Bitmap&)> take);

    // Makes a new context, as after a loss. Everything on the graphics card is uploaded again.
    static void RenewContext();

    static Delegate<void()> OnResized;
    // Called for a new context: owners of textures and buffers make them again.
    static Delegate<void()> OnContextRenewed;
};
