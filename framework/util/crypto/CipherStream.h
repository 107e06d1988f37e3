#pragma once

#include <openssl/evp.h>

#include <string>
#include <string_view>

// One pass of a block cipher with PKCS #7 padding over a whole input. Throws Error when the key does not fit
// the cipher or the padding is wrong, which is how a wrong key shows.
class CipherStream {
public:
    static std::string Encrypt(const EVP_CIPHER* cipher, std::string_view key, std::string_view vector,
                               std::string_view input);
    static std::string Decrypt(const EVP_CIPHER* cipher, std::string_view key, std::string_view vector,
                               std::string_view input);
};
