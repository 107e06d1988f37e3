/*
 * Number changes are first cut down to what the run can bear, then written into run.roleInfo, and
 * the record sent through the outbox holds the amount that really took effect. Rules run through
 * Do, whose verbs call back into the same methods, so a step that adds a relic can set off that
 * relic's own steps in turn. An offer spans two calls: it waits in run.serviceData until
 * TakeOffered serves and clears it. The draws filter the tables by run and account, group what is
 * left by quality or type and roll by weight. DrawCards also remembers its last result in
 * lastDrawn, so that memory lasts only as long as this object.
 */
#include "localserver/run/RunChanges.h"

#include <algorithm>
#include <utility>

#include "base/Logger.h"
#include "game/model/records/RoomRecords.h"
#include "game/model/records/RunChangeRecords.h"

void RunChanges::ChangeHP(int change, GameCauseChangeType cause) {
    // Only a fight can end a run.
    int before = run.roleInfo->currentHp;
    // The floor is 1, or 0 for a role that already stands at 0, so a loss can't kill and a change
    // of nothing doesn't revive. With 5 HP a change of -20 leaves 1, and the record says -4.
    run.roleInfo->currentHp = std::clamp(before + change, std::min(1, before), run.roleInfo->maxHp);
    // A bonfire answers a rest that changes nothing, too.
    if (run.roleInfo->currentHp == before && cause != GameCauseChangeType::Bonfire) return;
    GeneralHPChange2Client event;
    event.currentHp = run.roleInfo->currentHp;
    event.changeHP = event.currentHp - before;
    event.causeChangeType = cause;
    outbox.Send(event);
}

// A gain raises the current HP by the same amount, while a loss only caps it. From 30/40, +10
// gives 40/50; -15 gives 25/25, as 30 no longer fits.
void RunChanges::ChangeMaxHP(int change, GameCauseChangeType cause) {
    GameRoleInfo& role = *run.roleInfo;
    // Keeps the maximum at 1 or more, which the clamp below also needs for a valid range: with a
    // maximum of 40 the largest loss is -39.
    change = std::max(change, 1 - role.maxHp);
    if (change == 0) return;
    role.maxHp += change;
    role.currentHp = std::clamp(role.currentHp + std::max(change, 0), 1, role.maxHp);
    GeneralMaxHPChange2Client event;
    event.maxHP = role.maxHp;
    event.currentHp = role.currentHp;
    event.changeHP = change;
    event.causeChangeType = cause;
    outbox.Send(event);
}

void RunChanges::ChangeMoney(int change) {
    // Money stops at 0: with 30 in hand, -50 becomes -30, and that is what the record reports. A
    // caller that sells something must check the price beforehand.
    change = std::max(change, -run.roleInfo->money);
    if (change == 0) return;
    run.roleInfo->money += change;
    GeneralMoneyChange2Client event;
    event.nowValue = run.roleInfo->money;
    event.changeMoney = change;
    outbox.Send(event);
}

void RunChanges::ChangeAttribute(NumberChangeType attribute, int change) {
    // The lambda is generic because the three records are different types with the same two
    // fields. It stops the value at 0 and, unlike ChangeMoney, sends a record even when the change
    // comes to 0.
    auto apply = [&](int& value, auto event) {
        change = std::max(change, -value);
        value += change;
        event.nowValue = value;
        event.changeValue = change;
        outbox.Send(event);
    };
    if (attribute == NumberChangeType::Strength)
        apply(run.roleInfo->strength, GeneralStrengthChange2Client());
    if (attribute == NumberChangeType::Skill) apply(run.roleInfo->skill, GeneralSkillChange2Client());
    if (attribute == NumberChangeType::Wisdom) apply(run.roleInfo->wisdom, GeneralWisdomChange2Client());
}

