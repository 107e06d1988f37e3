#include "engine/gui/GuiInput.h"

#include <SDL.h>
#include <imgui.h>

#include <array>
#include <utility>

#include "engine/gui/Gui.h"
#include "engine/render/Screen.h"

namespace {

struct Mouse {
    bool isDown = false;
    bool wentDown = false;
    bool isOurs = false;
};

Mouse mouse;
float wheel = 0;

// The window counts in its own points, the GUI in real pixels.
void MoveTo(int x, int y) {
    int width = 1, height = 1;
    SDL_GetWindowSize(Screen::GetWindow(), &width, &height);
    ImGui::GetIO().MousePos = {float(x) * Gui::GetWidth() / float(width),
                               float(y) * Gui::GetHeight() / float(height)};
}

bool Press(const SDL_MouseButtonEvent& button) {
    MoveTo(button.x, button.y);
    if (button.button != SDL_BUTTON_LEFT) return Gui::WantsPointer();
    mouse.isDown = mouse.wentDown = true;
    mouse.isOurs = Gui::WantsPointer();
    return mouse.isOurs;
}

bool PressKey(const SDL_KeyboardEvent& key) {
    ImGuiIO& io = ImGui::GetIO();
    io.KeysDown[key.keysym.scancode] = key.type == SDL_KEYDOWN;
    io.KeyShift = (SDL_GetModState() & KMOD_SHIFT) != 0;
    io.KeyCtrl = (SDL_GetModState() & KMOD_CTRL) != 0;
    io.KeyAlt = (SDL_GetModState() & KMOD_ALT) != 0;
    return key.type == SDL_KEYDOWN && Gui::WantsKeys();
}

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
            return mouse.isDown && mouse.isOurs;
        case SDL_MOUSEBUTTONDOWN:
            return Press(event.button);
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT) mouse.isDown = false;
            return mouse.isOurs;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
            return mouse.isOurs;  // SDL has shown the finger as a mouse just before
        case SDL_MOUSEWHEEL:
            if (!Gui::WantsPointer()) return false;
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
    io.MouseDown[0] = mouse.isDown || mouse.wentDown;
    mouse.wentDown = false;
    io.MouseWheel = wheel;
    wheel = 0;
    FollowTyping();
}

void GuiInput::EndTyping() {
    if (!ImGui::GetCurrentContext()) return;
    ImGui::GetIO().WantTextInput = false;
    FollowTyping();
}
