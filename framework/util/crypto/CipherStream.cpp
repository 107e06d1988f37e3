/*
 * Runs a whole input through OpenSSL's EVP cipher interface in one call. Encrypt and Decrypt
 * differ only in the flag they give to Run.
 */
#include "framework/util/crypto/CipherStream.h"

#include <memory>

#include "base/Error.h"

static std::string Run(const EVP_CIPHER* cipher, std::string_view key, std::string_view vector,
                       std::string_view input, bool encrypt) {
    // OpenSSL gets bare pointers and reads as many bytes as the cipher wants, so both lengths must
    // be checked before.
    if (int(key.size()) != EVP_CIPHER_get_key_length(cipher) ||
        int(vector.size()) != EVP_CIPHER_get_iv_length(cipher))
        throw Error("The key does not fit the cipher");
    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                            EVP_CIPHER_CTX_free);
    auto bytes = [](std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); };
    // Padding can lengthen the text by up to one block: 16 bytes under AES become 32.
    std::string output(input.size() + EVP_MAX_BLOCK_LENGTH, '\0');
    auto* out = reinterpret_cast<unsigned char*>(output.data());
    int length = 0, rest = 0;
    // The order is fixed, and the first failure skips the rest. The final call writes behind what
    // the update wrote, and when decrypting it checks the padding.
    if (!EVP_CipherInit_ex(context.get(), cipher, nullptr, bytes(key), bytes(vector), encrypt) ||
        !EVP_CipherUpdate(context.get(), out, &length, bytes(input), int(input.size())) ||
        !EVP_CipherFinal_ex(context.get(), out + length, &rest))
        throw Error(encrypt ? "Encryption failed" : "Decryption failed: wrong key or damaged data");
    output.resize(size_t(length + rest));
    return output;
}

std::string CipherStream::Encrypt(const EVP_CIPHER* cipher, std::string_view key, std::string_view vector,
                                  std::string_view input) {
    return Run(cipher, key, vector, input, true);
}

std::string CipherStream::Decrypt(const EVP_CIPHER* cipher, std::string_view key, std::string_view vector,
                                  std::string_view input) {
    return Run(cipher, key, vector, input, false);
}