// Without a pet this does nothing. The record has no field set for the cause; here the cause only
// decides whether an unchanged count is still answered.
void RunChanges::ChangePetRemain(int change, GameCauseChangeType cause) {
    const Ptr<GamePetInfo>& pet = run.roleInfo->pet;
    if (!pet) return;
    int before = pet->remainCount;
    pet->remainCount = std::clamp(before + change, 0, pet->maxRemainCount);
    if (pet->remainCount == before && cause != GameCauseChangeType::Bonfire) return;
    // Has to follow the count, so that a pet at 0 uses is locked and one that gets a use back is
    // free again.
    pet->canUse = pet->remainCount > 0;
    GeneralPetRemainChange2Client event;
    event.nowValue = pet->remainCount;
    event.changeValue = pet->remainCount - before;
    outbox.Send(event);
}

// The card belongs to no deck yet: its id is left for the caller to set. Cost and uses are derived
// from the table row for this level, so a card of another level has to be made anew and not just
// given a new number.
Ptr<GameCardInfo> RunChanges::MakeCard(const std::string& key, int level) const {
    const CardDataGenerate& row = tables.cards.Get(key);
    auto card = MakePtr<GameCardInfo>();
    card->key = key;
    card->level = level;
    card->cost = GameCardInfo::GetCost(row, level);
    // Only rows with m_Loss have uses to count; other cards keep the field's default.
    if (!row.m_Loss.empty()) card->lossCount = GameCardInfo::GetLoseCount(row, level);
    return card;
}

int RunChanges::OwnLevel(const std::string& card) const {
    const Ptr<GameCardInfo> owned = account.data->GetUnlockedCard(card);
    // A card missing from the collection counts as level 0, as does one with a negative level.
    return owned ? std::max(owned->level, 0) : 0;
}

void RunChanges::AddCard(const std::string& key, int level, GameCauseChangeType cause) {
    // Takes the highest id in the deck plus one, so ids stay unique within the deck even after
    // removals: with 1, 2 and 5 the new card gets 6. FindCard and the offers rely on that.
    Ptr<GameCardInfo> card = MakeCard(key, level);
    for (const auto& other : run.roleInfo->cardInfos)
        card->id = std::max(card->id, other->id);
    ++card->id;
    run.roleInfo->cardInfos.push_back(card);
    GeneralCardsChange2Client event;
    // The record gets a copy, not the object that the deck goes on changing.
    event.cardInfos = {MakePtr<GameCardInfo>(*card)};
    event.causeChangeType = cause;
    outbox.Send(event);
}

void RunChanges::RemoveCard(const Ptr<GameCardInfo>& card, GameCauseChangeType cause) {
    GeneralCardsChange2Client event;
    event.cardInfos = {card};  // first: `card` may refer to an element of the deck
    // A card that the deck doesn't hold is passed over without a record.
    if (std::erase(run.roleInfo->cardInfos, event.cardInfos.front()) == 0) return;
    event.addCard = false;
    event.causeChangeType = cause;
    outbox.Send(event);
}

// Writes the new level into the existing object instead of replacing it, so whoever holds a
// pointer to the deck's card sees the upgrade. Uses start full again at the new level.
void RunChanges::UpgradeCard(const Ptr<GameCardInfo>& card, GameCauseChangeType cause) {
    if (!tables.CanUpgrade(*card)) return;
    int level = card->level + 1;
    Ptr<GameCardInfo> made = MakeCard(card->key, level);
    // Must come before the assignment, which would otherwise overwrite the deck card's id with the
    // unset one.
    made->id = card->id;
    *card = *made;
    GeneralUpgradeCard2Client event;
    event.cardInfos = {made};
    event.causeChangeType = cause;
    outbox.Send(event);
}

void RunChanges::RefillPotions(GameCauseChangeType cause) {
    GeneralRecoverCardAllLossCount2Client event;
    event.causeChangeType = cause;
    for (const auto& card : run.roleInfo->cardInfos) {
        const CardDataGenerate& row = tables.cards.Get(card->key);
        // Cards without uses are left out of both the refill and the record.
        if (row.m_Loss.empty()) continue;
        card->lossCount = GameCardInfo::GetLoseCount(row, card->level);
        event.cardInfos.push_back(MakePtr<GameCardInfo>(*card));
    }
    // A rest waits for its answer even if the deck has no potion; for other causes an empty record
    // would say nothing.
    if (!event.cardInfos.empty() || cause == GameCauseChangeType::Bonfire) outbox.Send(event);
}

