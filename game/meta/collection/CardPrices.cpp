/*
 * Looks up a card's prices by its quality and compares them with what the player has. Level and
 * spare copies are taken when the object is made, debris at each question, so make a new object
 * once the card has changed.
 */
#include "game/meta/collection/CardPrices.h"

#include "base/Logger.h"
#include "framework/data/tables/DataGenerateManager.h"
#include "game/model/player/Player.h"
#include "game/model/rows/CardRows.h"

namespace {

bool HasDebris(int price) {
    // A price of -1 means that there is none; without the first test everyone could afford it.
    return price >= 0 && Player::GetUserData() && Player::GetUserData()->debris >= price;
}

int AtLevel(const std::vector<int>& entries, int level) {
    // Level -1 is still locked and 3 is the top; neither has an entry to warn about.
    if (level < 0 || level >= CardPrices::c_highestLevel) return -1;
    if (level < std::ssize(entries)) return entries[size_t(level)];
    Logger::Warning(Concat("DebrisUnlockCardData has no entry for level ", level));
    return -1;
}

}  // namespace

CardPrices::CardPrices(GameCardInfo& card)
    : row(DataGenerateManager<DebrisUnlockCardDataGenerate>::GetData(
          EnumName(card.GetData()->m_qualityType))),
      level(card.level),
      spareCopies(card.number - 1),
      isCurse(card.GetData()->m_CardType == CardType::Disturb) {}

int CardPrices::GetUnlockPrice() const {
    return row->m_debris;
}

int CardPrices::GetLevelUpPrice() const {
    return AtLevel(row->m_LevelUpPrice, level);
}

int CardPrices::GetCopiesToEat() const {
    return AtLevel(row->m_LevelUpNumber, level);
}

int CardPrices::GetDebrisPerCopy() const {
    return row->m_unlockedCardCompensateSebris;
}

bool CardPrices::HasUnlockPrice() const {
    return HasDebris(GetUnlockPrice());
}

bool CardPrices::CanUnlock() const {
    return level < 0 && !isCurse && HasUnlockPrice();
}

bool CardPrices::CanLevelUpWithDebris() const {
    return !isCurse && HasDebris(GetLevelUpPrice());
}

bool CardPrices::CanLevelUpWithCopies() const {
    // With number 3 two copies are spare: a price of 2 passes, 3 does not.
    const int copies = GetCopiesToEat();
    return !isCurse && copies >= 0 && copies <= spareCopies;
}
