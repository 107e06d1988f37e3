#pragma once

#include <string>
#include <string_view>

// RSA with keys in XML form (root RSAKeyValue): PKCS #1 v1.5 encryption, and signatures over an MD5 digest.
class RSAService {
public:
    // Base64 of the ciphertext; empty, with an error in the log, when it fails.
    static std::string encriptByPublicKey(const std::string& originalString, const std::string& publicKey);
    // Throws Error when the text or the key is wrong.
    static std::string decriptByPrivateKey(const std::string& encriptedString, const std::string& privateKey);
    // Throws Error for a signature that is not Base64; any other failure gives false.
    static bool VerifySignedHash(const std::string& str_DataToVerify, const std::string& str_SignedData,
                                 const std::string& str_Public_Key);
    static std::string byteToHexStr(std::string_view bytes);
};
