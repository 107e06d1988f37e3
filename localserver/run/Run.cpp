/*
 * Leads a run from its first map to the settlement and keeps its state in one GameData record.
 * EnterNode opens a room, the room calls PassNode when it is done, and NextLevel or End follows
 * behind a boss. Maps are stored as a seed and a settings file and built again from them when a
 * run is resumed. OpenRoom remembers the state before each room, and GetSaved falls back on that
 * text while a fight or mini-game is going on. End pays the account out and lets go of the run, so
 * it has to be the last thing that happens to it.
 */
#include "localserver/run/Run.h"

#include <algorithm>

#include "base/PlainText.h"
#include "game/model/map/MapBuilder.h"
#include "game/model/map/MapDataUtils.h"
#include "game/model/records/ProgressRecords.h"
#include "game/model/records/ShopRecords.h"
#include "localserver/account/AccountChanges.h"
#include "localserver/account/DailyTasks.h"
#include "localserver/account/Rankings.h"
#include "localserver/run/Activities.h"
#include "localserver/run/Functions.h"

namespace {

// The most coins that the settlements of one day can bring together.
constexpr int c_coinsADay = 1000;
// These names are also the keys in HasUseFor, RecordAdvert and the rooms' calls of GetADPlayData,
// so they have to change together.
constexpr const char* c_advertPlaces[] = {"GoblinStore", "FightFinishSelectCard", "FightFinishSelectRelic"};

uint32_t DrawSeed(World& world) {
    // The argument of value_or is worked out in either case, so the world's dice are asked even
    // when the script sets the seed.
    return world.script.seed.value_or(uint32_t(world.dice.Seed()));
}

}  // namespace

// The record must exist before the constructor's body runs, because the member `changes` is built
// from it and from the dice.
Run::Run(World& world, Account& account, const NewGameStart2Server& request)
    : world(world), account(account), dice(DrawSeed(world)), data(MakePtr<GameData>()) {
    // These lists belong to the account but apply to one run. A resumed run leaves them as they
    // are.
    account.seenEvents.clear();
    account.usedServices.clear();
    data->chapter = request.chapter;
    data->levelDifficuly = request.difficuly;
    data->playModeType = request.playModeType;
    data->activityModeType = request.activityModeType;
    data->activityKey = request.activityKey;
    data->gameSettingData->mapSelectWithFreePath =
        request.activityModeType == ActivityModeType::WeeklyChallenge;
    data->settlementData = MakePtr<SettlementData>();
    for (const char* place : c_advertPlaces) {
        data->adPlayDatas.push_back(MakePtr<ADPlayData>());
        data->adPlayDatas.back()->type = place;
        data->adPlayDatas.back()->maxPlayTimes = 3;
    }

    const std::string profession = EnumName(request.professionType);
    const ProfessionDataGenerate& row = Tables().professions.Get(profession);
    auto role = MakePtr<GameRoleInfo>();
    role->professionType = request.professionType;
    role->currentHp = role->maxHp = row.m_Life;
    role->money = row.m_Money;
    data->roleInfo = role;
    for (const std::string& key : Tables().professionRules.Get(profession).m_Cards) {
        // The deck starts with the cards at the level the account has them, numbered from 1.
        Ptr<GameCardInfo> card = changes.MakeCard(key, changes.OwnLevel(key));
        card->id = int(role->cardInfos.size()) + 1;
        role->cardInfos.push_back(card);
    }
    std::vector<std::string> relics = ActivityRelics(Tables(), request.activityModeType, request.activityKey);
    // The profession's relics come before those of the activity.
    relics.insert(relics.begin(), row.m_Relic.begin(), row.m_Relic.end());
    for (const std::string& key : relics) {
        role->relicInfos.push_back(MakePtr<GameRelicInfo>());
        role->relicInfos.back()->key = key;
    }
    if (Ptr<GamePetInfo> pet = account.data->GetGamePetInfo(account.data->usePetKey)) {
        // A copy, so that charges used in the run don't touch the account's pet. Without a pet in
        // use, the role has none.
        role->pet = MakePtr<GamePetInfo>(*pet);
        role->pet->remainCount = role->pet->maxRemainCount;
        role->pet->canUse = true;
    }
    // Comes after the chapter has been set, since the level's rule is looked up by it.
    SetUpLevel();
}

