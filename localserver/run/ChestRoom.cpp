#include "localserver/run/ChestRoom.h"

#include <algorithm>

#include "game/model/records/ResultCodes.h"
#include "localserver/run/Run.h"

void ChestRoom::Open(bool isBoss) {
    Fill(isBoss, {});
}

void ChestRoom::Fill(bool isBoss, const std::vector<std::string>& excluded) {
    constexpr int offered = 3;
    const TreasureChestDataGenerate& row = run.Tables().chests.Get(isBoss ? "Boss" : "Normal");
    const auto draw = [&](const std::vector<std::string>& others) {
        return run.Changes().DrawRelics(offered, row.m_relicTypes, row.m_probabilitys, others);
    };
    TreasureChestStart2Client chest;
    chest.bossTreasureChestRewardState = isBoss;
    if (!isBoss && run.IsLastLevel()) chest.selectTimes = 2;
    chest.goodsKeys = draw(excluded);
    // An advert swaps the relics for others. Nobody watches one for fewer, or for none.
    if (!chest.goodsKeys.empty() && draw(chest.goodsKeys).size() >= chest.goodsKeys.size())
        chest.adPlayData = run.Data().GetADPlayData("FightFinishSelectRelic");
    // The relics of the bosses are few and soon taken, so lesser ones fill up the chest.
    const TreasureChestDataGenerate& lesser = run.Tables().chests.Get("Normal");
    std::vector<std::string> others = excluded;
    others.insert(others.end(), chest.goodsKeys.begin(), chest.goodsKeys.end());
    for (const std::string& key : run.Changes().DrawRelics(
             offered - int(chest.goodsKeys.size()), lesser.m_relicTypes, lesser.m_probabilitys, others))
        chest.goodsKeys.push_back(key);
    chest.selectTimes = std::clamp(int(chest.goodsKeys.size()), 1, chest.selectTimes);
    run.Data().treasureChestData = MakePtr<TreasureChestStart2Client>(chest);
    run.Data().inBossTreasureChestReward = isBoss;
    run.Out().Send(chest);
}

void ChestRoom::Refill() {
    const Ptr<TreasureChestStart2Client> chest = run.Data().treasureChestData;
    if (chest && chest->adPlayData) Fill(run.Data().inBossTreasureChestReward, chest->goodsKeys);
}

void ChestRoom::Receive(const TreasureChestSelect2Server& request) {
    Ptr<TreasureChestStart2Client> chest = run.Data().treasureChestData;
    if (!chest)
        return run.Out().SendCode<TreasureChestSelect2Client>(MessageErrorCode::NoRelicInTreasureChest);
    // An advert may have swapped the relics since the player chose.
    const auto isOffered = [&](const std::string& key) {
        return std::ranges::count(chest->goodsKeys, key) > 0;
    };
    if (!std::ranges::all_of(request.selectGoodsKeys, isOffered))
        return run.Out().SendCode<ErrorMessage>(MessageErrorCode::NoRelicInTreasureChest);
    if (chest->goodsKeys.empty()) run.Changes().ChangeMoney(RunChanges::GoldForRelic);
    int left = chest->selectTimes;
    for (const std::string& key : request.selectGoodsKeys) {
        if (std::erase(chest->goodsKeys, key) == 0 || left-- <= 0) continue;
        run.Changes().AddRelic(key, GameCauseChangeType::TreasureChests);
    }
    bool isBoss = run.Data().inBossTreasureChestReward;
    run.Data().inBossTreasureChestReward = false;
    ++(isBoss ? run.Figures().bossTreasureChestCount : run.Figures().littleTreasureChestCount);
    run.PassNode();
    if (isBoss) run.NextLevel();
    run.Out().SendCode<TreasureChestSelect2Client>(0);
}
