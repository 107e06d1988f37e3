#pragma once

// Records around the login: signing in and out, binding further accounts, the whole state that follows a
// login, and what the client reports about itself.

#include "framework/data/records/KeyValueData.h"
#include "game/model/Enumerations.h"
#include "game/model/player/PlayerRecords.h"
#include "game/model/player/UserData.h"
#include "game/model/records/MessageClassInterface.h"
#include "game/model/run/GameData.h"
#include "game/model/run/RoomData.h"

// --- Signing in and out ---

// Sent at the login and again after every reconnection.
struct UserLogin2Server {
    LoginPlatform loginType = LoginPlatform::AccountLogin;
    std::string typeKey;
    std::string pw;
    int platform = 0;  // the device platform's number
    std::string deviceUniqueIdentifier;
    int deviceSystemLanguage = 42;  // languages by their number; 42 is unknown
    int clientUseLanguage = 42;
    std::string clientVersion;
    bool reloginState = false;

    // Filled with the facts of the device.
    static UserLogin2Server GetLoginMessage(LoginPlatform loginType, const std::string& typeKey,
                                            const std::string& pw);
};
BOOST_DESCRIBE_STRUCT(UserLogin2Server, (),
                      (loginType, typeKey, pw, platform, deviceUniqueIdentifier, deviceSystemLanguage,
                       clientUseLanguage, clientVersion, reloginState))

// supportCompressMsg is not acted on: the client compresses nothing.
struct UserLogin2Client : Published<UserLogin2Client, CodeMessageBase> {
    Ptr<User> user;
    bool newPlayerState = false;
    bool reloginState = false;
    bool supportCompressMsg = false;
};
BOOST_DESCRIBE_STRUCT(UserLogin2Client, (CodeMessageBase),
                      (user, newPlayerState, reloginState, supportCompressMsg))

struct UserLogout2Server {};
BOOST_DESCRIBE_STRUCT(UserLogout2Server, (), ())

struct UserLogout2Client : Published<UserLogout2Client> {};
BOOST_DESCRIBE_STRUCT(UserLogout2Client, (MessageClassInterface), ())

// --- Binding a second account to the current one ---

struct AccountMergeInfo2Server {
    LoginPlatform loginType = LoginPlatform::AccountLogin;
    std::string typeKey;
    std::string pw;
    int platform = 0;  // the device platform's number
    std::string deviceUniqueIdentifier;
    int deviceSystemLanguage = 42;  // languages by their number; 42 is unknown

    static AccountMergeInfo2Server GetMessage(LoginPlatform loginType, const std::string& typeKey,
                                              const std::string& pw);
};
BOOST_DESCRIBE_STRUCT(AccountMergeInfo2Server, (),
                      (loginType, typeKey, pw, platform, deviceUniqueIdentifier, deviceSystemLanguage))

// alreadyExistAccount: the other account has its own progress, and one of the two must be given up.
struct AccountMergeInfo2Client : Published<AccountMergeInfo2Client, CodeMessageBase> {
    bool alreadyExistAccount = false;
    Ptr<User> mergeAccount;
};
BOOST_DESCRIBE_STRUCT(AccountMergeInfo2Client, (CodeMessageBase), (alreadyExistAccount, mergeAccount))

// Which progress to keep.
struct ConfirmMergeExistAccount2Server {
    bool useCurrentAccount = true;
};
BOOST_DESCRIBE_STRUCT(ConfirmMergeExistAccount2Server, (), (useCurrentAccount))

struct ConfirmMergeExistAccount2Client : Published<ConfirmMergeExistAccount2Client, CodeMessageBase> {
    LoginPlatform loginType = LoginPlatform::AccountLogin;
};
BOOST_DESCRIBE_STRUCT(ConfirmMergeExistAccount2Client, (CodeMessageBase), (loginType))

// Asks which platforms the account is bound to.
struct RequsetAreadyBindPlatform2Server {};
BOOST_DESCRIBE_STRUCT(RequsetAreadyBindPlatform2Server, (), ())

struct RequsetAreadyBindPlatform2Client : Published<RequsetAreadyBindPlatform2Client> {
    std::vector<LoginPlatform> areadyBindPlatforms;
};
BOOST_DESCRIBE_STRUCT(RequsetAreadyBindPlatform2Client, (MessageClassInterface), (areadyBindPlatforms))

// --- The whole state, pushed after a login ---

struct UserData2Client : Published<UserData2Client> {
    Ptr<UserData> userData;
    bool showProbability = true;
};
BOOST_DESCRIBE_STRUCT(UserData2Client, (MessageClassInterface), (userData, showProbability))

// Without a run when none is open. The last record of a login.
struct GameData2Client : Published<GameData2Client> {
    Ptr<GameData> gameData;
};
BOOST_DESCRIBE_STRUCT(GameData2Client, (MessageClassInterface), (gameData))

struct PlayerGameSettingDataChange2Client : Published<PlayerGameSettingDataChange2Client> {
    Ptr<GlobalGameSettingData> settingData;
};
BOOST_DESCRIBE_STRUCT(PlayerGameSettingDataChange2Client, (MessageClassInterface), (settingData))

// --- What the client reports ---

struct DeviceInfo2Server {
    std::vector<KeyValueData> datas;
};
BOOST_DESCRIBE_STRUCT(DeviceInfo2Server, (), (datas))

// An analytics event.
struct ClientReport2Server {
    std::string eventName;
    std::vector<KeyValueData> datas;
};
BOOST_DESCRIBE_STRUCT(ClientReport2Server, (), (eventName, datas))

struct SendBugError2Server {
    std::string error;

    static void SendMsg(const std::string& error);
};
BOOST_DESCRIBE_STRUCT(SendBugError2Server, (), (error))

// --- Acknowledgements ---

// returnMsgType holds one of the names of GeneralReceiveMsgConstant.
struct GeneralReceiveMessage2Client : Published<GeneralReceiveMessage2Client> {
    bool state = true;
    std::string returnMsgType;
    std::string error;
};
BOOST_DESCRIBE_STRUCT(GeneralReceiveMessage2Client, (MessageClassInterface), (state, returnMsgType, error))

// --- Declared by the protocol, not exchanged by this client ---

struct LoginMessage2Server {
    LoginPlatform loginPlatform = LoginPlatform::AccountLogin;
    std::string userID;
    std::string token;
    int platform = 0;  // the device platform's number
    std::string deviceUniqueIdentifier;
};
BOOST_DESCRIBE_STRUCT(LoginMessage2Server, (),
                      (loginPlatform, userID, token, platform, deviceUniqueIdentifier))

struct LoginMessage2Client : Published<LoginMessage2Client, CodeMessageBase> {};
BOOST_DESCRIBE_STRUCT(LoginMessage2Client, (CodeMessageBase), ())

struct UserRegister2Server {
    LoginPlatform loginType = LoginPlatform::AccountLogin;
    std::string typeKey;
    std::string pw;
    int platform = 0;  // the device platform's number
};
BOOST_DESCRIBE_STRUCT(UserRegister2Server, (), (loginType, typeKey, pw, platform))

struct UserRegister2Client : Published<UserRegister2Client, CodeMessageBase> {
    LoginPlatform loginType = LoginPlatform::AccountLogin;
    std::string typeKey;
};
BOOST_DESCRIBE_STRUCT(UserRegister2Client, (CodeMessageBase), (loginType, typeKey))
