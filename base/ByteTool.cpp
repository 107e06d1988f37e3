#include "base/ByteTool.h"

#include <cstdint>

static void AppendInt32(std::string& stream, uint32_t value) {
    for (int shift = 0; shift < 32; shift += 8)
        stream += char(value >> shift);
}

// Seven bits a byte, lowest first; the high bit tells that more follow.
static void AppendLength(std::string& stream, size_t length) {
    for (; length >= 0x80; length >>= 7)
        stream += char(length | 0x80);
    stream += char(length);
}

std::string ByteTool::Object2Bytes(std::string_view text) {
    std::string stream(1, '\0');  // header record
    AppendInt32(stream, 1);       // root id
    AppendInt32(stream, uint32_t(-1));
    AppendInt32(stream, 1);  // version 1.0
    AppendInt32(stream, 0);
    stream += '\x06';  // string record
    AppendInt32(stream, 1);
    AppendLength(stream, text.size());
    stream += text;
    stream += '\x0B';  // end record

    size_t capacity = 256;
    while (capacity < stream.size())
        capacity *= 2;
    stream.resize(capacity, '\0');
    return stream;
}
