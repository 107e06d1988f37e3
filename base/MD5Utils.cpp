/*
 * Computes MD5 digests through OpenSSL and turns them into text or a number. Every form starts
 * from the raw bytes of Digest; the Object variants first pass their text through Object2Bytes, so
 * their results need not equal those for the plain text.
 */
#include "base/MD5Utils.h"

#include <openssl/evp.h>

#include "base/ByteTool.h"
#include "base/Encoding.h"
#include "base/Error.h"
#include "base/Logger.h"

std::string MD5Utils::Digest(std::string_view data) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned int length = 0;
    if (!EVP_Digest(data.data(), data.size(), digest, &length, EVP_md5(), nullptr))
        throw Error("MD5 is not available");
    return std::string(reinterpret_cast<char*>(digest), length);
}

std::string MD5Utils::GetMD5(std::string_view data) {
    static const char digits[] = "0123456789abcdef";
    std::string text;
    for (unsigned char byte : Digest(data)) {
        // Byte 0x0a becomes "a" and 0xa3 becomes "a3", so the text may be shorter than 32
        // characters.
        if (byte > 15) text += digits[byte >> 4];
        text += digits[byte & 15];
    }
    return text;
}

std::string MD5Utils::GetObjectMD5(const std::optional<std::string>& text) {
    if (!text) {
        Logger::Error("obj is Null !");
        return "";
    }
    return GetMD5(Object2Bytes(*text));
}

std::string MD5Utils::GetMD5Base64(std::string_view data) {
    return Encoding::ToBase64(Digest(data));
}

int32_t MD5Utils::GetHashMD5(std::string_view data) {
    std::string digest = Digest(data);
    // Goes through uint8_t, because a plain char from 0x80 up may be negative and would spoil the
    // sum.
    auto at = [&](int i) { return uint32_t(uint8_t(digest[size_t(i)])); };
    uint32_t sum = 0;
    // Adds up three little-endian words that start at bytes 0, 1 and 2, the first one doubled.
    // Carries run into the next byte and the sum wraps at 32 bits, which is why it is unsigned.
    // Six digest bytes of 1 give 0x04040404.
    for (int i = 0; i < 4; i++)
        sum += (2 * at(i) + at(i + 1) + at(i + 2)) << (8 * i);
    return int32_t(sum);
}

int32_t MD5Utils::GetStringToHash(std::string_view content) {
    return GetHashMD5(content);
}

int32_t MD5Utils::GetObjectMD5Hash(std::string_view text) {
    return GetHashMD5(Object2Bytes(text));
}

std::string MD5Utils::Object2Bytes(std::string_view text) {
    return ByteTool::Object2Bytes(text);
}
