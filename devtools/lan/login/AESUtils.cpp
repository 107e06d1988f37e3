#include "devtools/lan/login/AESUtils.h"

#include <openssl/evp.h>

#include "base/Encoding.h"
#include "base/Error.h"
#include "devtools/lan/wire/MsgEncryptionRC4.h"
#include "framework/util/crypto/CipherStream.h"
#include "framework/util/crypto/MD5Tool.h"
#include "framework/util/crypto/RandomBytes.h"

namespace SimpleNetManager {

static constexpr size_t c_keySize = 32;
static constexpr size_t c_vectorSize = 16;
static constexpr size_t c_prefixSize = 4;

static std::string Fit(std::string text, size_t size) {
    text.resize(size, ' ');
    return text;
}

std::string AESUtils::GetRandomKey(int n) {
    const std::string_view alphabet = SimpleNetCore::MsgEncryptionRC4::DefaultAlphabet;
    const size_t evenRange = 256 / alphabet.size() * alphabet.size();
    std::string key;
    while (int(key.size()) < n)
        if (const size_t drawn = uint8_t(RandomBytes(1)[0]); drawn < evenRange)
            key += alphabet[drawn % alphabet.size()];
    return key;
}

std::string AESUtils::AESEncrypt(const std::string& text, std::string key, std::string vector) {
    return Encoding::ToBase64(CipherStream::Encrypt(EVP_aes_256_cbc(), Fit(std::move(key), c_keySize),
                                                    Fit(std::move(vector), c_vectorSize), text));
}

std::string AESUtils::AESDecrypt(const std::string& text, std::string key, std::string vector) {
    return CipherStream::Decrypt(EVP_aes_256_cbc(), Fit(std::move(key), c_keySize),
                                 Fit(std::move(vector), c_vectorSize), Encoding::FromBase64(text));
}

std::string PasswordField::Build(const std::string& password) {
    if (password.empty()) return "";
    const std::string key = AESUtils::GetRandomKey(int(c_keySize));
    const std::string secret = AESUtils::AESEncrypt(MD5Tool::GetObjectMD5(password), key);
    const std::string length = std::to_string(secret.size());
    return std::string(c_prefixSize - length.size(), '0') + length + secret + key;
}

std::string PasswordField::Open(const std::string& field) {
    if (field.empty()) return "";
    if (field.size() < c_prefixSize || field.find_first_not_of("0123456789") < c_prefixSize)
        throw Error("the field does not begin with a length");
    const size_t length = std::stoul(field.substr(0, c_prefixSize));
    if (length > field.size() - c_prefixSize) throw Error("the field is shorter than it says");
    return AESUtils::AESDecrypt(field.substr(c_prefixSize, length), field.substr(c_prefixSize + length));
}

}  // namespace SimpleNetManager
