#pragma once

#include <string>
#include <string_view>

#include "devtools/lan/core/Session.h"
#include "devtools/lan/wire/EndianBitConverter.h"

namespace SimpleNetCore {

// A cipher for message bodies. It is called from the send and the receive worker at once; what it keeps about
// a connection belongs into the session's attributes.
class MsgEncryptionBase {
public:
    explicit MsgEncryptionBase(int securityLevel) : SecurityLevel(securityLevel) {}
    virtual ~MsgEncryptionBase() = default;
    virtual void Init(ByteOrder) {}
    virtual std::string Encryption(Session& session, std::string_view datas) = 0;
    virtual std::string Decryption(Session& session, std::string_view datas) = 0;
    virtual void Release() {}

    int SecurityLevel;  // for the owner; the library does not act on it
};

}  // namespace SimpleNetCore
