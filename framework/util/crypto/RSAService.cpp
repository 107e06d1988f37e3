/*
 * Encrypts, decrypts and checks signatures with RSA keys that come as XML text. ReadKey builds an
 * OpenSSL key from the XML values, and Transform runs it in either direction; encrypted data and
 * signatures travel as Base64. Require turns OpenSSL's result codes into Error, which
 * encriptByPublicKey and VerifySignedHash catch for the key work, while decriptByPrivateKey lets
 * it reach the caller.
 */
#include "framework/util/crypto/RSAService.h"

#include <openssl/core_names.h>
#include <openssl/evp.h>
#include <openssl/param_build.h>
#include <openssl/rsa.h>

#include <iostream>
#include <memory>
#include <vector>

#include "base/Encoding.h"
#include "base/Error.h"
#include "base/Logger.h"

namespace {

// Makes a deleter type from a free function, so that each OpenSSL object is released on every way
// out, exceptions included. For numbers, BN_clear_free also wipes the memory, since they may
// belong to a private key.
template <auto Free>
struct Release {
    template <class T>
    void operator()(T* object) const {
        Free(object);
    }
};
using Number = std::unique_ptr<BIGNUM, Release<BN_clear_free>>;
using Key = std::unique_ptr<EVP_PKEY, Release<EVP_PKEY_free>>;
using KeyContext = std::unique_ptr<EVP_PKEY_CTX, Release<EVP_PKEY_CTX_free>>;

void Require(int result, const char* what) {
    // OpenSSL reports failure by 0 or by a negative value, so a test for zero alone would miss
    // some.
    if (result <= 0) throw Error(std::string("RSA: ") + what);
}

const unsigned char* Bytes(const std::string& text) {
    return reinterpret_cast<const unsigned char*>(text.data());
}

Number ReadNumber(const std::string& xml, const std::string& tag) {
    size_t start = xml.find("<" + tag + ">");
    size_t end = xml.find("</" + tag + ">");
    // The end tag must lie behind the start tag, whose length is the name plus two brackets: 3 for
    // "<D>". The brackets also keep "D" from matching "DP" or "DQ".
    if (start == std::string::npos || end == std::string::npos || end < start + tag.size() + 2)
        throw Error("RSA: the key has no value " + tag);
    start += tag.size() + 2;
    std::string bytes = Encoding::FromBase64(std::string_view(xml).substr(start, end - start));
    return Number(BN_bin2bn(Bytes(bytes), int(bytes.size()), nullptr));
}

Key ReadKey(const std::string& xml, bool isPrivate) {
    struct Part {
        const char* tag;
        const char* name;
        bool isPrivate;
    };
    static const Part parts[] = {
        {"Modulus", OSSL_PKEY_PARAM_RSA_N, false},   {"Exponent", OSSL_PKEY_PARAM_RSA_E, false},
        {"D", OSSL_PKEY_PARAM_RSA_D, true},          {"P", OSSL_PKEY_PARAM_RSA_FACTOR1, true},
        {"Q", OSSL_PKEY_PARAM_RSA_FACTOR2, true},    {"DP", OSSL_PKEY_PARAM_RSA_EXPONENT1, true},
        {"DQ", OSSL_PKEY_PARAM_RSA_EXPONENT2, true}, {"InverseQ", OSSL_PKEY_PARAM_RSA_COEFFICIENT1, true},
    };
    std::unique_ptr<OSSL_PARAM_BLD, Release<OSSL_PARAM_BLD_free>> builder(OSSL_PARAM_BLD_new());
    std::vector<Number> numbers;  // the builder only refers to them
    for (const Part& part : parts) {
        // A public key needs only Modulus and Exponent. A private one needs all eight values, as
        // ReadNumber throws for a missing one.
        if (part.isPrivate && !isPrivate) continue;
        numbers.push_back(ReadNumber(xml, part.tag));
        // When the vector grows, only the smart pointers move, so the number given to the builder
        // stays where it is.
        Require(OSSL_PARAM_BLD_push_BN(builder.get(), part.name, numbers.back().get()), "the key is damaged");
    }
    std::unique_ptr<OSSL_PARAM, Release<OSSL_PARAM_free>> params(OSSL_PARAM_BLD_to_param(builder.get()));
    KeyContext context(EVP_PKEY_CTX_new_from_name(nullptr, "RSA", nullptr));
    EVP_PKEY* key = nullptr;
    Require(EVP_PKEY_fromdata_init(context.get()), "not available");
    Require(EVP_PKEY_fromdata(context.get(), &key, isPrivate ? EVP_PKEY_KEYPAIR : EVP_PKEY_PUBLIC_KEY,
                              params.get()),
            "the key is damaged");
    return Key(key);
}

// The two function pointers must be a pair, both for encrypting or both for decrypting; their
// equal signatures let one body serve both.
std::string Transform(const std::string& input, const Key& key, decltype(EVP_PKEY_encrypt_init)* init,
                      decltype(EVP_PKEY_encrypt)* run) {
    KeyContext context(EVP_PKEY_CTX_new(key.get(), nullptr));
    Require(init(context.get()), "the key does not serve");
    // The padding can be set only after init has chosen the operation.
    Require(EVP_PKEY_CTX_set_rsa_padding(context.get(), RSA_PKCS1_PADDING), "the padding is not available");
    size_t length = 0;
    // Without an output buffer the call only tells the largest size; the second call writes and
    // sets the true length. Decrypting a text of 5 bytes with a 2048-bit key starts with 256 and
    // ends with 5.
    Require(run(context.get(), nullptr, &length, Bytes(input), input.size()),
            "the text does not fit the key");
    std::string output(length, '\0');
    Require(run(context.get(), reinterpret_cast<unsigned char*>(output.data()), &length, Bytes(input),
                input.size()),
            "the text does not fit the key");
    output.resize(length);
    return output;
}

}  // namespace

