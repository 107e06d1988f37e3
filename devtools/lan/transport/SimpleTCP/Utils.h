#pragma once

#include <string>
#include <string_view>

#include "devtools/lan/wire/EndianBitConverter.h"

namespace SimpleNetCore::SimpleTCP {

// The length in front of a frame: four bytes, the most significant first.
struct Utils {
    static std::string IntToBytesBigEndian(int value) { return BigEndian().GetBytes(value); }
    static void IntToBytesBigEndianNonAlloc(int value, char (&bytes)[4]) {
        BigEndian().CopyBytes(value, bytes);
    }
    static int BytesToIntBigEndian(std::string_view bytes) { return BigEndian().ToInt32(bytes); }

private:
    static EndianBitConverter BigEndian() { return EndianBitConverter(ByteOrder::BigEndian); }
};

}  // namespace SimpleNetCore::SimpleTCP
