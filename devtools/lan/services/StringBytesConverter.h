#pragma once

#include "base/Utf8.h"
#include "devtools/lan/wire/EndianBitConverter.h"

namespace SimpleNetManager::Utils {

// A text as its UTF-16 code units, the low byte first, and back. Nothing in the game calls it.
struct StringBytesConverter {
    static std::string GetBytes(std::string_view text) {
        std::string bytes;
        for (char16_t unit : ToUtf16(text))
            bytes += Converter().GetBytes(unit);
        return bytes;
    }
    // Throws for an odd number of bytes.
    static std::string GetString(std::string_view bytes) {
        std::u16string units;
        for (size_t at = 0; at < bytes.size(); at += 2)
            units += Converter().ToChar(bytes, at);
        return FromUtf16(units);
    }

private:
    static SimpleNetCore::EndianBitConverter Converter() {
        return SimpleNetCore::EndianBitConverter(SimpleNetCore::ByteOrder::LittleEndian);
    }
};

}  // namespace SimpleNetManager::Utils
