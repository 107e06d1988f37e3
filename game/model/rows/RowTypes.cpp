/*
 * Fills the type registry with the enums and classes that data files refer to, so that later
 * loading can find them. RegisterRowTypes covers the table rows and their enums, and
 * RegisterMapTypes covers the map and the mini-games. Both only make registrations and read no
 * data, so they have to run before anything that looks these types up.
 */
#include "game/model/rows/RowTypes.h"

#include "game/model/dialog/MiniGames.h"
#include "game/model/map/MapRuntimeData.h"
#include "game/model/map/MapSettingData.h"
#include "game/model/records/PublishedDispatch.h"
#include "game/model/rows/CardRows.h"
#include "game/model/rows/FightRows.h"
#include "game/model/rows/GuideRows.h"
#include "game/model/rows/ProgressRows.h"
#include "game/model/rows/RunRows.h"
#include "game/model/rows/StoreRows.h"

// A new row class needs its header included above and a line here. Each enum is registered ahead
// of the row classes that have a field of it; keep to that order when adding one.
void RegisterRowTypes() {
    // The tables name these in their type rows.
    Types::RegisterEnum<CardType>();
    Types::RegisterEnum<CardQualityType>();
    Types::RegisterEnum<MonsterType>();
    Types::RegisterEnum<RelicType>();
    Types::RegisterEnum<GameDifficulty>();
    Types::RegisterEnum<DailyTaskAwardType>();
    Types::RegisterEnum<UserRewardType>();
    Types::RegisterEnum<AchievementType>();
    Types::RegisterEnum<EventRarityType>();
    Types::RegisterEnum<ProductsType>();
    Types::RegisterEnum<PriceType>();

    Types::Register<CardDataGenerate>();
    Types::Register<CardKeyGenerate>();
    Types::Register<DebrisUnlockCardDataGenerate>();
    Types::Register<BuffDataGenerate>();
    Types::Register<SkillEffectDataGenerate>();
    Types::Register<MonsterDataGenerate>();
    Types::Register<RandomMonsterDataGenerate>();
    Types::Register<TrapDataGenerate>();
    Types::Register<IntentionInfoGenerate>();
    Types::Register<PetDataGenerate>();
    Types::Register<RelicDataGenerate>();
    Types::Register<ProfessionDataGenerate>();
    Types::Register<ChapterGenerate>();
    Types::Register<DifficultyModeDataGenerate>();
    Types::Register<StoryTalkDataGenerate>();
    Types::Register<BonfireEventConfigDataGenerate>();
    Types::Register<RewardItemDataGenerate>();
    Types::Register<TipsDataGenerate>();
    Types::Register<TreasureChestDataGenerate>();
    Types::Register<RelicTypePriceDataGenerate>();
    Types::Register<RewardCardDataGenerate>();
    Types::Register<GameShopDataGenerate>();
    Types::Register<DialogGameDataGenerate>();
    Types::Register<GameEventNodeDataGenerate>();
    Types::Register<MysteryShopDataGenerate>();
    Types::Register<StoreDataGenerate>();
    // The only row registered with an extra call: it marks m_Relic by its column name. The name is
    // a plain string, so the compiler will not notice if the field in GiftDataGenerate is renamed;
    // change both together.
    Types::Register<GiftDataGenerate>().TypedColumn("m_Relic");
    // Stands here and not with the enums above because it is declared in GuideRows.h, next to
    // GuideDataGenerate, whose m_TalkerPos uses it.
    Types::RegisterEnum<TalkerPosition>();
    Types::Register<GuideDataGenerate>();
    Types::Register<DailyTaskDataGenerate>();
    Types::Register<DailyTaskServiceGenerate>();
    Types::Register<AchievementDataGenerate>();
    Types::Register<AchievementRewardDataGenerate>();
    Types::Register<ActivityDataGenerate>();
    Types::Register<CommunityURLDataGenerate>();
}

// Separate from the rows because these classes hold map state and settings and not lines of a
// table.
void RegisterMapTypes() {
    Types::Register<MapNode>();
    Types::Register<MapRuntimeData>();
    Types::Register<MapRandomCreateSettingData>();
    Types::Register<MiniGameSettingData>();
    // Named by the setting files of the mini-games.
    Types::Register<MiniGameSettingData_ClickGame>();
    // The concrete settings are registered besides MiniGameSettingData itself, since a setting
    // file names the kind it holds. A new mini-game with its own settings class needs a line here.
    Types::Register<MiniGameSettingData_LuckyChooseCard>();
    Types::Register<MiniGameSettingData_TheLuckyRoller>();
}