Run::Run(World& world, Account& account, const Ptr<GameData>& saved)
    : world(world), account(account), dice(DrawSeed(world)), data(saved) {
    MapRuntimeData& map = *data->mapRuntimeData;
    RandomService::FixRandom random(map.randomSeed);
    // The saved text has no nodes. The same seed and settings file as in SetUpLevel give the same
    // map again, so the saved node numbers still fit.
    map.mapNodes = MapBuilder(Tables().MapSetting(map.mapSettingFile), random).Build();
    // The results of these lookups are dropped. They are made so that missing content fails here
    // and not in the middle of the run.
    Level();
    Tables().groups.Get(map.levelBossKey);
    for (const auto& card : data->roleInfo->cardInfos)
        Tables().cards.Get(card->key);
    for (const auto& relic : data->roleInfo->relicInfos)
        Tables().relics.Get(relic->key);
    if (const Ptr<GamePetInfo>& pet = data->roleInfo->pet) Tables().pets.Get(pet->petKey);
    ShareAdverts();
    if (map.currentPlayNode >= 0) ResumeRoom();
}

// The run counts the adverts for the rooms, too. In the saved text, each of them has a counter of its own.
void Run::ShareAdverts() {
    // Reading the text gives each offer a separate counter. Pointing them back to the run's one
    // lets RecordAdvert raise the number that the offer shows. Offers that are absent or have no
    // advert stay as they are.
    const auto share = [this](auto& offer) {
        if (offer && offer->adPlayData) offer->adPlayData = data->GetADPlayData(offer->adPlayData->type);
    };
    share(data->shopInfo);
    share(data->treasureChestData);
    share(data->rewardData->rewardItemsData);
}

// The record holds the whole state of a shop, bonfire, chest, story page or reward. A fight that is not won
// starts over.
void Run::ResumeRoom() {
    const Ptr<MapNode> node = FindNode(data->mapRuntimeData->currentPlayNode);
    if (!node) throw Error("the saved run stands in a room that its map doesn't have");
    const Ptr<EventRuntimeData>& story = data->eventData->eventRuntimeData;
    // A story can stand for another kind of room than its node on the map.
    room = story ? story->eventMapItemType : node->mapItemType;
    if (data->shopInfo || data->bonfireData || data->treasureChestData) return;
    const bool isStory = story && room == MapItemType::Event;
    const bool isWon = bool(data->rewardData->rewardItemsData);
    // Both can apply: a story's inserted fight may be won while its reward is still open. Then the
    // page and the reward are both taken up.
    if (isStory) event.Resume();
    if (isWon) fight.ResumeReward();
    if (isStory || isWon) return;
    // The player is signing in, and gets the room as part of the run.
    const auto send = std::exchange(account.outbox.OnSend, nullptr);
    // OpenRoom also remembers the state anew. This object has no such text yet, and GetSaved needs
    // it as soon as the fight is open.
    Guard("a saved room can't be opened: ", [&] { OpenRoom(room); });
    account.outbox.OnSend = send;
}

Ptr<MapNode> Run::FindNode(int nodeID) const {
    for (const auto& layer : data->mapRuntimeData->mapNodes)
        for (const auto& node : layer)
            if (node->id == nodeID) return node;
    return nullptr;
}

const LevelRule& Run::Level() const {
    // Chapter 1 with level 2 gives the key "1_2". Looked up each time, so it follows NextLevel.
    return Tables().levels.Get(Concat(data->chapter, '_', data->level));
}

