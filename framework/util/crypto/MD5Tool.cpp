/*
 * Gives MD5 digests of texts and files in several forms, with the hashing left to MD5Utils.
 */
#include "framework/util/crypto/MD5Tool.h"

#include "base/Encoding.h"
#include "base/Logger.h"
#include "base/MD5Utils.h"
#include "base/WholeFile.h"

std::string MD5Tool::GetMD5(std::string_view data) {
    return MD5Utils::GetMD5(data);
}

std::string MD5Tool::GetObjectMD5(const std::optional<std::string>& text) {
    return MD5Utils::GetObjectMD5(text);
}

std::string MD5Tool::GetFileMD5(const std::string& filePath) {
    std::optional<std::string> content = ReadWholeFile(filePath);
    if (!content) {
        Logger::Log("path dont exists ! : " + filePath);
        return "";
    }
    // The same form as GetMD5, so a file's digest can be compared with that of a text.
    return MD5Utils::GetMD5(*content);
}

std::string MD5Tool::GetMD5FromString(std::string_view value) {
    // Digest gives 16 raw bytes, and two digits for each make 32.
    return Encoding::ToUpperHex(MD5Utils::Digest(value));
}

int32_t MD5Tool::GetHashMD5(std::string_view data) {
    return MD5Utils::GetHashMD5(data);
}

// GetHashMD5, GetStringToHash and ToHash give the same number for the same content.
int32_t MD5Tool::GetStringToHash(std::string_view content) {
    return MD5Utils::GetHashMD5(content);
}

int32_t MD5Tool::ToHash(std::string_view content) {
    return MD5Utils::GetHashMD5(content);
}
