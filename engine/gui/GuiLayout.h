#pragma once

#include <vector>

#include "base/Vectors.h"

// Places widgets in rows and columns in one go, though their number is only known at the end: it takes that
// from the pass before.
class GuiLayout {
public:
    // Starts a window, or the screen itself.
    void Begin(int windowId, const Rect& area);
    void End();

    void BeginGroup(bool isRow);
    void EndGroup();
    // A view whose inside may be higher than it is; gives its place.
    Rect BeginScroll(float barSize);
    void EndScroll();

    // The place of the next widget, which would like to be that high.
    Rect Next(float height, bool fillsHeight);
    // The width that the next one will get.
    float GetNextWidth() const;
    float GetSpacing() const { return spacing; }

private:
    // What is known about a group from the last pass.
    struct Count {
        int widgets = 1;
        int filling = 0;
        float fixedHeight = 0;
    };
    struct Group {
        bool isRow;
        Rect area;
        float used = 0;
        float height = 0;
        Count before;
        Count now;
        size_t number;
    };
    struct Window {
        int id;
        std::vector<Count> groups;
    };

    void Open(bool isRow, const Rect& area);
    Group Close();

    static constexpr float spacing = 6;
    std::vector<Window> windows;
    std::vector<Group> groups;
    std::vector<std::pair<size_t, size_t>> current;  // window and its next group
};