FightPower Run::Power() const {
    // Percentages indexed by the difficulty's number, so a further difficulty needs an entry in
    // both.
    constexpr int lives[] = {100, 120, 140}, damages[] = {100, 112, 125};
    const LevelRule& rule = Level();
    auto difficulty = size_t(data->levelDifficuly);
    // Each endless level adds 20 percent to the base. With difficulty 1 and endless level 2, a
    // life of 100 becomes 100 * 120 / 100 = 120, then 120 * 140 / 100 = 168. Outside endless mode,
    // NextLevel doesn't raise this number.
    int endless = 100 + 20 * data->endlessLevel;
    return {rule.m_Life * lives[difficulty] / 100 * endless / 100,
            rule.m_Damage * damages[difficulty] / 100 * endless / 100};
}

void Run::SetUpLevel() {
    const LevelRule& rule = Level();
    auto map = MakePtr<MapRuntimeData>();
    map->randomSeed = dice.Seed();
    map->mapSettingFile = rule.m_MapSetting;
    // Drawn now and kept in the record, so that the boss stays the same after a restart.
    map->levelBossKey = dice.Pick(rule.m_Boss);
    // The map is built from its own seed and not from the run's dice, so the seed alone is enough
    // to build it again.
    RandomService::FixRandom random(map->randomSeed);
    map->mapNodes = MapBuilder(Tables().MapSetting(map->mapSettingFile), random).Build();
    data->mapRuntimeData = map;
    data->newLevelState = true;
}

void Run::Start() {
    if (data->levelDifficuly != GameDifficulty::Normal) {
        GameSelectDefficultyEffect2Client effects;
        effects.effects.push_back(MakePtr<GameRelicInfo>());
        effects.effects.back()->key = "Difficulty_" + EnumName(data->levelDifficuly);
        Out().Send(effects);
    }
    const StartPresentDataContainer& presents = Tables().startPresents;
    // Only the presents marked as random are drawn from; the others can be chosen in any run.
    std::vector<int> random;
    for (size_t i = 0; i < presents.contentDataItems.size(); ++i)
        if (presents.contentDataItems[i].useRandomOption) random.push_back(int(i));
    data->startPresentData = MakePtr<StartPresentRuntimeData>();
    data->startPresentData->startPresentRandomIndex = dice.Draw(random, presents.randomItemNumber);

    NewGameStart2Client started;
    // Taken after the presents were drawn, so that the client learns of them with the run.
    started.gameData = GetSent();
    Out().Send(started);
}

void Run::SelectPresent(int index) {
    if (!data->startPresentData) return;
    const auto& items = Tables().startPresents.contentDataItems;
    const auto& offered = data->startPresentData->startPresentRandomIndex;
    if (index < 0 || index >= int(items.size())) return;
    const StartPresentContentDataItem& item = items[size_t(index)];
    // A random present counts only if it was among those drawn for this run.
    if (item.useRandomOption && std::find(offered.begin(), offered.end(), index) == offered.end()) return;
    // Cleared before the present is given, so a second choice is ignored, and EnterNode lets the
    // player onto the map. `offered` refers into this object and must not be read from here on.
    data->startPresentData = nullptr;
    changes.Do({"StartPresentData", Concat("present ", index), ToSteps(item.selectItemFunctions)}, {},
               GameCauseChangeType::StartPresent);
    StartPresentSelectItem2Client answer;
    answer.index = index;
    Out().Send(answer);
}

void Run::EnterNode(int nodeID) {
    MapRuntimeData& map = *data->mapRuntimeData;
    const Ptr<MapNode> node = FindNode(nodeID);
    // One room at a time, and none before the start present has been chosen. A node number of 0 or
    // more means that a room is open.
    if (!node || map.currentPlayNode >= 0 || data->startPresentData) return;
    bool freePath = data->gameSettingData && data->gameSettingData->mapSelectWithFreePath;
    if (!MapDataUtils::CanEnterMapNode(map, *node, map.topPassNode, freePath)) return;

    // Set before OpenRoom takes its snapshot. A run restored from it then still stands in this
    // room, and ResumeRoom opens it again.
    map.currentPlayNode = nodeID;
    data->newLevelState = false;
    // A scripted kind replaces the map's for one room.
    MapItemType kind = world.script.nextRoom.value_or(node->mapItemType);
    world.script.nextRoom.reset();
    OpenRoom(kind);
    // Goes out after the messages that the room itself sent while opening.
    MapEnterNode2Client entered;
    entered.nodeID = nodeID;
    Out().Send(entered);
}

