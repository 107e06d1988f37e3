/*
 * Gathers SDL events between frames and gives Dear ImGui the resulting state once per frame.
 * HandleEvent records buttons, keys and wheel in the variables of this file and returns whether
 * the GUI claims the event; Apply passes the record on and clears what counts once. The pointer's
 * position and typed characters go to ImGuiIO at once. HandleEvent and EndTyping do nothing
 * without an ImGui context, while Apply needs one.
 */
#include "engine/gui/GuiInput.h"

#include <SDL.h>
#include <imgui.h>

#include <utility>

#include "engine/gui/Gui.h"
#include "engine/gui/GuiVersions.h"
#include "engine/render/Screen.h"

namespace {

// A press shorter than a frame counts.
struct Pressable {
    bool isDown = false;
    // Stays set after a release until a frame has taken it, so down and up between two frames
    // still show as one frame of being down.
    bool wentDown = false;

    void Press() { isDown = wentDown = true; }
    void Release() { isDown = false; }
    // The exchange stands first so that it runs even while the button is held. Behind isDown it
    // would be skipped, and the old flag would add a frame after the release.
    bool TakeState() { return std::exchange(wentDown, false) || isDown; }
};

struct GuiKey {
    ImGuiKey key;
    SDL_Scancode code;
    Pressable button = {};
};

// Those that a text field knows.
GuiKey keys[] = {{ImGuiKey_Tab, SDL_SCANCODE_TAB},
                 {ImGuiKey_LeftArrow, SDL_SCANCODE_LEFT},
                 {ImGuiKey_RightArrow, SDL_SCANCODE_RIGHT},
                 {ImGuiKey_Home, SDL_SCANCODE_HOME},
                 {ImGuiKey_End, SDL_SCANCODE_END},
                 {ImGuiKey_Delete, SDL_SCANCODE_DELETE},
                 {ImGuiKey_Backspace, SDL_SCANCODE_BACKSPACE},
                 {ImGuiKey_Enter, SDL_SCANCODE_RETURN},
                 {ImGuiKey_Escape, SDL_SCANCODE_ESCAPE},
                 {ImGuiKey_A, SDL_SCANCODE_A},
                 {ImGuiKey_C, SDL_SCANCODE_C},
                 {ImGuiKey_V, SDL_SCANCODE_V},
                 {ImGuiKey_X, SDL_SCANCODE_X}};
int modifiers = 0;

Pressable mouse;
// Decided at the left press and kept until the next one, so a drag that began on a window stays
// with it when the pointer leaves.
bool isMouseOurs = false;
float wheel = 0;

// The window counts in its own points, the GUI in real pixels.
void MoveTo(int x, int y) {
    // Starting at 1 avoids a division by zero if SDL leaves the sizes unset. With a window 800
    // points wide and a GUI of 1600 pixels, x = 100 becomes 200.
    int width = 1, height = 1;
    SDL_GetWindowSize(Screen::GetWindow(), &width, &height);
    ImGui::GetIO().MousePos = {float(x) * Gui::GetWidth() / float(width),
                               float(y) * Gui::GetHeight() / float(height)};
}

bool Press(const SDL_MouseButtonEvent& button) {
    MoveTo(button.x, button.y);
    // Other buttons are kept from the game over a window, but Dear ImGui is not told of them.
    if (button.button != SDL_BUTTON_LEFT) return Gui::WantsPointer();
    mouse.Press();
    isMouseOurs = Gui::WantsPointer();
    return isMouseOurs;
}

bool PressKey(const SDL_KeyboardEvent& event) {
    const bool isDown = event.type == SDL_KEYDOWN;
    modifiers = event.keysym.mod;
    for (GuiKey& key : keys)
        if (key.code == event.keysym.scancode) isDown ? key.button.Press() : key.button.Release();
    // The state is recorded either way, but a release is never claimed: a key that went down in
    // the game before a field took the keyboard also comes up there.
    return isDown && Gui::WantsKeys();
}

// Calls SDL only when the wish for text changes, so it can run in each frame.
void FollowTyping() {
    static bool isTyping = false;
    const bool wantsText = ImGui::GetIO().WantTextInput;
    if (std::exchange(isTyping, wantsText) == wantsText) return;
    wantsText ? SDL_StartTextInput() : SDL_StopTextInput();
}

}  // namespace

bool GuiInput::HandleEvent(const SDL_Event& event) {
    if (!ImGui::GetCurrentContext()) return false;
    switch (event.type) {
        case SDL_MOUSEMOTION:
            MoveTo(event.motion.x, event.motion.y);
            // Plain hovering is left to the game too; only a drag that belongs to a window is
            // claimed.
            return mouse.isDown && isMouseOurs;
        case SDL_MOUSEBUTTONDOWN:
            return Press(event.button);
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT) mouse.Release();
            return isMouseOurs;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
            return isMouseOurs;  // SDL has shown the finger as a mouse just before
        case SDL_MOUSEWHEEL:
            if (!Gui::WantsPointer()) return false;
            // Several turns may arrive before the next frame, so they add up until Apply takes the
            // sum.
            wheel += float(event.wheel.y);
            return true;
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            return PressKey(event.key);
        case SDL_TEXTINPUT:
            if (!Gui::WantsKeys()) return false;
            ImGui::GetIO().AddInputCharactersUTF8(event.text.text);
            return true;
        default:
            return false;
    }
}

void GuiInput::Apply() {
    ImGuiIO& io = ImGui::GetIO();
    io.MouseDown[0] = mouse.TakeState();
    io.MouseWheel = wheel;
    wheel = 0;
    for (GuiKey& key : keys)
        GuiVersions::SetKey(key.key, key.button.TakeState());
    GuiVersions::SetModifiers((modifiers & KMOD_SHIFT) != 0, (modifiers & KMOD_CTRL) != 0,
                              (modifiers & KMOD_ALT) != 0);
    FollowTyping();
}

void GuiInput::EndTyping() {
    if (!ImGui::GetCurrentContext()) return;
    // Only the short presses are dropped. isDown stays, so a button that is still held goes on
    // counting as down.
    mouse.wentDown = false;
    for (GuiKey& key : keys)
        key.button.wentDown = false;
    // No ImGui frame ran that could reset this, so it is done by hand before FollowTyping reads it
    // and stops SDL's text input.
    ImGui::GetIO().WantTextInput = false;
    FollowTyping();
}