// The player takes one of them, whenever the client asks.
void RunChanges::OfferCards(const std::string& quality, int count) {
    const std::vector<Ptr<GameCardInfo>> cards = DrawCards(count, {quality}, {1}, true);
    // Drawn cards come without ids, and TakeOffered compares key and id, so they are numbered from
    // 1 within the offer. AddCard gives the chosen one its real id later.
    for (size_t i = 0; i < cards.size(); ++i)
        cards[i]->id = int(i) + 1;
    SendOffer(GameServiceType::AddCard, cards);
}

// Here the cards are the deck's own, with their deck ids, which Serve uses to find them again. If
// none qualifies, no offer is made.
void RunChanges::OfferService(GameServiceType type, int count) {
    const auto cards =
        dice.Draw(type == GameServiceType::UpgradeCard ? UpgradableCards() : run.roleInfo->cardInfos, count);
    if (!cards.empty()) SendOffer(type, cards);
}

void RunChanges::SendOffer(GameServiceType type, const std::vector<Ptr<GameCardInfo>>& cards) {
    // Replaces an offer that is still open; only one can wait at a time.
    run.serviceData = MakePtr<GameServiceData>(GameServiceData{type, 1, cards});
    GameServiceSelectCards2Client offer;
    offer.serviceData = run.serviceData;
    outbox.Send(offer);
}

// Only the first chosen card counts. An empty choice declines: nothing is served, but the offer is
// closed and answered all the same.
void RunChanges::TakeOffered(const std::vector<Ptr<GameCardInfo>>& chosen) {
    // Holds on to the offer in its own pointer, because SendOffer below replaces run.serviceData
    // while still reading this card list.
    const Ptr<GameServiceData> service = run.serviceData;
    if (!service) return;
    if (!chosen.empty()) {
        const auto pick = std::ranges::find_if(service->cardInfos, [&](const Ptr<GameCardInfo>& card) {
            return chosen.front() && chosen.front()->key == card->key && chosen.front()->id == card->id;
        });
        // Not what was offered: ask again.
        if (pick == service->cardInfos.end()) return SendOffer(service->serviceType, service->cardInfos);
        Serve(service->serviceType, *pick);
    }
    run.serviceData = nullptr;
    outbox.Send(GameServiceComplete2Client());
}

// A new card comes from the offer itself, but a removal or upgrade looks the id up in the deck
// again, since the deck may have changed while the offer was open. If the card is gone, nothing
// happens and TakeOffered still closes the offer.
void RunChanges::Serve(GameServiceType type, const Ptr<GameCardInfo>& card) {
    constexpr auto cause = GameCauseChangeType::Event;
    if (type == GameServiceType::AddCard) return AddCard(card->key, card->level, cause);
    const Ptr<GameCardInfo> inDeck = FindCard(card->id);
    if (!inDeck) return;
    type == GameServiceType::RemoveCard ? RemoveCard(inDeck, cause) : UpgradeCard(inDeck, cause);
}

// At the highest level the pet still gains a use. Only the maximum grows: the uses left stay as
// they are until something refills them.
void RunChanges::TrainPet() {
    const Ptr<GamePetInfo>& pet = run.roleInfo->pet;
    if (!pet) return;
    if (pet->level < GamePetInfo::MaxPetLevel) {
        GeneralPetLevelUp2Client levelUp;
        levelUp.newLevel = ++pet->level;
        outbox.Send(levelUp);
    }
    GeneralPetMaxRemainChange2Client moreUses;
    moreUses.changeValue = 1;
    moreUses.nowValue = ++pet->maxRemainCount;
    outbox.Send(moreUses);
}

