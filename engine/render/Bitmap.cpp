#include "engine/render/Bitmap.h"

#include <jpeglib.h>
#include <png.h>

#include <cstdio>
#include <cstdlib>

#include "base/Error.h"
#include "base/WholeFile.h"
#include "engine/render/PackedPicture.h"

namespace {

// Beyond this a picture is damaged or hostile: no screen of ours shows so much.
constexpr unsigned c_maxSide = 16384;

void CheckSize(unsigned width, unsigned height, const std::string& name) {
    if (width == 0 || height == 0 || width > c_maxSide || height > c_maxSide)
        throw Error("Picture " + name + " has an impossible size");
}

Bitmap DecodePng(std::string_view encoded, const std::string& name) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&image, encoded.data(), encoded.size()))
        throw Error("Picture " + name + " can't be read: " + image.message);
    Bitmap bitmap;
    try {
        CheckSize(image.width, image.height, name);
        bitmap = Bitmap(int(image.width), int(image.height));
    } catch (...) {
        png_image_free(&image);
        throw;
    }
    image.format = PNG_FORMAT_RGBA;
    if (!png_image_finish_read(&image, nullptr, bitmap.pixels.data(), 0, nullptr))
        throw Error("Picture " + name + " is damaged: " + image.message);
    return bitmap;
}

[[noreturn]] void ThrowJpegError(j_common_ptr info) {
    char text[JMSG_LENGTH_MAX];
    info->err->format_message(info, text);
    throw Error(text);
}

jpeg_error_mgr* JpegErrors() {
    thread_local jpeg_error_mgr errors;  // the packer works on several pictures at once
    jpeg_std_error(&errors);
    errors.error_exit = ThrowJpegError;
    errors.output_message = [](j_common_ptr) {};
    return &errors;
}

void ReadJpeg(jpeg_decompress_struct& reader, std::string_view encoded, const std::string& name,
              Bitmap& bitmap, bool onlySize) {
    jpeg_mem_src(&reader, reinterpret_cast<const unsigned char*>(encoded.data()), encoded.size());
    jpeg_read_header(&reader, TRUE);
    CheckSize(reader.image_width, reader.image_height, name);
    if (onlySize) {
        bitmap.width = int(reader.image_width);
        bitmap.height = int(reader.image_height);
        return;
    }
    reader.out_color_space = JCS_EXT_RGBA;
    jpeg_start_decompress(&reader);
    bitmap = Bitmap(int(reader.output_width), int(reader.output_height));
    while (reader.output_scanline < reader.output_height) {
        JSAMPROW row = bitmap.At(0, int(reader.output_scanline));
        jpeg_read_scanlines(&reader, &row, 1);
    }
    jpeg_finish_decompress(&reader);
}

Bitmap DecodeJpeg(std::string_view encoded, const std::string& name, bool onlySize = false) {
    Bitmap bitmap;
    jpeg_decompress_struct reader{};
    reader.err = JpegErrors();
    jpeg_create_decompress(&reader);
    try {
        ReadJpeg(reader, encoded, name, bitmap, onlySize);
    } catch (const Error& error) {
        jpeg_destroy_decompress(&reader);
        throw Error("Picture " + name + " is damaged: " + error.what());
    }
    jpeg_destroy_decompress(&reader);
    return bitmap;
}

bool IsJpeg(std::string_view encoded) {
    return encoded.substr(0, 2) == "\xff\xd8";
}

bool EndsWith(const std::string& text, std::string_view end) {
    return text.size() >= end.size() && text.compare(text.size() - end.size(), end.size(), end) == 0;
}

}  // namespace

Bitmap::Bitmap(int width, int height) : width(width), height(height), pixels(size_t(width) * height * 4) {}

Bitmap::Bitmap(int width, int height, uint8_t red, uint8_t green, uint8_t blue, uint8_t alpha)
    : Bitmap(width, height) {
    for (size_t i = 0; i < pixels.size(); i += 4) {
        pixels[i] = red;
        pixels[i + 1] = green;
        pixels[i + 2] = blue;
        pixels[i + 3] = alpha;
    }
}

Bitmap Bitmap::Decode(std::string_view encoded, const std::string& name) {
    if (PackedPicture::Is(encoded)) return PackedPicture::Decode(encoded, name);
    return IsJpeg(encoded) ? DecodeJpeg(encoded, name) : DecodePng(encoded, name);
}

Bitmap Bitmap::DecodeSize(std::string_view encoded, const std::string& name) {
    if (PackedPicture::Is(encoded)) {
        const Bitmap size = PackedPicture::DecodeSize(encoded);
        CheckSize(unsigned(size.width), unsigned(size.height), name);
        return size;
    }
    if (IsJpeg(encoded)) return DecodeJpeg(encoded, name, true);
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&image, encoded.data(), encoded.size()))
        throw Error("Picture " + name + " can't be read: " + image.message);
    png_image_free(&image);
    CheckSize(image.width, image.height, name);
    Bitmap size;
    size.width = int(image.width);
    size.height = int(image.height);
    return size;
}

Bitmap Bitmap::ReadFile(const std::string& path) {
    const std::optional<std::string> encoded = ReadWholeFile(path);
    if (!encoded) throw Error("Picture " + path + " is missing");
    return Decode(*encoded, path);
}

std::string Bitmap::EncodePng() const {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = unsigned(width);
    image.height = unsigned(height);
    image.format = PNG_FORMAT_RGBA;
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
    std::string encoded(size, '\0');
    if (!png_image_write_to_memory(&image, encoded.data(), &size, 0, pixels.data(), 0, nullptr))
        throw Error(std::string("A picture can't be written: ") + image.message);
    encoded.resize(size);
    return encoded;
}

std::string Bitmap::EncodeJpeg(int quality) const {
    jpeg_compress_struct writer{};
    writer.err = JpegErrors();
    jpeg_create_compress(&writer);
    unsigned char* data = nullptr;
    unsigned long size = 0;
    jpeg_mem_dest(&writer, &data, &size);
    writer.image_width = unsigned(width);
    writer.image_height = unsigned(height);
    writer.input_components = 4;
    writer.in_color_space = JCS_EXT_RGBA;
    jpeg_set_defaults(&writer);
    jpeg_set_quality(&writer, quality, TRUE);
    jpeg_start_compress(&writer, TRUE);
    while (writer.next_scanline < writer.image_height) {
        JSAMPROW row = const_cast<uint8_t*>(At(0, int(writer.next_scanline)));
        jpeg_write_scanlines(&writer, &row, 1);
    }
    jpeg_finish_compress(&writer);
    jpeg_destroy_compress(&writer);
    std::string encoded(reinterpret_cast<char*>(data), size);
    std::free(data);
    return encoded;
}

void Bitmap::WriteFile(const std::string& path) const {
    const bool isJpeg = EndsWith(path, ".jpg") || EndsWith(path, ".jpeg");
    WriteWholeFile(path, isJpeg ? EncodeJpeg() : EncodePng());
}
