/*
 * Draws widgets from a component's GuiFrame hook, sends made-up SDL events to GuiInput and looks
 * at the effect in pixels, press counts or edited text. Widgets exist just while the draw function
 * calls them, so an event shows its result in the frames drawn after it. HandleEvent's return
 * value tells whether the interface keeps an event from the game. Most tests draw two frames
 * before the first tap, so the windows and their layout are known when it arrives.
 */
#include "engine/gui/Gui.h"

#include <SDL.h>

#include "engine/gui/GuiInput.h"
#include "tests/engine/render/DrawFixture.h"

namespace {

// Each test must set draw before its first frame, as calling an empty std::function throws.
struct Panel : Component {
    std::function<void()> draw;
    void GuiFrame() override { draw(); }
};

// SDL_Event is a union, and the button fields are filled whatever the type is. The place therefore
// has a meaning for mouse buttons alone.
bool Send(Uint32 type, int x, int y) {
    SDL_Event event{};
    event.type = type;
    event.button.button = SDL_BUTTON_LEFT;
    event.button.x = x;
    event.button.y = y;
    return GuiInput::HandleEvent(event);
}

}  // namespace

class GuiTest : public DrawFixture {
protected:
    GuiTest() {
        Gui::Install();
        panel = GameObject::Create("Panel")->AddComponent<Panel>();
    }
    // A frame after each event lets the widgets see the press and the release one after the other.
    void Tap(int x, int y) {
        Send(SDL_MOUSEBUTTONDOWN, x, y);
        Draw();
        Send(SDL_MOUSEBUTTONUP, x, y);
        Draw();
    }
    Ref<Panel> panel;
};

TEST_F(GuiTest, FadeCoversEverythingAndWindowsStandAboveIt) {
    AddImage(root, {-960, -540, 1920, 1080}, red);
    panel->draw = [] {
        // Drawn before the window, over the red image. Blue must be read where the fade lies
        // alone, and another colour where the window stands above it.
        Gui::DrawTexture({0, 0, Gui::GetWidth(), Gui::GetHeight()}, Texture::GetWhite(), blue);
        Gui::Window(1, {0, 0, 300, 200}, "Menu", [] { Gui::Button("按钮", true); });
    };
    Draw();
    const Bitmap picture = Draw();
    EXPECT_EQ(At(picture, 800, -400), 'b');
    EXPECT_EQ(At(picture, -700, 300), '?');
}

TEST_F(GuiTest, ButtonsArePressedAndKeepTheirTapsFromTheGame) {
    int pressed = 0;
    panel->draw = [&] {
        // Each button adds its own power of ten, so one number tells which was pressed and how
        // often: 10 is upper once, 110 upper and lower, 111 all three.
        pressed += Gui::Button(Rect{700, 10, 100, 50}, "CardTest");
        Gui::Window(1, {0, 0, 300, 300}, "Menu", [&] {
            pressed += 10 * Gui::Button("upper", true);
            pressed += 100 * Gui::Button("lower", true);
        });
    };
    Draw();
    Draw();
    Tap(150, 100);
    EXPECT_EQ(pressed, 10);
    Tap(150, 250);
    EXPECT_EQ(pressed, 110);
    Tap(750, 30);
    EXPECT_EQ(pressed, 111);

    // A finger comes as a mouse first, and then as itself.
    for (const auto& [place, isOurs] : {std::pair(150, true), std::pair(500, false)}) {
        EXPECT_EQ(Send(SDL_MOUSEBUTTONDOWN, place, 200), isOurs);
        EXPECT_EQ(Send(SDL_FINGERDOWN, 0, 0), isOurs);
        EXPECT_EQ(Send(SDL_MOUSEBUTTONUP, place, 200), isOurs);
        EXPECT_EQ(Send(SDL_FINGERUP, 0, 0), isOurs);
    }
}