void Run::OpenRoom(MapItemType kind) {
    // Set first, because a fight chooses its monsters by it.
    room = kind;
    // Must come before the room opens, so that the remembered state holds nothing of the fight or
    // game to come.
    Remember();
    switch (kind) {
        case MapItemType::Bonfire:
            return bonfire.Open();
        case MapItemType::Event:
            return event.Open();
        case MapItemType::Shop:
            return shop.Open();
        case MapItemType::TreasureChest:
            return chest.Open(false);
        // The kinds not named above are fights: little monsters, little bosses and bosses.
        default:
            return fight.Open();
    }
}

void Run::PassNode() {
    MapRuntimeData& map = *data->mapRuntimeData;
    // A second call finds no open room, so a node can't be counted twice.
    if (map.currentPlayNode < 0) return;
    MapNodePass2Client passed;
    passed.mapNodePassID = map.currentPlayNode;
    map.passNodeIDs.push_back(map.currentPlayNode);
    map.topPassNode = map.currentPlayNode;
    map.currentPlayNode = -1;
    ++Figures().passMapNodeCount;
    // What is left of a room would make ResumeRoom take the next one for it. The event data is
    // replaced and not set to null, because ResumeRoom and GetSaved read through it.
    data->bonfireData = nullptr;
    data->shopInfo = nullptr;
    data->treasureChestData = nullptr;
    data->eventData = MakePtr<EventData>();
    data->rewardData->rewardItemsData = nullptr;
    Out().Send(passed);
}

bool Run::IsLastLevel() const {
    int levels = Tables().chapters.Get(std::to_string(data->chapter)).m_LevelNum;
    // Levels count from 0: with three levels, level 2 is the last, as 2 + 1 >= 3. An endless run
    // has no last level.
    return data->playModeType == GamePlayModeType::Normal && data->level + 1 >= levels;
}

void Run::NextLevel() {
    ++Figures().passLevelCount;
    // Goes 0, 1, 2 and back to 0. The round matters to endless runs, whose growing strength comes
    // from endlessLevel.
    data->level = data->level < 2 ? data->level + 1 : 0;
    if (data->playModeType == GamePlayModeType::Endless) ++data->endlessLevel;
    data->roleInfo->currentHp = data->roleInfo->maxHp;
    // After the level has changed, because the rule for the new map is looked up by it.
    SetUpLevel();
    NextLevelData2Client next;
    next.mapRuntimeData = GetSent()->mapRuntimeData;
    Out().Send(next);
}

void Run::GiveUp() {
    End(false);
}

int Run::Score() const {
    const SettlementData& figures = *data->settlementData;
    int score = figures.passLevelCount * 300 + figures.passMapNodeCount * 10 +
                figures.killLittleMonsterCount * 5 + figures.killLittleBossCount * 25 +
                figures.killBossCount * 100 + figures.getRelicCount * 5;
    // Adds 30 percent for each step of difficulty. One level, 10 nodes, 12 little monsters, 2
    // little bosses, a boss and 4 relics make 300 + 100 + 60 + 50 + 100 + 20 = 630, and with
    // difficulty 1 that is 630 * 13 / 10 = 819.
    return score * (10 + 3 * int(data->levelDifficuly)) / 10;
}

