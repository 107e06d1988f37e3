#pragma once

#include <functional>
#include <string>

#include "base/Vectors.h"
#include "engine/render/Texture.h"

enum class GuiWidget { Label, Button, Toggle, TextField, Box };

// The immediate-mode GUI of the developer windows, and the texture that a screen fade puts over everything.
// It is used inside the GUI pass of a frame only. Places are in real pixels from the upper left corner.
// Whatever opens closes by itself when a draw function throws.
class Gui {
public:
    // Takes its place in the frame. Without widgets it costs nothing.
    static void Install();

    static float GetWidth();
    static float GetHeight();

    // --- Looks, until they are changed

    // The density of the screen x 0.13, and always large enough to read.
    static int GetDefaultFontSize();
    static void SetFontSize(int size);
    static void SetFontSize(GuiWidget widget, int size);
    static void SetScrollBarSize(float size);
    // Of all texts; white is the normal one.
    static void SetColor(const Color& color);

    // --- Windows

    // Always at that place, whatever the user does. The same id is the same window in each pass.
    static void Window(int id, const Rect& place, const std::string& title,
                       const std::function<void()>& draw);
    // Without taking anything away from the window that the user is at. It may be called in each pass.
    static void BringToFront(int id);

    // --- Widgets that follow each other: in a column, or in a row while one stands open. They take the whole
    // width, and what fills the height shares what the others leave.

    class Row {
    public:
        Row();
        ~Row();
        Row(const Row&) = delete;
        Row& operator=(const Row&) = delete;
    };
    // Beside others in a row.
    class Column {
    public:
        Column();
        ~Column();
        Column(const Column&) = delete;
        Column& operator=(const Column&) = delete;
    };
    // Its position belongs to the caller and follows the user.
    class ScrollView {
    public:
        explicit ScrollView(Vector2& position);
        ~ScrollView();
        ScrollView(const ScrollView&) = delete;
        ScrollView& operator=(const ScrollView&) = delete;

    private:
        Vector2& position;
        bool wasMoved = false;
    };

    static void Label(const std::string& text, bool fillsHeight = false);
    // Whether it was pressed.
    static bool Button(const std::string& text, bool fillsHeight = false);
    static bool Button(const std::string& text, float height);
    // The new value.
    static bool Toggle(bool value, const std::string& text);
    // The text as the user has left it.
    static std::string TextField(const std::string& text, float height = 0);
    // Many lines, to read.
    static void TextArea(const std::string& text);
    // A text with markup on a dark ground.
    static void Box(const std::string& text, int fontSize = 0);

    // --- The same at fixed places

    static void Label(const Rect& place, const std::string& text);
    static bool Button(const Rect& place, const std::string& text);

    // Below all widgets and above everything else, in every build.
    static void DrawTexture(const Rect& place, const Ptr<Texture>& texture, const Color& color);

    // Whether the pointer is on a window or widget, and whether somebody types into a field.
    static bool WantsPointer();
    static bool WantsKeys();
};
