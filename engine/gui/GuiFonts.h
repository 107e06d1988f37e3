#pragma once

#include <string>

struct ImFont;

// The fonts with which Dear ImGui shows what is typed into fields. They hold the characters that have come
// up, and are made again when there are new ones.
class GuiFonts {
public:
    // The font of that size, or another until the next frame.
    static ImFont* Find(int size);
    // The characters of the text will be there in the next frame.
    static void Learn(const std::string& text);
    // Between two frames.
    static void Update();
};
