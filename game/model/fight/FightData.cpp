/*
 * Holds the fight's state and changes it event by event. Init comes first: it binds the rows and
 * gathers the cards of the piles in allCard, where GetCard finds them by id. ChangeCard then picks
 * the step for a card event. The steps move shared pointers between deck, hand, cemetery and
 * except, so a change to a card shows wherever it is held. Loss counts and the pet's remaining
 * uses are also carried over to the run.
 */
#include "game/model/fight/FightData.h"

#include <algorithm>

#include "game/model/SafeAdd.h"
#include "game/model/fight/FightEvents.h"
#include "game/model/player/Player.h"

namespace {

using Pile = std::vector<Ptr<FightCardInfo>>;

// Compares pointers, not ids or keys, so of two cards with the same key only the very one given
// goes.
bool Remove(Pile& pile, const Ptr<FightCardInfo>& card) {
    auto found = std::find(pile.begin(), pile.end(), card);
    if (found == pile.end()) return false;
    pile.erase(found);
    return true;
}

// Where an unknown card's picture would be, the player sees this one.
constexpr const char* c_standInKey = "Slashing";

}  // namespace

void FightData::Init() {
    // A second run would add the cards to allCard again.
    if (isInit) return;
    for (const auto& character : characters)
        character->Init();
    Pile cards;
    for (const Pile* pile : {&deck, &cemetery, &hand})
        for (const auto& card : *pile) {
            card->Init();
            cards.push_back(card);
        }
    for (const auto& relic : relics)
        relic->Init();
    if (pet) pet->Init();
    allCard.insert(allCard.end(), cards.begin(), cards.end());
    isInit = true;
}

Ptr<FightCharacterBase> FightData::GetCharacter(int id) const {
    for (const auto& character : characters)
        if (character->id == id) return character;
    return nullptr;
}

Ptr<FightCharacterBase> FightData::GetPlayer() const {
    for (const auto& character : characters)
        if (character->camp == Camp::Player) return character;
    return nullptr;
}

Ptr<GameRelicInfo> FightData::GetRelic(const std::string& key) const {
    for (const auto& relic : relics)
        if (relic->key == key) return relic;
    return nullptr;
}

Ptr<FightCardInfo> FightData::GetCard(int id) const {
    for (const auto& card : allCard)
        if (card->id == id) return card;
    auto standIn = MakePtr<FightCardInfo>();
    standIn->id = id;
    standIn->key = c_standInKey;
    standIn->Init();
    return standIn;
}

void FightData::ChangeCard(const CardAnimEvent& e) {
    switch (e.cardEventType) {
        case CardEventType::Put:
            return PutCard(GetCard(e.cardID));
        case CardEventType::Draw:
            return Draw(GetCard(e.cardID));
        case CardEventType::Discard:
            return DisCard(GetCard(e.cardID));
        case CardEventType::LevelUp:
            return LevelUp(GetCard(e.cardID), e);
        case CardEventType::CemeteryToDeck:
            return CemeteryToDeck(GetCard(e.cardID));
        case CardEventType::CostAndCanPutChange:
            return CostAndCanPutChange(e);
        case CardEventType::Create:
            return CreateCard(e);
        case CardEventType::Consume:
            return ConsumeCard(e.card ? e.card : GetCard(e.cardID), e);
        case CardEventType::LimitChange:
            return ChangeLimit(e);
        case CardEventType::Refresh:
            return Refresh(GetCard(e.cardID), e);
        case CardEventType::Loss:
            return LossChange(e);
        case CardEventType::ChangeDescription:
            e.card->describeKey = e.describeKey;
            e.card->GetCardDescribes();
            return e.card->PackageDescibe();
        default:
            return;  // only shown
    }
}

