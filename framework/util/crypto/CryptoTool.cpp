/*
 * Derives an AES-256 key and a start vector from password and salt once, then encrypts and
 * decrypts in CBC mode through CipherStream. Objects made with the same password and salt can read
 * each other's output.
 */
#include "framework/util/crypto/CryptoTool.h"

#include <openssl/evp.h>

#include "base/Error.h"
#include "framework/util/crypto/CipherStream.h"

CryptoTool::CryptoTool(const std::string& pw, const std::string& salt) {
    if (salt.size() != 20) throw Error("Invalid salt length. Must be 20");
    // The 48 bytes are 32 of key followed by 16 of vector. Another split or round count would make
    // existing data unreadable.
    unsigned char derived[48];
    if (!PKCS5_PBKDF2_HMAC_SHA1(pw.data(), int(pw.size()),
                                reinterpret_cast<const unsigned char*>(salt.data()), int(salt.size()), 1000,
                                sizeof derived, derived))
        throw Error("The key cannot be derived from the password");
    auto* bytes = reinterpret_cast<const char*>(derived);
    key.assign(bytes, 32);
    vector.assign(bytes + 32, 16);
}

std::string CryptoTool::Encrypt(std::string_view input) {
    std::lock_guard lock(cryptLock);
    return CipherStream::Encrypt(EVP_aes_256_cbc(), key, vector, input);
}

std::string CryptoTool::Decrypt(std::string_view input) {
    std::lock_guard lock(cryptLock);
    return CipherStream::Decrypt(EVP_aes_256_cbc(), key, vector, input);
}
