/*
 * Converts bytes to Base64 and hexadecimal text and back. Base64 goes through OpenSSL's block
 * functions, with buffers sized beforehand and cut to the true length afterwards; hexadecimal is
 * done digit by digit.
 */
#include "base/Encoding.h"

#include <openssl/evp.h>

#include "base/Error.h"

std::string Encoding::ToBase64(std::string_view bytes) {
    // Four characters for every three bytes begun, and one more for the zero that EVP_EncodeBlock
    // writes at the end. Five bytes need 9, and the resize below leaves 8.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    int length = EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()),
                                 reinterpret_cast<const unsigned char*>(bytes.data()), int(bytes.size()));
    text.resize(size_t(length));
    return text;
}

std::string Encoding::FromBase64(std::string_view text) {
    std::string packed;
    packed.reserve(text.size());
    // White space has to go first, since the length check and the padding count look at the packed
    // text.
    for (char c : text) {
        if (c != ' ' && c != '\t' && c != '\r' && c != '\n') packed += c;
    }
    size_t padding = 0;
    while (padding < packed.size() && packed[packed.size() - 1 - padding] == '=')
        padding++;
    if (packed.size() % 4 != 0 || padding > 2) throw Error("The text is not Base64: wrong length");
    std::string bytes(packed.size() / 4 * 3, '\0');
    int length = EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()),
                                 reinterpret_cast<const unsigned char*>(packed.data()), int(packed.size()));
    if (length < 0) throw Error("The text is not Base64: wrong character");
    // EVP_DecodeBlock counts padding as decoded zero bytes. "TWE=" gives a length of 3, less one
    // for the padding, which leaves "Ma".
    bytes.resize(size_t(length) - padding);
    return bytes;
}

std::string Encoding::ToUpperHex(std::string_view bytes) {
    static const char digits[] = "0123456789ABCDEF";
    std::string text;
    text.reserve(bytes.size() * 2);
    // Unsigned, so that a byte from 0x80 up can't shift to a negative index.
    for (unsigned char byte : bytes) {
        text += digits[byte >> 4];
        text += digits[byte & 15];
    }
    return text;
}

static int HexDigit(char c) {
    if (c >= '0' && c <= '9') return c - '0';
    if (c >= 'a' && c <= 'f') return c - 'a' + 10;
    if (c >= 'A' && c <= 'F') return c - 'A' + 10;
    throw Error("The text holds a character that is no hexadecimal digit");
}

std::string Encoding::FromHex(std::string_view text) {
    std::string bytes;
    bytes.reserve(text.size() / 2);
    // "4A6" gives one byte, 4 * 16 + 10 = 74; the 6 is not even checked.
    for (size_t i = 0; i + 1 < text.size(); i += 2)
        bytes += char(HexDigit(text[i]) * 16 + HexDigit(text[i + 1]));
    return bytes;
}
