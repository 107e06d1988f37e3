#include "platform/sdk/ClipboardManager.h"

#include <SDL.h>

#include <memory>

#include "base/Logger.h"

namespace {

// The platform's half. SDL has it for desktops and phones alike.
struct ClipboardTool {
    static void copyTextToClipboard(const std::string& text) { SDL_SetClipboardText(text.c_str()); }
    static std::string getTextFromClipboard() {
        const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), &SDL_free);
        return text ? text.get() : "";
    }
};

}  // namespace

void ClipboardManager::ToClipboard(const std::string& text) {
    // The text may be a password or a code.
    Logger::Warning("===ToClipboard====" + std::to_string(text.size()) + " bytes");
    ClipboardTool::copyTextToClipboard(text);
}

std::string ClipboardManager::GetClipboard() {
    return ClipboardTool::getTextFromClipboard();
}
