#pragma once

#include <string>

// The system's clipboard, reached directly and not through the host application.
class ClipboardManager {
public:
    static void ToClipboard(const std::string& text);
    // Empty if the clipboard holds no text.
    static std::string GetClipboard();
};