Ptr<FightCardInfo> FightData::CreateCardIns(const CardAnimEvent& e) const {
    auto card = MakePtr<FightCardInfo>();
    card->key = e.cardKey;
    card->level = e.level;
    card->id = e.cardID;
    card->canPut = e.canPut;
    card->limitCount = e.limitChange;
    card->cost = e.cost;
    card->describe = e.describe;
    // Init finds the row by key and builds the text, so the fields have to be set before it.
    card->Init();
    return card;
}

void FightData::CreateMonster(const CharacterAnimEvent& e) {
    e.character->Init();
    characters.push_back(e.character);
}

void FightData::ChangePet(const PetAnimEvent& e) {
    pet->canUse = e.canUse;
    pet->remainCount = SafeAdd(pet->remainCount, e.countChange);
    const Ptr<GameData>& run = Player::GetGameData();
    // The run gets the finished count, not the change, so both end equal: 3 with a change of -1
    // gives 2 in both.
    if (run && run->roleInfo && run->roleInfo->pet) run->roleInfo->pet->remainCount = pet->remainCount;
}

void FightData::PutCard(const Ptr<FightCardInfo>& card) {
    // A card that isn't in the hand adds nothing to the cemetery.
    if (Remove(hand, card)) cemetery.push_back(card);
}

void FightData::DisCard(const Ptr<FightCardInfo>& card) {
    PutCard(card);
}

void FightData::Draw(const Ptr<FightCardInfo>& card) {
    hand.push_back(card);
    Remove(deck, card);
}

void FightData::CemeteryToDeck(const Ptr<FightCardInfo>& card) {
    Remove(cemetery, card);
    deck.push_back(card);
}

void FightData::CreateCard(const CardAnimEvent& e) {
    Ptr<FightCardInfo> card = CreateCardIns(e);
    allCard.push_back(card);
    if (e.position == CreateCardPosition::Hand) hand.push_back(card);
    if (e.position == CreateCardPosition::Deck) deck.push_back(card);
    if (e.position == CreateCardPosition::cemetery) cemetery.push_back(card);
}

void FightData::LevelUp(const Ptr<FightCardInfo>& card, const CardAnimEvent& e) {
    // The level counts up by one here and e.level isn't read, while cost, costChange and canPut
    // arrive as finished values.
    card->level = SafeAdd(card->level, 1);
    card->cost = e.cost;
    card->costChange = e.costChange;
    card->canPut = e.canPut;
    card->describe = e.describe;
}

void FightData::CostAndCanPutChange(const CardAnimEvent& e) {
    // The cost itself stays; only its difference for display changes.
    e.card->costChange = e.costChange;
    e.card->canPut = e.canPut;
}

void FightData::Refresh(const Ptr<FightCardInfo>& card, const CardAnimEvent& e) {
    card->cost = e.cost;
    card->costChange = e.costChange;
    card->describe = e.describe;
    card->PackageDescibe();
}

void FightData::ConsumeCard(const Ptr<FightCardInfo>& card, const CardAnimEvent&) {
    // The card may be in any of the three piles, so all are searched. It stays in allCard and can
    // still be found by id.
    for (Pile* pile : {&hand, &deck, &cemetery})
        Remove(*pile, card);
    except.push_back(card);
}

void FightData::LossChange(const CardAnimEvent& e) {
    e.card->lossCount = SafeAdd(e.card->lossCount, e.limitChange);
    const Ptr<GameData>& run = Player::GetGameData();
    // Without a match in the run only the fight's card changes. The two are separate objects, so
    // the change is added to each of them.
    Ptr<GameCardInfo> own = run && run->roleInfo ? run->roleInfo->GetCard(*e.card) : nullptr;
    if (!own) return;
    own->lossCount = SafeAdd(own->lossCount, e.limitChange);
    own->ReBuildCardInfoByData();
}

void FightData::ChangeLimit(const CardAnimEvent& e) {
    e.card->limitCount = SafeAdd(e.card->limitCount, e.limitChange);
}

FightInfo& FightInfo::GetInsatnece() {
    // Built on the first call and kept until the program ends.
    static FightInfo instance;
    return instance;
}
