// The guides that the menu's state calls for.

#include <algorithm>

#include "framework/data/tables/DataGenerateManager.h"
#include "game/meta/menu/MainStatus.h"
#include "game/model/player/Player.h"
#include "game/model/rows/CardRows.h"
#include "game/model/rows/FightRows.h"
#include "game/run/guide/GuideSyetem.h"

void MainStatus::RegisterGuides() {
    GuideSyetem& guides = GuideSyetem::GetInstance();
    UserData& account = *Player::GetUserData();
    guides.AddTriggerGuideByStartKey("FirstGuide");
    if (account.IsHaveFinishTask()) {
        const auto& passed = account.GetNetGuideData()->guidePassData;
        const bool isSecond =
            std::ranges::find(passed, guides.GetConfigKeyByStartKey("GetNewTask")) != passed.end();
        // The tasks may pop up, and the reward be claimed, before the menu is free for the guide.
        const CallBackR<bool> isStillUnclaimed = [] { return Player::GetUserData()->IsHaveFinishTask(); };
        guides.AddTriggerGuideByStartKey(isSecond ? "GetNewTask1" : "GetNewTask", isStillUnclaimed);
    }
    RegisterPetGuide();
    RegisterCardLevelGuide();
}

// Null if the table lacks the row.
template <class Row>
static Ptr<Row> FindRow(const std::string& key) {
    return DataGenerateManager<Row>::GetExistKey(key) ? DataGenerateManager<Row>::GetData(key) : nullptr;
}

void MainStatus::RegisterPetGuide() {
    if (!firstPetData) firstPetData = FindRow<PetDataGenerate>("Pet_01");
    if (!firstPetData) return Logger::Error("获取宠物配置数据失败!!!");
    // Who has found the way to the pets needs no guide.
    const CallBackR<bool> canBuy = [price = firstPetData->m_price] {
        const UserData& account = *Player::GetUserData();
        return account.buyPets.empty() && account.coin >= price;
    };
    if (canBuy()) GuideSyetem::GetInstance().AddTriggerGuideByStartKey("BuyPet", canBuy);
}

void MainStatus::RegisterCardLevelGuide() {
    if (!debrisUnlockCardDataGenerate)
        debrisUnlockCardDataGenerate = FindRow<DebrisUnlockCardDataGenerate>("White");
    if (!debrisUnlockCardDataGenerate) return Logger::Error("获取卡牌升级配置数据失败!!!");
    if (Player::GetUserData()->debris >= debrisUnlockCardDataGenerate->m_LevelUpPrice.at(0))
        GuideSyetem::GetInstance().AddTriggerGuideByStartKey("LevelUpCard");
}
