/*
 * Packs texts of 5120 bytes or more behind a header that names the method, and unpacks texts that
 * begin with such a header; subclasses supply the byte compression.
 */
#include "network/codec/MsgCompressBase.h"

#include <cctype>

#include "base/Encoding.h"
#include "framework/util/files/ZipUtils.h"

std::string MsgCompressBase::CompressString(const std::string& text) const {
    if (text.size() < compressLimit) return text;
    const std::string type = GetCompressType();
    const std::string length = std::to_string(type.size());
    // "gzip" gives the header "04gzip"; the zero is needed because the reader takes exactly two
    // digits.
    return (length.size() < 2 ? "0" : "") + length + type + Encoding::ToBase64(CompressBytes(text));
}

std::string MsgCompressBase::DecompressString(const std::string& text) const {
    auto isDigit = [&](size_t at) {
        return at < text.size() && std::isdigit(static_cast<unsigned char>(text[at]));
    };
    if (!isDigit(0) || !isDigit(1)) return text;
    // "04" gives 2 + 4 = 6, the first Base64 character after "04gzip"; the name is skipped, not
    // compared.
    const size_t start = 2 + size_t((text[0] - '0') * 10 + (text[1] - '0'));
    if (start > text.size()) return text;
    return DecompressBytes(Encoding::FromBase64(std::string_view(text).substr(start)));
}

std::string MsgCompressGzip::CompressBytes(const std::string& bytes) const {
    return ZipUtils::CompressBytes(bytes);
}

std::string MsgCompressGzip::DecompressBytes(const std::string& bytes) const {
    return ZipUtils::DecompressBytes(bytes);
}
