#include "game/model/rows/RowTypes.h"

#include "game/model/dialog/MiniGames.h"
#include "game/model/map/MapRuntimeData.h"
#include "game/model/map/MapSettingData.h"
#include "game/model/records/PublishedDispatch.h"
#include "game/model/rows/CardRows.h"
#include "game/model/rows/FightRows.h"
#include "game/model/rows/ProgressRows.h"
#include "game/model/rows/RunRows.h"
#include "game/model/rows/StoreRows.h"

void RegisterRowTypes() {
    // The tables name these in their type rows.
    Types::RegisterEnum<CardType>("CardType");
    Types::RegisterEnum<CardQualityType>("CardQualityType");
    Types::RegisterEnum<MonsterType>("MonsterType");
    Types::RegisterEnum<RelicType>("RelicType");
    Types::RegisterEnum<GameDifficulty>("GameDifficulty");
    Types::RegisterEnum<DailyTaskAwardType>("DailyTaskAwardType");
    Types::RegisterEnum<UserRewardType>("UserRewardType");
    Types::RegisterEnum<AchievementType>("AchievementType");
    Types::RegisterEnum<EventRarityType>("EventRarityType");
    Types::RegisterEnum<ProductsType>("ProductsType");
    Types::RegisterEnum<PriceType>("PriceType");
    Types::RegisterEnum<ReloadResType>("ReloadResType");

    Types::Register<CardDataGenerate>("CardDataGenerate");
    Types::Register<CardKeyGenerate>("CardKeyGenerate");
    Types::Register<DebrisUnlockCardDataGenerate>("DebrisUnlockCardDataGenerate");
    Types::Register<BuffDataGenerate>("BuffDataGenerate");
    Types::Register<SkillEffectDataGenerate>("SkillEffectDataGenerate");
    Types::Register<MonsterDataGenerate>("MonsterDataGenerate");
    Types::Register<RandomMonsterDataGenerate>("RandomMonsterDataGenerate");
    Types::Register<TrapDataGenerate>("TrapDataGenerate");
    Types::Register<IntentionInfoGenerate>("IntentionInfoGenerate");
    Types::Register<PetDataGenerate>("PetDataGenerate");
    Types::Register<RelicDataGenerate>("RelicDataGenerate");
    Types::Register<ProfessionDataGenerate>("ProfessionDataGenerate");
    Types::Register<ChapterGenerate>("ChapterGenerate");
    Types::Register<DifficultyModeDataGenerate>("DifficultyModeDataGenerate");
    Types::Register<StoryTalkDataGenerate>("StoryTalkDataGenerate");
    Types::Register<BonfireEventConfigDataGenerate>("BonfireEventConfigDataGenerate");
    Types::Register<RewardItemDataGenerate>("RewardItemDataGenerate");
    Types::Register<TipsDataGenerate>("TipsDataGenerate");
    Types::Register<TreasureChestDataGenerate>("TreasureChestDataGenerate");
    Types::Register<RelicTypePriceDataGenerate>("RelicTypePriceDataGenerate");
    Types::Register<RewardCardDataGenerate>("RewardCardDataGenerate");
    Types::Register<GameShopDataGenerate>("GameShopDataGenerate");
    Types::Register<DialogGameDataGenerate>("DialogGameDataGenerate");
    Types::Register<GameEventNodeDataGenerate>("GameEventNodeDataGenerate");
    Types::Register<MysteryShopDataGenerate>("MysteryShopDataGenerate");
    Types::Register<StoreDataGenerate>("StoreDataGenerate");
    Types::Register<GiftDataGenerate>("GiftDataGenerate");
    Types::Register<DailyTaskDataGenerate>("DailyTaskDataGenerate");
    Types::Register<DailyTaskServiceGenerate>("DailyTaskServiceGenerate");
    Types::Register<AchievementDataGenerate>("AchievementDataGenerate");
    Types::Register<AchievementRewardDataGenerate>("AchievementRewardDataGenerate");
    Types::Register<ActivityDataGenerate>("ActivityDataGenerate");
    Types::Register<CommunityURLDataGenerate>("CommunityURLDataGenerate");
    Types::Register<PreloadResourcesDataGenerate>("PreloadResourcesDataGenerate");
}

void RegisterMapTypes() {
    Types::Register<MapNode>("MapNode");
    Types::Register<MapRuntimeData>("MapRuntimeData");
    Types::Register<MapRandomCreateSettingData>("MapRandomCreateSettingData");
    Types::Register<MiniGameSettingData>("MiniGameSettingData");
    // Named by the setting files of the mini-games.
    Types::Register<MiniGameSettingData_ClickGame>("MiniGameSettingData_ClickGame");
    Types::Register<MiniGameSettingData_LuckyChooseCard>("MiniGameSettingData_LuckyChooseCard");
    Types::Register<MiniGameSettingData_TheLuckyRoller>("MiniGameSettingData_TheLuckyRoller");
}
