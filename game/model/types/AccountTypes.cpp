#include "game/model/ModelTypes.h"

#include "game/model/player/PlayerRecords.h"
#include "game/model/player/UserData.h"
#include "game/model/records/LoginRecords.h"
#include "game/model/records/MessageClassInterface.h"
#include "game/model/records/PublishedDispatch.h"

// Records of the account and the login.
void RegisterAccountTypes() {
    Types::Register<MessageClassInterface>("MessageClassInterface");
    Types::Register<CodeMessageBase>("CodeMessageBase");
    Types::Register<ErrorMessage>("ErrorMessage");
    Types::Register<User>("User").Secret("typeKey");
    Types::Register<CardPackageInfo>("CardPackageInfo");
    Types::Register<ADPlayData>("ADPlayData");
    Types::Register<DiscountData>("DiscountData");
    Types::Register<GameUnlockData>("GameUnlockData");
    Types::Register<NetGuideData>("NetGuideData");
    Types::Register<DailyTaskInfo>("DailyTaskInfo");
    Types::Register<PlayerAchievementData>("PlayerAchievementData");
    Types::Register<StatisticsData>("StatisticsData");
    Types::Register<RankUserData>("RankUserData");
    Types::Register<WeeklyChallengeEffectConfig>("WeeklyChallengeEffectConfig");
    Types::Register<GameRewardData>("GameRewardData");
    Types::Register<UserRewardData>("UserRewardData");
    Types::Register<UserData>("UserData");
    Types::Register<UserLogin2Server>("UserLogin2Server").Secret("typeKey").Secret("pw");
    Types::Register<UserLogin2Client>("UserLogin2Client");
    Types::Register<UserLogout2Server>("UserLogout2Server");
    Types::Register<UserLogout2Client>("UserLogout2Client");
    Types::Register<AccountMergeInfo2Server>("AccountMergeInfo2Server").Secret("typeKey").Secret("pw");
    Types::Register<AccountMergeInfo2Client>("AccountMergeInfo2Client");
    Types::Register<ConfirmMergeExistAccount2Server>("ConfirmMergeExistAccount2Server");
    Types::Register<ConfirmMergeExistAccount2Client>("ConfirmMergeExistAccount2Client");
    Types::Register<RequsetAreadyBindPlatform2Server>("RequsetAreadyBindPlatform2Server");
    Types::Register<RequsetAreadyBindPlatform2Client>("RequsetAreadyBindPlatform2Client");
    Types::Register<UserData2Client>("UserData2Client");
    Types::Register<GameData2Client>("GameData2Client");
    Types::Register<PlayerGameSettingDataChange2Client>("PlayerGameSettingDataChange2Client");
    Types::Register<DeviceInfo2Server>("DeviceInfo2Server");
    Types::Register<ClientReport2Server>("ClientReport2Server");
    Types::Register<SendBugError2Server>("SendBugError2Server");
    Types::Register<GeneralReceiveMessage2Client>("GeneralReceiveMessage2Client");
    Types::Register<LoginMessage2Server>("LoginMessage2Server").Secret("userID").Secret("token");
    Types::Register<LoginMessage2Client>("LoginMessage2Client");
    Types::Register<UserRegister2Server>("UserRegister2Server").Secret("typeKey").Secret("pw");
    Types::Register<UserRegister2Client>("UserRegister2Client").Secret("typeKey");
}