void Run::End(bool passesAll) {
    if (isOver) return;
    // Set at once, so that a run is settled and paid out a single time.
    isOver = true;
    DailyTasks::StartDay(world, account);  // after midnight, this run counts for the new day
    SettlementData& figures = Figures();
    if (passesAll) {
        ++figures.passLevelCount;
        ++figures.passMapNodeCount;  // the last boss; nothing leads on from there
    }
    // After the last boss has been added above, so that the score includes it.
    figures.score = Score();
    // Compared before CountStatistics raises the highest score to this one.
    figures.newScore = figures.score > account.data->statisticsData->highestScore;
    figures.todayLimitCoinNumber = c_coinsADay;
    // A fifth of the score, cut to what the day has left. A score of 819 gives 163 coins, but only
    // 100 if the account already got 900 today; the debris is then 50.
    figures.coin = std::min(figures.score / 5, std::max(0, c_coinsADay - account.coinsToday));
    figures.coinlimitState = account.coinsToday + figures.coin >= c_coinsADay;
    figures.debris = figures.coin / 2;  // so the daily limit holds for both
    if (passesAll) {
        figures.packageInfos.push_back(MakePtr<CardPackageInfo>());
        figures.packageInfos.back()->id = "CardBagRare";
        figures.packageInfos.back()->number = 1;
    }
    GameOverData2Client over;
    over.passAllLevel = passesAll;
    over.settlementData = data->settlementData;
    Out().Send(over);

    AccountChanges progress(Tables(), account);
    account.coinsToday += figures.coin;
    progress.ChangeCoin(figures.coin, UserCauseChangeType::Settlement);
    progress.ChangeDebris(figures.debris, UserCauseChangeType::Settlement);
    for (const auto& package : figures.packageInfos)
        progress.ChangePackages(package->id, package->number, UserCauseChangeType::Settlement);
    CountStatistics(passesAll);
    Rankings::Enter(account, *data, figures.score);
    // A run given up before its first node doesn't count as played.
    if (figures.passMapNodeCount > 0) progress.Count(Deed::PlayRun);
    progress.Count(Deed::PassNode, figures.passMapNodeCount);
    if (passesAll) {
        progress.Count(Deed::WinRun);
        // The name is put together from the difficulty's, so each difficulty needs a deed called
        // "Win" with its name.
        progress.Count(PlainText::ToEnum<Deed>("Win" + EnumName(data->levelDifficuly)));
        Unlock(progress);
    }
    account.run = nullptr;  // whoever called keeps it alive
}

void Run::CountStatistics(bool passesAll) {
    const SettlementData& figures = Figures();
    StatisticsData& all = *account.data->statisticsData;
    auto difficulty = size_t(data->levelDifficuly);
    // Both lists are in the order of the difficulty's numbers, which index them below.
    int* victories[] = {&all.normaTotalVictoriesNumber, &all.hardTotalVictoriesNumber,
                        &all.heroTotalVictoriesNumber};
    int* layers[] = {&all.normalTopLayer, &all.hardTopLayer, &all.heroTopLayer};
    // Needs the number of runs before this one, so it comes ahead of the increment. An average of
    // 10 over 4 runs and 20 nodes now give (10 * 4 + 20) / 5 = 12.
    all.averageLevel = (all.averageLevel * float(all.totalGameNumber) + float(figures.passMapNodeCount)) /
                       float(all.totalGameNumber + 1);
    ++all.totalGameNumber;
    all.totalNodesPassedNumber += figures.passMapNodeCount;
    all.totalDefeatedBosses += figures.killBossCount;
    all.totalDefeatedLittleBosses += figures.killLittleBossCount;
    all.totalDefeatedEnemiesNumber += figures.killLittleMonsterCount;
    all.highestScore = std::max(all.highestScore, figures.score);
    *victories[difficulty] += passesAll;
    *layers[difficulty] = std::max(*layers[difficulty], figures.passMapNodeCount);
    UpdateStatistics2Client update;
    update.statisticsData = MakePtr<StatisticsData>(all);
    Out().Send(update);
}

