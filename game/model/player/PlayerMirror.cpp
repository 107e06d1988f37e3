/*
 * Applies the server's messages to the account, the run and the settings that Player holds. Init
 * registers one handler for each kind of message, and most go through On, which drops them while
 * no user is signed in. Some messages carry a new total or record that replaces the old, others a
 * change that is added, so those must be applied exactly once. Handlers that can be called between
 * runs check for a run themselves before they touch it.
 */
#include "game/model/player/PlayerMirror.h"

#include <algorithm>

#include "framework/data/records/RecordManager.h"
#include "framework/data/tables/DataGenerateManager.h"
#include "framework/util/SDKServices.h"
#include "framework/util/json/JsonUtils.h"
#include "game/model/SafeAdd.h"
#include "game/model/map/MapDataUtils.h"
#include "game/model/map/MapRandomCreator.h"
#include "game/model/player/Player.h"
#include "game/model/records/CollectionRecords.h"
#include "game/model/records/LoginRecords.h"
#include "game/model/records/NoticeRecords.h"
#include "game/model/records/ProgressRecords.h"
#include "game/model/records/RunRecords.h"
#include "game/model/records/ShopRecords.h"
#include "game/model/rows/ProgressRows.h"
#include "game/model/run/GameTempData.h"

namespace {

// What arrives after the logout finds nobody to change.
template <class T>
void On(void (*handler)(const T&)) {
    GlobalEvent::AddTypeEvent<T>([handler](const Ptr<T>& e) {
        if (Player::user) handler(*e);
    });
}

// For use only once the user data is set: nothing is checked here.
UserData& Account() {
    return *Player::GetUserData();
}
// Check Player::GetGameData first where a message can arrive between runs.
GameData& Run() {
    return *Player::GetGameData();
}

// --- What the server sets for all players ---

void OnWeeklyChallengeEffectConfigData(const WeeklyChallengeEffectConfigData2Client& e) {
    Player::weeklyChallengeConfig = e.data;
}

void OnPlayerGameSettingDataChange(const PlayerGameSettingDataChange2Client& e) {
    if (Player::GetGameData()) Run().gameSettingData = e.settingData;
}

Ptr<ActivityDataGenerate> GetActivity(const std::string& key) {
    return DataGenerateManager<ActivityDataGenerate>::GetData(key);
}

void OnFestivalActivityData(const FestivalActivityData2Client& e) {
    std::vector<Ptr<ActivityDataGenerate>> activities;
    // The new list is completed before it replaces the old one, so a throw during a lookup leaves
    // the old one whole.
    for (const std::string& key : e.keyData)
        activities.push_back(GetActivity(key));
    Player::activityDatas = activities;
}

void OnFestivalActivityDataChange(const FestivalActivityDataChange2Client& e) {
    auto& activities = Player::activityDatas;
    for (const std::string& key : e.dataKeys) {
        // One flag holds for the whole message: its keys are either all added or all removed.
        if (e.addState) {
            activities.push_back(GetActivity(key));
            continue;
        }
        const auto ended =
            std::ranges::find_if(activities, [&](const auto& row) { return row->m_key == key; });
        // A key that isn't listed is passed over.
        if (ended != activities.end()) activities.erase(ended);
    }
}

// --- The name ---

void OnModifyNickname(const ModifyNickname2Client& e) {
    // Any code but 0 leaves the name and the count of renames as they are.
    if (e.code != 0) return;
    Player::user->nickName = e.newName;
    ++Account().renameTimes;
}

// --- Cards and packages ---

void OnCardPackage(const UserCardPackage2Client& e) {
    auto& packages = Account().packageInfos;
    // The message carries a change, not a total. A package with 3 and a change of 2 comes to 5,
    // while an unknown package starts at 2.
    auto known = std::ranges::find_if(packages, [&](const auto& info) { return info->id == e.packageID; });
    if (known != packages.end())
        (*known)->number = SafeAdd((*known)->number, e.changeValue);
    else
        packages.push_back(MakePtr<CardPackageInfo>(CardPackageInfo{e.packageID, e.changeValue}));
}

void OnUnlockCard(const UserGeneralUnlockCard2Client& e) {
    // For a card already owned just the number of copies grows; the new-card steps below are
    // skipped.
    if (Ptr<GameCardInfo> owned = Account().GetUnlockedCard(e.cardKey)) {
        owned->number = SafeAdd(owned->number, e.number);
        return;
    }
    auto card = MakePtr<GameCardInfo>();
    card->key = e.cardKey;
    card->number = e.number;
    // Init runs before the card joins the list, so a card whose Init throws is never listed.
    card->Init();
    Account().cards.push_back(card);
    PlayerMirror::OnNewCard();
}

void OnCardLevelUp(const UserCardLevelUp2Client& e) {
    Ptr<GameCardInfo> owned = Account().GetUnlockedCard(e.card->key);
    if (!owned) return;
    // The level is copied into the owned card instead of swapping the object, so whoever holds a
    // pointer to it sees the new level.
    owned->level = e.card->level;
    owned->lossCount = -1;
    owned->ReBuildCardInfoByData();
}

void OnCardRemove(const UserCardRemove2Client& e) {
    // The number is widened before the minus, so even the smallest int can be negated. The card
    // stays in the list when its number reaches 0.
    if (Ptr<GameCardInfo> owned = Account().GetUnlockedCard(e.cardKey))
        owned->number = SafeAdd(owned->number, -int64_t{e.removeNumber});
}

void OnReadCard(const UserReadCard2Client& e) {
    Ptr<GameCardInfo> owned = Account().GetUnlockedCard(e.cardKey);
    if (!owned || e.code != 0) return;
    owned->newCard = false;
    SDKServices::Log("UserReadCard", {{"Card", e.cardKey}});
}

// --- Pets ---

void OnBuyPets(const BuyPets2Client& e) {
    // A pet already owned isn't added a second time.
    if (e.code != 0 || Account().GetGamePetInfo(e.petID)) return;
    auto pet = MakePtr<GamePetInfo>();
    pet->petKey = e.petID;
    pet->Init();
    Account().buyPets.push_back(pet);
}

void OnPetLevelUp(const PetLevelUp2Client& e) {
    Ptr<GamePetInfo> pet = Account().GetGamePetInfo(e.petID);
    // The level is raised by one here and not read from the message, so a repeated message would
    // raise it again.
    if (e.code == 0 && pet) pet->level = SafeAdd(pet->level, 1);
}

// --- Daily tasks ---

// The main menu marks its button while a reward waits.
void UpdateRedPoint() {
    GlobalEvent::DispatchEvent("Sign_RedPointUpdate");
}

void OnAddTask(const DaliyTaskAddTask2Client& e) {
    auto task = MakePtr<DailyTaskInfo>(e.daliyTaskKey);
    Account().daiyTaskInfos.push_back(task);
    // Both lists share one task object, so a later change of its count shows in both.
    GameTempData::GetInstance().newDailyTaskInfoList.push_back(task);
}

void OnRemoveTask(const DaliyTaskRemoveTask2Client& e) {
    auto& tasks = Account().daiyTaskInfos;
    // The lookup gives the task's pointer or null, and the search compares pointers; for an
    // unknown key it ends at end() and nothing is erased.
    auto found = std::ranges::find(tasks, Account().GetDailyTaskInfo(e.daliyTaskKey));
    if (found != tasks.end()) tasks.erase(found);
    UpdateRedPoint();
}

void OnResetTask(const DailyTaskReset2Client& e) {
    Logger::Log("重置每日任务：" + e.oldDaliyTaskKey + " =>" + e.newDaliyTaskKey);
    auto& tasks = Account().daiyTaskInfos;
    auto found = std::ranges::find(tasks, Account().GetDailyTaskInfo(e.oldDaliyTaskKey));
    if (found == tasks.end()) return;
    *found = MakePtr<DailyTaskInfo>(e.newDaliyTaskKey);
    GameTempData::GetInstance().newDailyTaskInfoList.push_back(*found);
    UpdateRedPoint();  // the old task may have been finished
}

void OnTaskCount(const ChangeTaskCount2Client& e) {
    if (Ptr<DailyTaskInfo> task = Account().GetDailyTaskInfo(e.daliyTaskKey)) {
        task->currentCount = SafeAdd(task->currentCount, e.changeNumber);
        Logger::Log("ChangeTaskCount2Client :" + std::to_string(task->currentCount));
        // A finished task goes into the same temporary list as newly added ones.
        if (task->IsFinished()) GameTempData::GetInstance().newDailyTaskInfoList.push_back(task);
    }
    // Sent even for an unknown task.
    UpdateRedPoint();
}

// --- Progress ---

void OnUnlockData(const GameUnlockData2Client& e) {
    auto& unlocked = Account().unlockDatas;
    // The account's list grows, while the record below gets just the entries of this message.
    unlocked.insert(unlocked.end(), e.unlockDatas.begin(), e.unlockDatas.end());
    // The main menu tells the player of these on its next entry, even after a restart.
    RecordManager::TrySaveRecord("GameUnlockData", "0", e.unlockDatas);
    // The record's name is the same for each account, so the user's id is stored beside it.
    RecordManager::TrySaveRecord("GameUnlockData", "owner", Player::user->userID);
}

void OnGuideFinish(const GuideItemFinish2Client& e) {
    auto& passed = Account().GetNetGuideData()->guidePassData;
    // A guide finished twice is listed once.
    if (std::ranges::find(passed, e.key) == passed.end()) passed.push_back(e.key);
    Logger::Log("完成新手引导：" + e.key);
}

void OnADPlayData(const ADPlayData2Client& e) {
    const std::string& type = e.data->type;
    // The store belongs to the account, so this type is handled before the check for a run.
    if (type == "Store") Account().storeADPlayData = e.data;
    const Ptr<GameData>& run = Player::GetGameData();
    if (!run) return;
    // A run keeps its counters twice: in a list, and with the room that shows them. The room may have ended
    // while the advert played.
    if (const Ptr<ADPlayData> listed = run->GetADPlayData(type)) *listed = *e.data;
    if (type == "GoblinStore" && run->shopInfo) run->shopInfo->adPlayData = e.data;
    // Each step to the room is checked, since any of these records can be null by now.
    if (type == "FightFinishSelectCard" && run->rewardData && run->rewardData->rewardItemsData)
        run->rewardData->rewardItemsData->adPlayData = e.data;
    if (type == "FightFinishSelectRelic" && run->treasureChestData)
        run->treasureChestData->adPlayData = e.data;
}

// --- The run's map ---

void OnMapRuntimeDataEvent(const Ptr<MapRuntimeData>& map) {
    if (!Player::GetGameData()) return;
    // The nodes are built before the map replaces the run's, so a throw leaves the old map in use.
    // Nodes that came with the record are overwritten.
    MapDataUtils::CreateMapNodes(*map);
    Run().mapRuntimeData = map;
}

// Compares the map built here with the server's own.
void OnMapTest(const MapTestData2Client& e) {
    // The maps are compared as text, so the order of the fields and the number format count too.
    // Building the map also replaces the source behind MapRandomCreator::GetFixRandom.
    std::string own = JsonUtils::ToJson(MapRandomCreator::RandomCreateMap(e.mapSettingFile, e.randomSeed));
    if (own == e.serverMapJsonData) {
        Logger::Log("地图数据生成 正确！！！！！！！！！！！！！！！！！！");
        return;
    }
    Logger::Log("本地生成地图数据：" + own);
    Logger::Log("服务器生成地图数据：" + e.serverMapJsonData);
    Logger::Error("地图数据生成错误！前后端地图数据不一致！！！！");
}

}  // namespace

