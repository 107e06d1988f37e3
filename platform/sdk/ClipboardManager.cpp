#include "platform/sdk/ClipboardManager.h"

#include <SDL.h>

#include <memory>

#include "base/Logger.h"

void ClipboardManager::ToClipboard(const std::string& text) {
    // The text may be a password or a code.
    Logger::Warning("===ToClipboard====" + std::to_string(text.size()) + " bytes");
    SDL_SetClipboardText(text.c_str());
}

std::string ClipboardManager::GetClipboard() {
    const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), &SDL_free);
    return text ? text.get() : "";
}