// A relic is held once at most, so an empty key or a duplicate is dropped without a record and
// without counting for the settlement.
void RunChanges::AddRelic(const std::string& key, GameCauseChangeType cause) {
    if (key.empty() || HasRelic(key)) return;
    // Null for a relic without a rule, hence the checks below.
    const RelicRule* rule = tables.relicRules.Find(key);
    auto relic = MakePtr<GameRelicInfo>();
    relic->key = key;
    relic->count = rule && rule->m_Every == 0 ? 1 : 0;  // a relic that works once shows that it still will
    run.roleInfo->relicInfos.push_back(relic);
    ++run.settlementData->getRelicCount;
    GeneralRelicChange2Client event;
    event.addRelic = true;
    event.relicInfo = MakePtr<GameRelicInfo>(*relic);
    event.causeChangeType = cause;
    outbox.Send(event);
    // Last on purpose: the relic is already in the list and reported, so steps that draw another
    // relic can't draw this one, and the player hears of it before its effects.
    if (rule && rule->m_When == RelicMoment::Get)
        Do(tables.RelicSteps(key), {}, GameCauseChangeType::RelicEffect);
}

void RunChanges::AddRandomRelic(const std::vector<std::string>& types, const std::vector<int>& weights,
                                GameCauseChangeType cause) {
    const std::string key = DrawRelic(types, weights);
    key.empty() ? ChangeMoney(GoldForRelic) : AddRelic(key, cause);
}

void RunChanges::RemoveRelic(const std::string& key, GameCauseChangeType cause) {
    // Walks over a copy, because erasing from the list while looping over it would invalidate the
    // loop. The copy also keeps the relic alive for its record.
    for (const auto& relic : std::vector<Ptr<GameRelicInfo>>(run.roleInfo->relicInfos)) {
        if (relic->key != key) continue;
        std::erase(run.roleInfo->relicInfos, relic);
        GeneralRelicChange2Client event;
        event.relicInfo = relic;
        event.causeChangeType = cause;
        outbox.Send(event);
    }
}

void RunChanges::Do(const Rule& rule, const std::vector<Ptr<GameCardInfo>>& chosen,
                    GameCauseChangeType cause) {
    // What fails must not keep the run from going on.
    Guard(rule.GetPlace(), [&] {
        // A step that throws leaves the loop: the steps before it stay done, those after it are
        // skipped.
        for (const Step& step : rule.steps)
            FindVerb(Verbs(), step.verb).run({*this, step, chosen, cause});
    });
}

bool RunChanges::Holds(const Step& test) const {
    return FindVerb(Tests(), test.verb).run(*this, test);
}

// Returns null when the deck has no such id; callers must check.
Ptr<GameCardInfo> RunChanges::FindCard(int id) const {
    for (const auto& card : run.roleInfo->cardInfos)
        if (card->id == id) return card;
    return nullptr;
}

bool RunChanges::HasUsedPotion() const {
    return std::ranges::any_of(run.roleInfo->cardInfos, [&](const Ptr<GameCardInfo>& card) {
        const CardDataGenerate& row = tables.cards.Get(card->key);
        // Full is what MakeCard would give at the card's present level, so the comparison has to
        // use that level too.
        return !row.m_Loss.empty() && card->lossCount < GameCardInfo::GetLoseCount(row, card->level);
    });
}

// Returns the deck's own objects, not copies, so UpgradeCard on one of them changes the deck.
std::vector<Ptr<GameCardInfo>> RunChanges::UpgradableCards() const {
    std::vector<Ptr<GameCardInfo>> cards;
    for (const auto& card : run.roleInfo->cardInfos)
        if (tables.CanUpgrade(*card)) cards.push_back(card);
    return cards;
}

bool RunChanges::HasRelic(const std::string& key) const {
    return std::any_of(run.roleInfo->relicInfos.begin(), run.roleInfo->relicInfos.end(),
                       [&](const Ptr<GameRelicInfo>& relic) { return relic->key == key; });
}

int RunChanges::RelicGives(RelicGift what) const {
    int sum = 0;
    for (const auto& relic : run.roleInfo->relicInfos)
        sum += tables.RelicGives(relic->key, what);
    return sum;
}

