#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// The older set of MD5 helpers. It shares the forms of MD5Utils and adds those of files and of the padded,
// upper-case digest.
class MD5Tool {
public:
    static std::string GetMD5(std::string_view data);
    static std::string GetObjectMD5(const std::optional<std::string>& text);
    // Empty for a file that does not exist.
    static std::string GetFileMD5(const std::string& filePath);
    // 32 upper-case digits.
    static std::string GetMD5FromString(std::string_view value);

    static int32_t GetHashMD5(std::string_view data);
    static int32_t GetStringToHash(std::string_view content);
    static int32_t ToHash(std::string_view content);
};
