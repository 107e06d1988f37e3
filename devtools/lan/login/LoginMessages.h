#pragma once

#include "devtools/lan/services/MessageDispatcher.h"

namespace SimpleNetManager {

// The messages of logging in to a LAN server, and out again.

BOOST_DEFINE_ENUM_CLASS(LoginType, Account, SDK)

struct LoginCode {
    static constexpr uint32_t Success = 0;
    static constexpr uint32_t AlreadyLoggedIn = 100;
    static constexpr uint32_t NoHandler = 101;
    static constexpr uint32_t Refused = 102;
    static constexpr uint32_t PlayerIdInUse = 103;
    static constexpr uint32_t UnreadablePassword = 104;
};

struct Login2Server : WireRecord<Login2Server>, INoLoginMsg {
    LoginType loginType = LoginType::Account;
    std::string key;
    std::string password;  // see PasswordField
};
BOOST_DESCRIBE_STRUCT(Login2Server, (INetSerializable, INoLoginMsg), (loginType, key, password))

// Who the server is. Texts that are missing at the end of a message read as empty.
struct AppData : WireRecord<AppData> {
    void Deserialize(NetDataReader& reader) override {
        for (std::string* text : {&serverAppName, &serverAppVersion, &bundleIdentifier})
            reader.TryGetString(*text);
    }

    std::string serverAppName;
    std::string serverAppVersion;
    std::string bundleIdentifier;
};
BOOST_DESCRIBE_STRUCT(AppData, (INetSerializable), (serverAppName, serverAppVersion, bundleIdentifier))

struct Login2Client : WireRecord<Login2Client> {
    void Deserialize(NetDataReader& reader) override {
        code = reader.GetUInt();
        reader.TryGetString(playerID);
        appData.Deserialize(reader);
    }

    uint32_t code = LoginCode::Success;
    std::string playerID;
    AppData appData;
};
BOOST_DESCRIBE_STRUCT(Login2Client, (INetSerializable), (code, playerID, appData))

struct Logout2Server : WireRecord<Logout2Server> {};
BOOST_DESCRIBE_STRUCT(Logout2Server, (INetSerializable), ())

struct Logout2Client : WireRecord<Logout2Client> {};
BOOST_DESCRIBE_STRUCT(Logout2Client, (INetSerializable), ())

}  // namespace SimpleNetManager
