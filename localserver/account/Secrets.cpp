/*
 * Turns passwords and tokens into digests that can be kept, and checks a password against its
 * digest. Passwords get a fresh salt and many rounds, so the same password is sealed differently
 * each time and has to be checked with IsPasswordOf. Tokens get one plain SHA-256, which gives the
 * same result each time and can be searched for.
 */
#include "localserver/account/Secrets.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>

#include <array>
#include <string_view>

#include "base/Encoding.h"
#include "base/Error.h"
#include "framework/util/crypto/RandomBytes.h"

namespace {

constexpr int c_rounds = 60000;
constexpr int c_saltBytes = 16;

// PBKDF2 with HMAC-SHA256; the 32 bytes become 64 hexadecimal digits. The salt goes in as its
// text, not decoded to bytes, and sealing and checking must both do so.
std::string Stretch(const std::string& password, const std::string& salt, int rounds) {
    std::array<unsigned char, 32> key;
    if (PKCS5_PBKDF2_HMAC(password.data(), int(password.size()),
                          reinterpret_cast<const unsigned char*>(salt.data()), int(salt.size()), rounds,
                          EVP_sha256(), int(key.size()), key.data()) != 1)
        throw Error("the password can't be sealed");
    return Encoding::ToUpperHex({reinterpret_cast<const char*>(key.data()), key.size()});
}

}  // namespace

std::string RandomToken(int bytes) {
    return Encoding::ToUpperHex(RandomBytes(bytes));
}

// "<rounds>$<salt>$<digest>"
std::string SealPassword(const std::string& password) {
    std::string salt = RandomToken(c_saltBytes);
    return std::to_string(c_rounds) + "$" + salt + "$" + Stretch(password, salt, c_rounds);
}

bool IsPasswordOf(const std::string& sealed, const std::string& password) {
    size_t first = sealed.find('$'), second = sealed.find('$', first + 1);
    if (first == std::string::npos || second == std::string::npos) return false;
    // The rounds come from the sealed text, so c_rounds can change and older passwords can still
    // be checked.
    int rounds = std::stoi(sealed.substr(0, first));
    std::string digest = Stretch(password, sealed.substr(first + 1, second - first - 1), rounds);
    std::string_view kept = std::string_view(sealed).substr(second + 1);
    // CRYPTO_memcmp takes the same time wherever the digits differ, but needs equal lengths, hence
    // the size check before it.
    return kept.size() == digest.size() && CRYPTO_memcmp(kept.data(), digest.data(), digest.size()) == 0;
}

std::string SealToken(const std::string& token) {
    std::array<unsigned char, EVP_MAX_MD_SIZE> digest;
    unsigned int size = 0;
    if (EVP_Digest(token.data(), token.size(), digest.data(), &size, EVP_sha256(), nullptr) != 1)
        throw Error("the token can't be sealed");
    return Encoding::ToUpperHex({reinterpret_cast<const char*>(digest.data()), size});
}
