#include "engine/render/PackedPicture.h"

#include <zstd.h>

#include <cstring>

#include "base/Error.h"

// The mark, width and height in 16 bits each, then the compressed pixels: each channel as its difference from
// the pixel above, which packs much better.

namespace {

constexpr std::string_view c_mark = "PIC1";
constexpr size_t c_headSize = 8;
constexpr int c_effort = 9;  // more takes ten times as long and saves little

void AddRowAbove(uint8_t* row, const uint8_t* above, size_t length) {
    for (size_t i = 0; i < length; ++i)
        row[i] = uint8_t(row[i] + above[i]);
}

void SubtractRowAbove(uint8_t* row, const uint8_t* above, size_t length) {
    for (size_t i = 0; i < length; ++i)
        row[i] = uint8_t(row[i] - above[i]);
}

// The colours of what nobody sees.
void ClearHidden(Bitmap& picture) {
    for (size_t i = 0; i < picture.pixels.size(); i += 4)
        if (picture.pixels[i + 3] == 0) std::memset(&picture.pixels[i], 0, 4);
}

}  // namespace

bool PackedPicture::Is(std::string_view encoded) {
    return encoded.substr(0, c_mark.size()) == c_mark;
}

std::string PackedPicture::Encode(const Bitmap& picture) {
    Bitmap rows = picture;
    ClearHidden(rows);
    const size_t length = size_t(rows.width) * 4;
    for (int y = rows.height - 1; y > 0; --y)
        SubtractRowAbove(rows.At(0, y), rows.At(0, y - 1), length);
    const uint16_t size[2] = {uint16_t(rows.width), uint16_t(rows.height)};
    std::string encoded(c_headSize + ZSTD_compressBound(rows.pixels.size()), '\0');
    std::memcpy(encoded.data(), c_mark.data(), c_mark.size());
    std::memcpy(encoded.data() + c_mark.size(), size, sizeof size);
    const size_t packed = ZSTD_compress(encoded.data() + c_headSize, encoded.size() - c_headSize,
                                        rows.pixels.data(), rows.pixels.size(), c_effort);
    if (ZSTD_isError(packed))
        throw Error(std::string("A picture can't be packed: ") + ZSTD_getErrorName(packed));
    encoded.resize(c_headSize + packed);
    return encoded;
}

Bitmap PackedPicture::DecodeSize(std::string_view encoded) {
    uint16_t size[2] = {};
    if (encoded.size() > c_headSize) std::memcpy(size, encoded.data() + c_mark.size(), sizeof size);
    Bitmap bitmap;
    bitmap.width = size[0];
    bitmap.height = size[1];
    return bitmap;
}

Bitmap PackedPicture::Decode(std::string_view encoded, const std::string& name) {
    const Bitmap size = Bitmap::DecodeSize(encoded, name);  // which checks it
    Bitmap picture(size.width, size.height);
    const size_t unpacked = ZSTD_decompress(picture.pixels.data(), picture.pixels.size(),
                                            encoded.data() + c_headSize, encoded.size() - c_headSize);
    if (unpacked != picture.pixels.size()) throw Error("Picture " + name + " is damaged");
    for (int y = 1; y < picture.height; ++y)
        AddRowAbove(picture.At(0, y), picture.At(0, y - 1), size_t(picture.width) * 4);
    return picture;
}
