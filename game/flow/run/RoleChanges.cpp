/*
 * Brings the role in line with the server's records, one overload for each kind. Numbers arrive as
 * new totals, not differences, so the same record twice changes nothing more; relics and cards are
 * added or removed one by one, so there a repeated addition would leave a second entry. GameStatus
 * calls these with the role of the current run.
 */
#include "game/flow/run/RoleChanges.h"

#include "framework/ui/UIManager.h"
#include "game/run/bar/GamePlayerStateWindow.h"

void RoleChanges::Apply(GameRoleInfo& role, const GeneralHPChange2Client& e) {
    role.currentHp = e.currentHp;
    GamePlayerStateWindow::UpdateUI();
}

void RoleChanges::Apply(GameRoleInfo& role, const GeneralMaxHPChange2Client& e) {
    role.SetMaxHp(e.maxHP);
    // Written after SetMaxHp, so the server's value stands whatever that call does to the current
    // one.
    role.currentHp = e.currentHp;
    GamePlayerStateWindow::UpdateUI();
}

void RoleChanges::Apply(GameRoleInfo& role, const GeneralMoneyChange2Client& e) {
    role.money = e.nowValue;
    GamePlayerStateWindow::UpdateUI();
}

void RoleChanges::Apply(GameRoleInfo& role, const GeneralStrengthChange2Client& e) {
    role.strength = e.nowValue;
}

void RoleChanges::Apply(GameRoleInfo& role, const GeneralWisdomChange2Client& e) {
    role.wisdom = e.nowValue;
}

void RoleChanges::Apply(GameRoleInfo& role, const GeneralSkillChange2Client& e) {
    role.skill = e.nowValue;
}

void RoleChanges::Apply(GameRoleInfo& role, const GeneralRelicChange2Client& e) {
    // Removal goes by key, as the relic in the record need not be the same object as the one the
    // role holds.
    const GameRelicInfo& relic = *e.relicInfo;
    if (e.addRelic)
        role.relicInfos.push_back(e.relicInfo);
    else
        role.RemoveRelic(relic.key);
}

void RoleChanges::Apply(GameRoleInfo& role, const GeneralCardsChange2Client& e) {
    for (const Ptr<GameCardInfo>& card : e.cardInfos) {
        // Removal compares ids and takes out every match: from 3, 5, 8 a record with 5 leaves 3,
        // 8. An id that the role lacks changes nothing.
        if (e.addCard)
            role.cardInfos.push_back(card);
        else
            std::erase_if(role.cardInfos, [&](const Ptr<GameCardInfo>& own) { return own->id == card->id; });
    }
}

void RoleChanges::Apply(GameRoleInfo& role, const GeneralUpgradeCard2Client& e) {
    for (const Ptr<GameCardInfo>& card : e.cardInfos)
        role.UpgradeCard(*card);
}

void RoleChanges::Apply(GameRoleInfo& role, const GeneralRecoverCardAllLossCount2Client& e) {
    for (const Ptr<GameCardInfo>& card : e.cardInfos)
        for (const Ptr<GameCardInfo>& own : role.cardInfos) {
            // The search doesn't stop at the first match, and a card that the role doesn't hold is
            // passed over.
            if (own->id != card->id) continue;
            // Copied before the refresh, so that this already finds the new count.
            own->lossCount = card->lossCount;
            own->RefreshCardInfo();
        }
}

void RoleChanges::Apply(GameRoleInfo& role, const GeneralPetLevelUp2Client& e) {
    role.pet->level = e.newLevel;
}

void RoleChanges::Apply(GameRoleInfo& role, const GeneralPetRemainChange2Client& e) {
    role.pet->remainCount = e.nowValue;
}

void RoleChanges::Apply(GameRoleInfo& role, const GeneralPetMaxRemainChange2Client& e) {
    role.pet->maxRemainCount = e.nowValue;
    // Of the three pet records, only this one updates the bar from here, and only if the bar is
    // open.
    if (const auto bar = UIManager::GetUI<GamePlayerStateWindow>()) bar->UpdateGameUIValue();
}
