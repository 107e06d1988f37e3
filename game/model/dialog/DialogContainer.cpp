/*
 * Gathers the cards that a dialog option offers and finds the pages of a dialog. Each filter draws
 * on one source: a named card, the collection, the deck of the run or the card table. The results
 * are joined in filter order, so a card that two filters let through is listed twice.
 */
#include "game/model/dialog/DialogContainer.h"

#include <algorithm>

#include "framework/data/tables/DataGenerateManager.h"
#include "game/model/player/Player.h"
#include "game/model/rows/CardRows.h"

namespace {

// A copy of the card as the player owns it, or a new one of the lowest level.
Ptr<GameCardInfo> OwnedOrNew(const std::string& key) {
    // A copy, so that callers can change the id without touching the player's own card.
    if (Ptr<GameCardInfo> owned = Player::GetUserData()->GetUnlockedCard(key))
        return MakePtr<GameCardInfo>(*owned);
    auto card = MakePtr<GameCardInfo>(key);
    // The constructor built the card at level -1, which reads the same table entries and text as
    // level 0, so nothing has to be rebuilt.
    card->level = 0;
    return card;
}

void AddFromCollection(const FilterCardData& filter, std::vector<Ptr<GameCardInfo>>& cards) {
    for (const auto& owned : Player::GetUserData()->cards) {
        if (!ConditionContentItem::FilterCard(filter, *owned->GetData())) continue;
        auto card = MakePtr<GameCardInfo>(owned->key);
        card->level = owned->level;
        card->id = -1;
        cards.push_back(card);
    }
}

void AddFromDeck(const FilterCardData& filter, std::vector<Ptr<GameCardInfo>>& cards) {
    // These are the deck's own cards, not copies, so a change to one of them reaches the deck.
    // Only this source heeds isLevelUpCard.
    for (const auto& card : Player::GetGameData()->roleInfo->cardInfos)
        if (ConditionContentItem::FilterCard(filter, *card->GetData()) &&
            (!filter.isLevelUpCard || card->CanLevelUP()))
            cards.push_back(card);
}

void AddFromTable(const FilterCardData& filter, std::vector<Ptr<GameCardInfo>>& cards) {
    const std::string profession = EnumName(Player::GetGameData()->roleInfo->professionType);
    for (const auto& row : DataGenerateManager<CardDataGenerate>::GetAllDataList()) {
        if (!ConditionContentItem::FilterCard(filter, *row)) continue;
        // The row names its profession as text, hence the enum's name above. Neutral cards suit
        // every profession.
        if (row->m_Profession != profession && row->m_Profession != "Neutrality") continue;
        cards.push_back(OwnedOrNew(row->m_key));
        cards.back()->id = -1;
    }
}

}  // namespace

bool ConditionContentItem::GetIsLevelUp() const {
    const auto& filters = dialogChooseCardData.filterCardDatas;
    return std::any_of(filters.begin(), filters.end(),
                       [](const FilterCardData& f) { return f.isLevelUpCard; });
}

std::vector<Ptr<GameCardInfo>> ConditionContentItem::GetFilterChooseCards() const {
    std::vector<Ptr<GameCardInfo>> cards;
    // A named card goes in without passing FilterCard, and its source setting is ignored.
    for (const FilterCardData& filter : dialogChooseCardData.filterCardDatas) {
        if (!filter.cardKey.empty())
            cards.push_back(OwnedOrNew(filter.cardKey));
        else if (filter.cardResouceFromType == CardResouceFromType::UnlockCard)
            AddFromCollection(filter, cards);
        else if (filter.cardResouceFromType == CardResouceFromType::GamePlayerHave)
            AddFromDeck(filter, cards);
        else
            AddFromTable(filter, cards);
    }
    return cards;
}

bool ConditionContentItem::FilterCard(const FilterCardData& filter, const CardDataGenerate& row) {
    auto contains = [](const auto& list, const auto& value) {
        return std::find(list.begin(), list.end(), value) != list.end();
    };
    // Type and tags must both fit, but one shared tag is enough: a row tagged A and B passes a
    // filter for B.
    if (!filter.cardTypes.empty() && !contains(filter.cardTypes, row.m_CardType)) return false;
    if (filter.cardTag.empty()) return true;
    if (row.m_Tag.empty()) return contains(filter.cardTag, std::string("null"));
    return std::any_of(row.m_Tag.begin(), row.m_Tag.end(),
                       [&](const std::string& tag) { return contains(filter.cardTag, tag); });
}

Ptr<DialogContentItem> DialogContainer::GetContentItem(int id) const {
    // Ids are searched for because they need not match positions; if two pages share one, the
    // first wins.
    for (const auto& page : allContents)
        if (page->id == id) return page;
    return nullptr;
}
