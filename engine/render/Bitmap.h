#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// A picture in main memory: rows from the top, four bytes a pixel (red, green, blue, alpha), colour not yet
// multiplied by alpha. It reads and writes PNG and JPEG, and reads the packed pictures of the built content;
// damaged data raises an Error that names the file.
class Bitmap {
public:
    int width = 0;
    int height = 0;
    std::vector<uint8_t> pixels;

    Bitmap() = default;
    Bitmap(int width, int height);
    Bitmap(int width, int height, uint8_t red, uint8_t green, uint8_t blue, uint8_t alpha = 255);

    bool IsEmpty() const { return pixels.empty(); }
    uint8_t* At(int x, int y) { return &pixels[(size_t(y) * width + x) * 4]; }
    const uint8_t* At(int x, int y) const { return &pixels[(size_t(y) * width + x) * 4]; }

    // `name` stands in the error of damaged data.
    static Bitmap Decode(std::string_view encoded, const std::string& name);
    static Bitmap ReadFile(const std::string& path);
    // Only width and height, without the pixels.
    static Bitmap DecodeSize(std::string_view encoded, const std::string& name);

    std::string EncodePng() const;
    std::string EncodeJpeg(int quality = 90) const;
    // PNG or JPEG, by the ending of the path.
    void WriteFile(const std::string& path) const;
};
