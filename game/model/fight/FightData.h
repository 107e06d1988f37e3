#pragma once

#include "game/model/fight/FightCardInfo.h"
#include "game/model/fight/FightCharacterBase.h"
#include "game/model/run/GamePetInfo.h"
#include "game/model/run/GameRelicInfo.h"

struct CardAnimEvent;
struct CharacterAnimEvent;
struct PetAnimEvent;

// Cards of which the player has to choose some before the fight goes on.
struct SelectCardHandle {
    std::vector<Ptr<FightCardInfo>> cards;
    int max = 0;
    int min = 0;
    bool canCancel = false;
    std::string content;  // the prompt
};
BOOST_DESCRIBE_STRUCT(SelectCardHandle, (), (cards, max, min, canCancel, content))

// The fight as the server tells it: characters, action points, card piles, relics and pet. It holds no rule;
// every change comes from a fight event.
struct FightData {
    bool isInit = false;
    std::string randomMonsterKey;  // the row of the monster group
    bool endGameState = false;
    int turnIndex = 0;  // 0: the player's turn
    std::vector<Ptr<FightCharacterBase>> characters;
    int actionPoints = 0;
    int maxActionPoints = 3;
    int targetID = 0;  // place of the chosen enemy in the stage's list
    Ptr<GamePetInfo> pet;
    std::vector<Ptr<FightCardInfo>> deck;
    std::vector<Ptr<FightCardInfo>> cemetery;  // the discard pile
    std::vector<Ptr<FightCardInfo>> hand;
    std::vector<Ptr<FightCardInfo>> except;   // consumed
    std::vector<Ptr<FightCardInfo>> allCard;  // every card but those consumed before the fight was sent
    std::vector<Ptr<GameRelicInfo>> relics;
    Ptr<SelectCardHandle> selectCardHandle;  // a choice that was open when the fight was sent

    // Binds everything to its rows and fills allCard. Only the first call does anything.
    void Init();

    // Each gives the first match, or null.
    Ptr<FightCharacterBase> GetCharacter(int id) const;
    Ptr<FightCharacterBase> GetPlayer() const;
    Ptr<GameRelicInfo> GetRelic(const std::string& key) const;
    // An unknown id gives a stand-in that is in no pile.
    Ptr<FightCardInfo> GetCard(int id) const;

    // Takes over what happened to a card; the event's card has been looked up before.
    void ChangeCard(const CardAnimEvent& e);
    // A new card as the event tells it, in no pile yet.
    Ptr<FightCardInfo> CreateCardIns(const CardAnimEvent& e) const;
    void CreateMonster(const CharacterAnimEvent& e);
    void ChangePet(const PetAnimEvent& e);

    // The steps of ChangeCard
    void PutCard(const Ptr<FightCardInfo>& card);
    void DisCard(const Ptr<FightCardInfo>& card);
    void Draw(const Ptr<FightCardInfo>& card);
    void CemeteryToDeck(const Ptr<FightCardInfo>& card);
    void CreateCard(const CardAnimEvent& e);
    void LevelUp(const Ptr<FightCardInfo>& card, const CardAnimEvent& e);
    void CostAndCanPutChange(const CardAnimEvent& e);
    void Refresh(const Ptr<FightCardInfo>& card, const CardAnimEvent& e);
    void ConsumeCard(const Ptr<FightCardInfo>& card, const CardAnimEvent& e);
    void LossChange(const CardAnimEvent& e);
    void ChangeLimit(const CardAnimEvent& e);
};
BOOST_DESCRIBE_STRUCT(FightData, (),
                      (isInit, randomMonsterKey, endGameState, turnIndex, characters, actionPoints,
                       maxActionPoints, targetID, pet, deck, cemetery, hand, except, allCard, relics,
                       selectCardHandle))

// Kept for the whole session; nothing reads it.
struct FightInfo {
    static FightInfo& GetInsatnece();

    Ptr<FightCharacterBase> nowEnemy;
};
