#pragma once

#include <string>

// The protocol's secret mode. Outgoing payloads are encrypted with a key of their own, which travels
// encrypted for the server; incoming ones carry the server's signature. The mode is on only when the
// configuration "EncryptionConfig" says so. Heartbeats always travel in clear.
class EncryptionService {
public:
    static constexpr const char* c_EncryptionConfig = "EncryptionConfig";
    static constexpr const char* c_isSecretKey = "isSecret";
    static constexpr const char* c_publickey = "publickey";
    static constexpr const char* c_allowUnsigned = "allowUnsigned";  // for a server that does not sign

    // Reads the configuration, once. On the main thread, before the first connection.
    static void Init();
    static bool IsSecret();

    // Throws Error when the payload can't be encrypted: it must not leave then.
    static std::string Encrypt(const std::string& text);
    // The signed text. Throws Error for a wrong signature, and for a missing one unless that is allowed.
    static std::string Decrypt(const std::string& text);

    // Forgets the configuration, for tests.
    static void Reset();

private:
    static bool isInit;
    static bool isSecret;
    static bool allowUnsigned;
    static std::string publickey;
};