TEST_F(GuiTest, APressOutlastsNewWidgetsAndAWindowThatIsKeptInFront) {
    int pressed = 0, lines = 0;
    panel->draw = [&] {
        Gui::Window(1, {0, 0, 300, 300}, "Console", [&] {
            for (int i = 0; i < lines; ++i)
                Gui::Label("line");
            // Stands before the other button and appears from the second line on, so the position
            // of "press" among the widgets shifts in the middle of a tap.
            if (lines > 1) Gui::Button(Rect{10, 250, 50, 20}, "next page");
            pressed += Gui::Button(Rect{10, 200, 100, 40}, "press");
        });
        Gui::Window(2, {200, 100, 300, 300}, "Tip", [] {});
        // Repeated each frame, so a press on the console can't leave the console in front.
        Gui::BringToFront(2);
        ++lines;
    };
    Draw();
    Draw();
    // The frame after the press then draws one label, and the frame after the release draws two
    // and the new button. The press must still find its widget.
    lines = 1;
    Tap(50, 220);
    EXPECT_EQ(pressed, 1);
    Tap(250, 220);
    EXPECT_EQ(pressed, 1) << "the tip covers it";
}

TEST_F(GuiTest, AFieldIsEditedWithKeys) {
    std::string text = "word";
    // The edited text comes back as the return value and is handed in again in the next frame,
    // which is how an edit lasts.
    panel->draw = [&] { text = Gui::TextField(text, 60); };
    Draw();
    Draw();
    // Gives the field the keys; the events below carry no place.
    Tap(100, 30);
    const auto press = [&](SDL_Scancode code, SDL_Keymod modifier = KMOD_NONE) {
        SDL_Event event{};
        event.key.keysym.scancode = code;
        // The modifier is held while the key goes down and is gone when it comes up, with a frame
        // drawn after each.
        for (const auto& [type, held] : {std::pair(SDL_KEYDOWN, modifier), {SDL_KEYUP, KMOD_NONE}}) {
            event.type = type;
            event.key.keysym.mod = held;
            GuiInput::HandleEvent(event);
            Draw();
        }
    };
    const auto type = [&](const char* letters) {
        SDL_Event event{};
        event.type = SDL_TEXTINPUT;
        // Copies into SDL's fixed array, cutting a longer text and ending it with a zero. The
        // field has to claim the event.
        SDL_strlcpy(event.text.text, letters, sizeof event.text.text);
        EXPECT_TRUE(GuiInput::HandleEvent(event));
        Draw();
        Draw();
    };
    press(SDL_SCANCODE_END);
    type("语s");
    EXPECT_EQ(text, "word语s");
    // Removes the s behind the caret's left side, then Home and Delete take the w from the front.
    // The character of several bytes must stay whole.
    press(SDL_SCANCODE_BACKSPACE);
    press(SDL_SCANCODE_HOME);
    press(SDL_SCANCODE_DELETE);
    EXPECT_EQ(text, "ord语");
    // Selects everything, so the next letter replaces the text instead of joining it.
    press(SDL_SCANCODE_A, KMOD_LCTRL);
    type("x");
    EXPECT_EQ(text, "x");
}

TEST_F(GuiTest, AFieldThatIsGoneTakesNoMoreKeysFromTheGame) {
    panel->draw = [] { Gui::TextField("text", 60); };
    Draw();
    Draw();
    Tap(100, 30);
    Draw();
    EXPECT_TRUE(Gui::WantsKeys());
    // The field had the keys and is no longer drawn. One frame without it has to be enough to give
    // them back.
    panel->draw = [] {};
    Draw();
    EXPECT_FALSE(Gui::WantsKeys());
}

TEST_F(GuiTest, FailingDrawFunctionLeavesTheRestWhole) {
    int pressed = 0;
    Vector2 scroll{0, 0};
    panel->draw = [&] {
        Gui::Window(2, {300, 0, 300, 300}, "After", [&] {
            try {
                // View and row close in their destructors, the row first, so both are closed
                // before the catch block draws into the window.
                const Gui::ScrollView view(scroll);
                const Gui::Row row;
                Gui::Label("left");
                throw Error("damaged log");
            } catch (const Error& error) {
                Gui::TextArea(error.what());
            }
        });
        Gui::Window(3, {0, 0, 300, 300}, "Before", [&] { pressed += Gui::Button("press", true); });
        // Thrown after both windows were announced; they must still work.
        throw Error("out of the hook");
    };
    Draw();
    Draw();
    Tap(150, 150);
    EXPECT_EQ(pressed, 1);
    // Two draws and two frames of the tap give one error each. The error caught inside the window
    // is not among them.
    EXPECT_EQ(errorTexts.size(), 4u);
}