// A victory opens the next difficulty and the next chapter, each in both modes.
void Run::Unlock(AccountChanges& progress) {
    if (data->chapter < 0) return;
    std::vector<GameUnlockData> entries;
    const auto harder = static_cast<GameDifficulty>(int(data->levelDifficuly) + 1);
    for (GamePlayModeType mode : {GamePlayModeType::Normal, GamePlayModeType::Endless}) {
        // Nothing is harder than Hero, so `harder` isn't used there. Winning chapter 1 on Normal
        // gives up to four entries: the next difficulty of chapter 1 and Normal in chapter 2, each
        // in two modes.
        if (data->levelDifficuly != GameDifficulty::Hero) entries.push_back({data->chapter, harder, mode});
        if (Tables().chapters.Find(std::to_string(data->chapter + 1)))
            entries.push_back({data->chapter + 1, GameDifficulty::Normal, mode});
    }
    progress.Unlock(entries);
}

// Whether an advert can bring anything. The player may have left what it was for.
static bool HasUseFor(const GameData& run, const std::string& advert) {
    const Ptr<TreasureChestStart2Client>& chest = run.treasureChestData;
    const Ptr<RewardItemsData>& reward = run.rewardData->rewardItemsData;
    if (advert == "GoblinStore") return bool(run.shopInfo);
    if (advert == "FightFinishSelectRelic") return chest && chest->adPlayData;
    // The cards must still be open to choice. Other advert names bring nothing.
    return advert == "FightFinishSelectCard" && reward && reward->cardSelectNum > 0;
}

void Run::RecordAdvert(const std::string& type) {
    Ptr<ADPlayData> advert = data->GetADPlayData(type);
    if (!advert || !advert->CanPlayAD()) return;
    // An advert without use isn't counted against the limit, but the client still gets its answer.
    if (HasUseFor(*data, type)) {
        // Raised before the room acts. The rooms' offers share this counter, so what they send
        // already shows the new number.
        ++advert->playTimes;
        if (type == "GoblinStore") shop.RewardAdvert();
        if (type == "FightFinishSelectRelic") chest.Refill();
        if (type == "FightFinishSelectCard") fight.RefreshReward();
    }
    ADPlayData2Client answer;
    answer.data = MakePtr<ADPlayData>(*advert);
    Out().Send(answer);
}

Ptr<GameData> Run::GetSent() const {
    auto sent = MakePtr<GameData>(*data);
    if (data->mapRuntimeData) {
        // Copying the record copies only pointers. The map needs a copy of its own, or clearing
        // the nodes would empty the map being played.
        sent->mapRuntimeData = MakePtr<MapRuntimeData>(*data->mapRuntimeData);
        sent->mapRuntimeData->mapNodes.clear();
    }
    return sent;
}

// As text, because the run's parts go on changing.
void Run::Remember() {
    beforeGame = JsonUtils::ToJson(*GetSent());
}

void Run::RememberRevive() {
    // During a fight this is the remembered state, read back from its text. It gets the used
    // revive and full health, so after a restart the fight begins again with the revive spent.
    const Ptr<GameData> before = GetSaved();
    before->resurgenceStateData->resurgenceTimes = data->resurgenceStateData->resurgenceTimes;
    before->roleInfo->currentHp = before->roleInfo->maxHp;
    beforeGame = JsonUtils::ToJson(*before);
}

Ptr<GameData> Run::GetSaved() const {
    const Ptr<EventRuntimeData>& story = data->eventData->eventRuntimeData;
    // Once there is a reward, the fight is won and the current state can be saved as it stands.
    const bool isFighting = data->fightData && !data->rewardData->rewardItemsData;
    const bool isInGame = isFighting || (story && story->insertGameType == DialogInsertGameType::miniGame);
    // Going through text also makes the result independent of the running game. Null if the text
    // can't be read.
    auto saved = JsonUtils::FromJson<GameData>(isInGame ? beforeGame : JsonUtils::ToJson(*GetSent()));
    return saved ? MakePtr<GameData>(std::move(*saved)) : nullptr;
}