std::string RSAService::encriptByPublicKey(const std::string& originalString, const std::string& publicKey) {
    try {
        // The text must fit in one block: the padding takes at least 11 bytes, so a 2048-bit key
        // allows 245. A longer text is logged and gives an empty result.
        return Encoding::ToBase64(
            Transform(originalString, ReadKey(publicKey, false), EVP_PKEY_encrypt_init, EVP_PKEY_encrypt));
    } catch (const Error& error) {
        Logger::Error(error.what());
        return "";
    }
}

std::string RSAService::decriptByPrivateKey(const std::string& encriptedString,
                                            const std::string& privateKey) {
    return Transform(Encoding::FromBase64(encriptedString), ReadKey(privateKey, true), EVP_PKEY_decrypt_init,
                     EVP_PKEY_decrypt);
}

bool RSAService::VerifySignedHash(const std::string& str_DataToVerify, const std::string& str_SignedData,
                                  const std::string& str_Public_Key) {
    std::string signature = Encoding::FromBase64(str_SignedData);
    try {
        Key key = ReadKey(str_Public_Key, false);
        std::unique_ptr<EVP_MD_CTX, Release<EVP_MD_CTX_free>> context(EVP_MD_CTX_new());
        Require(EVP_DigestVerifyInit(context.get(), nullptr, EVP_md5(), nullptr, key.get()),
                "the key does not serve");
        // Only 1 means that the signature matches; 0 and negative values both count as not
        // verified.
        return EVP_DigestVerify(context.get(), Bytes(signature), signature.size(), Bytes(str_DataToVerify),
                                str_DataToVerify.size()) == 1;
    } catch (const Error& error) {
        std::cout << error.what() << std::endl;
        return false;
    }
}

std::string RSAService::byteToHexStr(std::string_view bytes) {
    return Encoding::ToUpperHex(bytes);
}
