#pragma once

#include <string>
#include <string_view>

// gzip over whole inputs, and over texts with the packed bytes as Base64.
class ZipUtils {
public:
    // What a peer sends may unpack to at most this: a few bytes of gzip can hold gigabytes of zeros.
    static constexpr size_t maximumUnpacked = 64u << 20;

    static std::string CompressBytes(std::string_view data);
    static std::string DecompressBytes(std::string_view data, size_t limit = maximumUnpacked);
    static std::string CompressString(std::string_view str);
    static std::string DecompressString(std::string_view str);
};
