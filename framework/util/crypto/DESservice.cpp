/*
 * Turns texts into encrypted hexadecimal and back in CBC mode, and answers an Error with a fixed
 * text instead of passing it on.
 */
#include "framework/util/crypto/DESservice.h"

#include "base/Encoding.h"
#include "base/Error.h"
#include "framework/util/crypto/CipherStream.h"

// Single DES is no longer in OpenSSL's default provider. Triple DES with three equal keys is the same cipher.
static std::string TripleKey(std::string_view key) {
    // Three times 8 characters give the 24 bytes that the cipher wants. A key of 5 gives 15, which
    // CipherStream refuses; characters after the eighth are ignored.
    std::string single(key.substr(0, 8));
    for (unsigned char c : single) {
        if (c >= 0x80) throw Error("A DES key holds 8 ASCII characters");
    }
    return single + single + single;
}

std::string DESservice::Encode(std::string_view str, std::string_view key) {
    try {
        return Encoding::ToUpperHex(
            CipherStream::Encrypt(EVP_des_ede3_cbc(), TripleKey(key), key.substr(0, 8), str));
    } catch (const Error&) {
        return "xxxx";
    }
}

std::string DESservice::Decode(std::string_view str, std::string_view key) {
    try {
        return CipherStream::Decrypt(EVP_des_ede3_cbc(), TripleKey(key), key.substr(0, 8),
                                     Encoding::FromHex(str));
    } catch (const Error&) {
        return "";
    }
}
