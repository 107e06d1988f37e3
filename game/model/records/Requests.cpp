// The requests that know how to fill or to send themselves.

#include "game/model/records/CollectionRecords.h"
#include "game/model/records/LoginRecords.h"
#include "game/model/records/NoticeRecords.h"
#include "game/model/records/ProgressRecords.h"
#include "game/model/records/RunRecords.h"
#include "game/model/records/SendRecord.h"
#include "game/model/records/ShopRecords.h"

// Builds outgoing requests in two ways. The login and account-merge builders return a filled
// record without sending it, and take the device's details from Device(), which falls back to a
// default DeviceFacts while its hook is unset. The SendMsg-style functions make a record in place
// and pass it to SendRecord, which hands its type name and JSON to the ModelHooks::SendMessage
// hook. While that hook is unset the request is dropped silently.
static DeviceFacts Device() {
    return ModelHooks::GetDeviceFacts ? ModelHooks::GetDeviceFacts() : DeviceFacts{};
}

UserLogin2Server UserLogin2Server::GetLoginMessage(LoginPlatform loginType, const std::string& typeKey,
                                                   const std::string& pw) {
    // Asked once and kept, so all the device fields below come from the same answer.
    DeviceFacts device = Device();
    UserLogin2Server message;
    message.loginType = loginType;
    message.typeKey = typeKey;
    message.pw = pw;
    message.platform = device.platform;
    message.deviceUniqueIdentifier = device.deviceUniqueIdentifier;
    message.deviceSystemLanguage = device.deviceSystemLanguage;
    message.clientUseLanguage = device.clientUseLanguage;
    message.clientVersion = device.clientVersion;
    return message;
}

// Copies the same details as a login, except clientUseLanguage and clientVersion.
AccountMergeInfo2Server AccountMergeInfo2Server::GetMessage(LoginPlatform loginType,
                                                            const std::string& typeKey,
                                                            const std::string& pw) {
    DeviceFacts device = Device();
    AccountMergeInfo2Server message;
    message.loginType = loginType;
    message.typeKey = typeKey;
    message.pw = pw;
    message.platform = device.platform;
    message.deviceUniqueIdentifier = device.deviceUniqueIdentifier;
    message.deviceSystemLanguage = device.deviceSystemLanguage;
    return message;
}

// The parameters put professionType before activityModeType, while the struct declares them the
// other way round. The list below follows the declaration, as that is the order in which members
// are initialised.
NewGameStart2Server::NewGameStart2Server(int chapter, GameDifficulty difficuly, GamePlayModeType playModeType,
                                         ProfessionType professionType, ActivityModeType activityModeType,
                                         const std::string& activityKey)
    : chapter(chapter),
      difficuly(difficuly),
      playModeType(playModeType),
      activityModeType(activityModeType),
      professionType(professionType),
      activityKey(activityKey) {}

void SendBugError2Server::SendMsg(const std::string& error) {
    SendRecord(SendBugError2Server{error});
}

// The braces fill the fields by position, so reordering them in the struct would change what each
// argument sets.
void UserResolveCard2Service::SendMessage(const std::string& cardKey, int number, bool batch) {
    SendRecord(UserResolveCard2Service{cardKey, number, batch});
}

void BuyMysteryGoods2Server::SendMessage(const std::string& id) {
    SendRecord(BuyMysteryGoods2Server{id});
}

void QueryMysteryShopUnLock2Service::SendMessage() {
    SendRecord(QueryMysteryShopUnLock2Service{});
}

// The record has no fields, so its type name alone tells the server what is asked.
void AskAchivemenDatas2Server::SendMsg() {
    SendRecord(AskAchivemenDatas2Server{});
}

void AchievementRewardGet2Server::SendMsg(const std::string& rewardKey) {
    SendRecord(AchievementRewardGet2Server{rewardKey});
}

void RequestModifyName2Server::SendMsg() {
    SendRecord(RequestModifyName2Server{});
}

// Both fields are given here, so the struct's defaults of NotNeed and true play no part.
void RequestRealNameState2Server::RequestRealName(RealNameStatus status, bool isAdult) {
    SendRecord(RequestRealNameState2Server{status, isAdult});
}