void PlayerMirror::Init() {
    static bool isListening = false;
    // A second registration would run each handler twice, and a change of 2 would count as 4. The
    // flag is set before the first handler is added.
    if (std::exchange(isListening, true)) return;

    // The message type is deduced from the handler's parameter.
    On(OnWeeklyChallengeEffectConfigData);
    On(OnPlayerGameSettingDataChange);
    On(OnFestivalActivityData);
    On(OnFestivalActivityDataChange);
    On(OnModifyNickname);

    // A lambda gives nothing to deduce from, so the type is written out; without captures it
    // converts to the plain function pointer that On takes. Coins and debris arrive as totals, so
    // a repeated message does no harm.
    On<UserCoinChange2Client>([](const auto& e) { Account().coin = e.nowValue; });
    On<UserDebrisChange2Client>([](const auto& e) { Account().debris = e.nowValue; });
    On(OnCardPackage);
    On(OnUnlockCard);
    On(OnCardLevelUp);
    On(OnCardRemove);
    On(OnReadCard);
    On<UserShopDiscount2Client>([](const auto& e) { Account().discountDatas = e.discountDatas; });

    On(OnBuyPets);
    On(OnPetLevelUp);
    On<PetUse2Client>([](const auto& e) { Account().usePetKey = e.petID; });

    On(OnAddTask);
    On(OnRemoveTask);
    On(OnResetTask);
    On(OnTaskCount);
    On<DailyTaskResetTimesChange2Client>([](const auto& e) { Account().dailyTaskResetTimes = e.allTimes; });

    On(OnUnlockData);
    On(OnGuideFinish);
    On(OnADPlayData);
    On<UpdateStatistics2Client>([](const auto& e) { Account().statisticsData = e.statisticsData; });
    On<RequestModifyName2Client>([](const auto& e) { Account().reNamePrice = e.needCoin; });

    // This replaces the whole run, not single fields; without game data in the message there is no
    // current run afterwards.
    On<ContinueGame2Client>([](const auto& e) { Player::SetGameData(e.gameData); });
    On<StartPresentSelectItem2Client>([](const auto&) { Run().startPresentData = nullptr; });
    // Registered without On, because the handler keeps the record itself and needs the pointer,
    // where On passes on a reference. It checks for a run instead of a user.
    GlobalEvent::AddTypeEvent<MapRuntimeData>(OnMapRuntimeDataEvent);
    On(OnMapTest);
}
