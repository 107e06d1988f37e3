/*
 * Packs and unpacks gzip in memory through zlib's streams. Packing reserves the worst-case size
 * and finishes in one call. Unpacking doesn't know its size beforehand, so it grows the result
 * chunk by chunk up to a limit. The two string methods put Base64 around the two byte methods.
 */
#include "framework/util/files/ZipUtils.h"

#include <zlib.h>

#include "base/Encoding.h"
#include "base/Error.h"

static const int c_gzipWindow = 15 + 16;  // the largest window, in the gzip format

// zlib keeps only the pointer, so the data must stay alive until the stream has ended.
static void SetInput(z_stream& stream, std::string_view data) {
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(data.data()));
    stream.avail_in = uInt(data.size());
}

std::string ZipUtils::CompressBytes(std::string_view data) {
    z_stream stream{};
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, c_gzipWindow, 8, Z_DEFAULT_STRATEGY) != Z_OK)
        throw Error("gzip: cannot start");
    SetInput(stream, data);
    // Asked after deflateInit2, so the bound includes the gzip header and trailer; one deflate
    // with Z_FINISH is then enough.
    std::string packed(deflateBound(&stream, uLong(data.size())), '\0');
    stream.next_out = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_out = uInt(packed.size());
    int result = deflate(&stream, Z_FINISH);
    packed.resize(stream.total_out);
    deflateEnd(&stream);
    if (result != Z_STREAM_END) throw Error("gzip: compression failed");
    return packed;
}

static std::string Inflate(z_stream& stream, size_t limit) {
    std::string data;
    char chunk[4096];
    for (;;) {
        stream.next_out = reinterpret_cast<Bytef*>(chunk);
        stream.avail_out = sizeof chunk;
        int result = inflate(&stream, Z_NO_FLUSH);
        // Once cut-off input is used up, inflate returns Z_BUF_ERROR without a message, which ends
        // the loop with the text below.
        if (result != Z_OK && result != Z_STREAM_END)
            throw Error(std::string("gzip: ") + (stream.msg ? stream.msg : "the data ends too early"));
        data.append(chunk, sizeof chunk - stream.avail_out);
        // Checked after the append, so data passes the limit by one chunk of 4096 bytes at the
        // most.
        if (data.size() > limit)
            throw Error("gzip: the data unpacks to more than " + std::to_string(limit >> 20) + " MB");
        if (result == Z_STREAM_END) return data;
    }
}

std::string ZipUtils::DecompressBytes(std::string_view data, size_t limit) {
    if (data.empty()) return "";
    z_stream stream{};
    if (inflateInit2(&stream, c_gzipWindow) != Z_OK) throw Error("gzip: cannot start");
    SetInput(stream, data);
    try {
        std::string unpacked = Inflate(stream, limit);
        inflateEnd(&stream);
        return unpacked;
    } catch (...) {
        // z_stream has no destructor, so its memory is released on this way out too.
        inflateEnd(&stream);
        throw;
    }
}

std::string ZipUtils::CompressString(std::string_view str) {
    return Encoding::ToBase64(CompressBytes(str));
}

std::string ZipUtils::DecompressString(std::string_view str) {
    return DecompressBytes(Encoding::FromBase64(str));
}