std::vector<Ptr<GameCardInfo>> RunChanges::DrawCards(int count, const std::vector<std::string>& qualities,
                                                     const std::vector<int>& weights, bool isGift) {
    const std::string profession = EnumName(run.roleInfo->professionType);
    // Moves the last draw into the exclusions and starts a fresh list, so a card sits out one draw
    // only: after A and B, the next draw has neither, the one after may have both. Draws for
    // shops, rewards and gifts share this memory when made through the same object.
    std::vector<std::string> known = std::exchange(lastDrawn, {});
    const auto& first = tables.professionRules.Get(profession).m_Cards;
    known.insert(known.end(), first.begin(), first.end());
    // Runs parallel to `qualities` and `weights`: index i means the same quality in all three.
    std::vector<std::vector<const CardDataGenerate*>> byQuality(qualities.size());
    for (const auto& row : tables.cards.rows) {
        if (std::ranges::count(known, row->m_key) > 0) continue;
        if (!row->m_CanUnlock || (row->m_Profession != profession && row->m_Profession != "Neutrality"))
            continue;
        if (!isGift && !account.data->GetUnlockedCard(row->m_key)) continue;
        for (size_t i = 0; i < qualities.size(); ++i)
            if (qualities[i] == EnumName(row->m_qualityType)) byQuality[i].push_back(row.get());
    }
    std::vector<Ptr<GameCardInfo>> drawn;
    for (std::vector<int> left = weights; int(drawn.size()) < count;) {
        // Repeated on each pass, since a group can run dry while drawing. With weights 70 and 30
        // and the first group empty, they become 0 and 30, and the second is certain.
        for (size_t i = 0; i < left.size(); ++i)
            if (i >= byQuality.size() || byQuality[i].empty()) left[i] = 0;
        // Nothing is left to draw from, so the result may be shorter than `count`, even empty.
        if (std::all_of(left.begin(), left.end(), [](int weight) { return weight <= 0; })) break;
        auto& cards = byQuality[dice.PickWeight(left)];
        const CardDataGenerate* row = dice.Pick(cards);
        // Taken out of its group so that the next pass can't pick it again.
        std::erase(cards, row);
        lastDrawn.push_back(row->m_key);
        drawn.push_back(MakeCard(row->m_key, OwnLevel(row->m_key)));
    }
    return drawn;
}

// Some relics turn up only once the mystery shop has sold them.
bool RunChanges::IsBought(const std::string& relic) const {
    return std::ranges::count(account.mysteryGoods, relic) > 0;
}

// Filters and weights like DrawCards, but keeps no memory between calls; what must not come again
// has to be passed in `others`.
std::string RunChanges::DrawRelic(const std::vector<std::string>& types, const std::vector<int>& weights,
                                  const std::vector<std::string>& others) {
    const std::string profession = EnumName(run.roleInfo->professionType);
    std::vector<std::vector<std::string>> byType(types.size());
    for (const auto& row : tables.relics.rows) {
        const auto& suits = row->m_ProfessionTypeUse;
        if (HasRelic(row->m_key) || std::ranges::count(others, row->m_key) > 0) continue;
        if (!row->m_UnlockState && !IsBought(row->m_key)) continue;
        if (!suits.empty() && std::find(suits.begin(), suits.end(), profession) == suits.end()) continue;
        for (size_t i = 0; i < types.size(); ++i)
            if (types[i] == EnumName(row->m_relicType)) byType[i].push_back(row->m_key);
    }
    std::vector<int> left = weights;
    // A type without candidates loses its weight, so the pick below never meets an empty group.
    for (size_t i = 0; i < left.size(); ++i)
        if (i >= byType.size() || byType[i].empty()) left[i] = 0;
    if (std::all_of(left.begin(), left.end(), [](int weight) { return weight <= 0; })) return "";
    return dice.Pick(byType[dice.PickWeight(left)]);
}

std::vector<std::string> RunChanges::DrawRelics(int count, const std::vector<std::string>& types,
                                                const std::vector<int>& weights,
                                                std::vector<std::string> others) {
    std::vector<std::string> drawn;
    while (std::ssize(drawn) < count) {
        const std::string key = DrawRelic(types, weights, others);
        if (key.empty()) break;
        drawn.push_back(key);
        // `others` is this method's own copy and grows with each pick, which keeps the result free
        // of repeats. Asked for 3 with only 2 left, it returns 2.
        others.push_back(key);
    }
    return drawn;
}
