/*
 * Registers the classes of accounts, logins and account merges with Types, one call per class.
 * Data classes such as User and UserData stand beside the records that go to the server and come
 * from it. Some registrations also name fields as secret.
 */
#include "game/model/ModelTypes.h"

#include "game/model/player/PlayerRecords.h"
#include "game/model/player/UserData.h"
#include "game/model/records/LoginRecords.h"
#include "game/model/records/MessageClassInterface.h"
#include "game/model/records/PublishedDispatch.h"

// Records of the account and the login.
void RegisterAccountTypes() {
    Types::Register<MessageClassInterface>();
    Types::Register<CodeMessageBase>();
    Types::Register<ErrorMessage>();
    // Secret takes the field's name as text, so a renamed field has to be renamed here as well.
    Types::Register<User>().Secret("typeKey");
    Types::Register<CardPackageInfo>();
    Types::Register<ADPlayData>();
    Types::Register<DiscountData>();
    Types::Register<GameUnlockData>();
    Types::Register<NetGuideData>();
    Types::Register<DailyTaskInfo>();
    Types::Register<PlayerAchievementData>();
    Types::Register<StatisticsData>();
    Types::Register<RankUserData>();
    Types::Register<WeeklyChallengeEffectConfig>();
    Types::Register<GameRewardData>();
    Types::Register<UserRewardData>();
    Types::Register<UserData>();
    // Each Secret call names one field, and calls are chained for more. Login, merge and
    // registration requests mark the same two fields, each at its own registration.
    Types::Register<UserLogin2Server>().Secret("typeKey").Secret("pw");
    Types::Register<UserLogin2Client>();
    Types::Register<UserLogout2Server>();
    Types::Register<UserLogout2Client>();
    Types::Register<AccountMergeInfo2Server>().Secret("typeKey").Secret("pw");
    Types::Register<AccountMergeInfo2Client>();
    Types::Register<ConfirmMergeExistAccount2Server>();
    Types::Register<ConfirmMergeExistAccount2Client>();
    Types::Register<RequsetAreadyBindPlatform2Server>();
    Types::Register<RequsetAreadyBindPlatform2Client>();
    Types::Register<UserData2Client>();
    // Only the record is registered here; GameData itself is not in this function.
    Types::Register<GameData2Client>();
    Types::Register<PlayerGameSettingDataChange2Client>();
    Types::Register<DeviceInfo2Server>();
    Types::Register<ClientReport2Server>();
    Types::Register<SendBugError2Server>();
    Types::Register<GeneralReceiveMessage2Client>();
    // Marks other fields than the login request above: the user's id and the token.
    Types::Register<LoginMessage2Server>().Secret("userID").Secret("token");
    Types::Register<LoginMessage2Client>();
    Types::Register<UserRegister2Server>().Secret("typeKey").Secret("pw");
    // The one answer to the client in this list with a marked field; unlike its request it marks
    // no pw.
    Types::Register<UserRegister2Client>().Secret("typeKey");
}
