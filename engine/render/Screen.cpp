/*
 * Holds the SDL window and its GLES 3 context in one shared Window and derives the UI units from
 * the drawable size. Open has to come before whatever touches the window. After that HandleEvent
 * follows size changes and the loss of the context, and Present hands out the requested pictures
 * and swaps the buffers. Listeners of OnResized and OnContextRenewed run inside the call that
 * noticed the change.
 */
#include "engine/render/Screen.h"

#include <GLES3/gl3.h>
#include <SDL.h>

#include <algorithm>
#include <cstring>

#include "base/Error.h"
#include "base/Logger.h"
#include "engine/render/TexturePixels.h"

Delegate<void()> Screen::OnResized;
Delegate<void()> Screen::OnContextRenewed;

namespace {

constexpr float c_designWidth = 1920;
constexpr float c_designHeight = 1080;

struct Window {
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    // Not zero, so sizes and unit pixels can be asked for before the window is open.
    int width = 1920;
    int height = 1080;
    std::vector<std::function<void(const Bitmap&)>> captures;
};

// Never destroyed: what is drawn by late destructors still finds its context.
Window& State() {
    static Window& state = *new Window;
    return state;
}

// Needs the video subsystem running: before that SDL returns null, which strcmp cannot take.
bool IsOffscreen() {
    return std::strcmp(SDL_GetCurrentVideoDriver(), "offscreen") == 0;
}

void OpenDisplay() {
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
        throw Error(std::string("There is no display: ") + SDL_GetError());
    // Some versions of SDL go on where nobody sees it.
    const char* asked = SDL_GetHint(SDL_HINT_VIDEODRIVER);
    // Offscreen is accepted only when a driver was asked for. SDL_GetHint also sees the
    // environment variable SDL_VIDEODRIVER.
    if (IsOffscreen() && (!asked || !*asked))
        throw Error("There is no display (SDL_VIDEODRIVER=offscreen does without)");
}

void CreateContext() {
    Window& state = State();
    state.context = SDL_GL_CreateContext(state.window);
    if (!state.context) throw Error(std::string("No OpenGL ES 3 context: ") + SDL_GetError());
    // The interval belongs to the current context, so it is set anew for each one. Offscreen there
    // is no display to wait for.
    SDL_GL_SetSwapInterval(IsOffscreen() ? 0 : 1);
}

void FollowSize() {
    Window& state = State();
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(state.window, &width, &height);
    // A size of zero is not taken over, because GetWidth and GetHeight divide by a scale made from
    // it. An unchanged size is not announced, so a Resize and the SDL event that follows it do not
    // call the listeners twice.
    if (width <= 0 || height <= 0 || (width == state.width && height == state.height)) return;
    state.width = width;
    state.height = height;
    // The new size is stored by now, so listeners that ask for it get the new values.
    Guard("Screen size: ", [] { Screen::OnResized(); });
}

}  // namespace

void Screen::Open(const std::string& title, int pixelWidth, int pixelHeight) {
    Window& state = State();
    if (state.window) return Resize(pixelWidth, pixelHeight);
    OpenDisplay();
    // The attributes count only for a window and context created after them.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    state.window =
        SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, pixelWidth,
                         pixelHeight, SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!state.window) throw Error(std::string("No window: ") + SDL_GetError());
    CreateContext();
    // On a high-density display this can be more pixels than were asked for. It is stored
    // directly, so opening does not call OnResized.
    SDL_GL_GetDrawableSize(state.window, &state.width, &state.height);
}

bool Screen::IsOpen() {
    return State().context != nullptr;
}
SDL_Window* Screen::GetWindow() {
    return State().window;
}

float Screen::GetWidth() {
    return float(State().width) / GetUnitPixels();
}
float Screen::GetHeight() {
    return float(State().height) / GetUnitPixels();
}
int Screen::GetPixelWidth() {
    return State().width;
}
int Screen::GetPixelHeight() {
    return State().height;
}

float Screen::GetUnitPixels() {
    // The tighter side decides, so at least 1920 x 1080 units fit. 2560 x 1080 pixels give
    // min(1.33, 1) = 1 and a width of 2560 units; 1440 x 1080 give 0.75 and 1920 x 1440 units.
    return std::min(float(State().width) / c_designWidth, float(State().height) / c_designHeight);
}

float Screen::GetDpi() {
    float dpi = 0;
    Window& state = State();
    if (!state.window ||
        SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(state.window), &dpi, nullptr, nullptr) != 0)
        return 96;
    return std::max(dpi, 96.0f);
}

void Screen::Resize(int pixelWidth, int pixelHeight) {
    SDL_SetWindowSize(State().window, pixelWidth, pixelHeight);
    FollowSize();
}

bool Screen::GetFullScreen() {
    return IsOpen() && (SDL_GetWindowFlags(State().window) & SDL_WINDOW_FULLSCREEN) != 0;
}

void Screen::SetFullScreen(bool fullScreen) {
    // The desktop kind keeps the display's resolution instead of switching its mode.
    SDL_SetWindowFullscreen(State().window, fullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    FollowSize();
}

void Screen::HandleEvent(const SDL_Event& event) {
    if (event.type == SDL_WINDOWEVENT && event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) FollowSize();
    // When no new context could be made, the next change of the window is another chance.
    const bool isRetry = event.type == SDL_WINDOWEVENT && State().window && !State().context;
    if (event.type == SDL_RENDER_DEVICE_RESET || isRetry) RenewContext();
}

void Screen::Present() {
    Window& state = State();
    if (!state.context) return;
    if (!state.captures.empty()) {
        // Moved out first, so a callback that calls Capture again adds to the next frame's list
        // and not to the one being walked. The reading must come before the swap, after which the
        // back buffer is undefined.
        const auto captures = std::move(state.captures);
        state.captures.clear();
        const Bitmap picture = Read();
        for (const auto& take : captures)
            Guard("Screenshot: ", [&] { take(picture); });
    }
    SDL_GL_SwapWindow(state.window);
}

Bitmap Screen::Read() {
    Window& state = State();
    Bitmap picture(state.width, state.height);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glPixelStorei(GL_PACK_ALIGNMENT, 4);
    glReadPixels(0, 0, state.width, state.height, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
    FlipRows(picture);
    // Blending leaves arbitrary alpha in the window, while a screenshot should be opaque. Alpha is
    // the fourth byte of each pixel, hence the start at 3.
    for (size_t i = 3; i < picture.pixels.size(); i += 4)
        picture.pixels[i] = 255;
    return picture;
}

void Screen::Capture(std::function<void(const Bitmap&)> take) {
    State().captures.push_back(std::move(take));
}

void Screen::RenewContext() {
    Window& state = State();
    if (state.context) SDL_GL_DeleteContext(state.context);
    // On failure this throws with the context already set to null: Present then does nothing,
    // HandleEvent tries again at the next window event, and OnContextRenewed is not called.
    CreateContext();
    OnContextRenewed();
}
