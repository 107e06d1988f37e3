#pragma once

#include "devtools/lan/wire/MsgEncryptionBase.h"

namespace SimpleNetCore {

// The RC4 cipher that LAN peers speak. A message starts with the index of its key in clear; both ends derive
// the key from it and a common alphabet. This hides the traffic from a casual reader, not from an attacker.
class MsgEncryptionRC4 : public MsgEncryptionBase {
public:
    static constexpr const char* Key_Index = "rc4_Index";
    static constexpr const char* Key_Password = "rc4_Password";
    static constexpr size_t AlphabetSize = 60;
    static constexpr const char* DefaultAlphabet =
        "0123456789ABCDEFGHIJKLMNPQRSTUVWXYZabcdefghijkmnopqrstuvwxyz";

    // The alphabet holds 60 characters and must be the same on both ends.
    explicit MsgEncryptionRC4(int securityLevel, std::string alphabet = DefaultAlphabet);

    void Init(ByteOrder byteOrder) override { bitConverter = EndianBitConverter(byteOrder); }
    std::string Encryption(Session& session, std::string_view datas) override;
    std::string Decryption(Session& session, std::string_view datas) override;

    std::string GetPassword(Session& session, int index) const;
    std::string GetRandomKey(int n, int seed) const;
    // The cipher undoes itself.
    static std::string Encrypt(std::string_view pwd, std::string_view data);
    static std::string Decrypt(std::string_view pwd, std::string_view data) { return Encrypt(pwd, data); }

private:
    const std::string arrChar;
    EndianBitConverter bitConverter{ByteOrder::BigEndian};
};

}  // namespace SimpleNetCore
