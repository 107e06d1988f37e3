#pragma once

#include <mutex>
#include <string>
#include <string_view>

// An AES codec bound to one password and one salt of 20 characters. It may be used from several threads.
class CryptoTool {
public:
    CryptoTool(const std::string& pw, const std::string& salt);

    std::string Encrypt(std::string_view input);
    std::string Decrypt(std::string_view input);

private:
    std::mutex cryptLock;
    std::string key;
    std::string vector;
};
