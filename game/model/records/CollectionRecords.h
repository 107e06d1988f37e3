#pragma once

// Records of the card collection and of card packages, and the account's balances.

#include "game/model/Enumerations.h"
#include "game/model/cards/GameCardInfo.h"
#include "game/model/records/MessageClassInterface.h"

// --- Cards ---

struct UserUnlockCard2Server {
    std::string cardKey;
};
BOOST_DESCRIBE_STRUCT(UserUnlockCard2Server, (), (cardKey))

struct UserUnlockCardResult2Client : Published<UserUnlockCardResult2Client, CodeMessageBase> {
    std::string cardKey;
};
BOOST_DESCRIBE_STRUCT(UserUnlockCardResult2Client, (CodeMessageBase), (cardKey))

// isUseCardLevel pays with spare copies of the card instead of fragments.
struct LevelUpCard2Service {
    std::string cardKey;
    bool isUseCardLevel = false;
};
BOOST_DESCRIBE_STRUCT(LevelUpCard2Service, (), (cardKey, isUseCardLevel))

struct LevelUpCard2Client : Published<LevelUpCard2Client, CodeMessageBase> {
    std::string cardKey;
    int level = 0;
};
BOOST_DESCRIBE_STRUCT(LevelUpCard2Client, (CodeMessageBase), (cardKey, level))

// The player has seen a new card.
struct UserReadCard2Server {
    std::string cardKey;
};
BOOST_DESCRIBE_STRUCT(UserReadCard2Server, (), (cardKey))

struct UserReadCard2Client : Published<UserReadCard2Client, CodeMessageBase> {
    std::string cardKey;
};
BOOST_DESCRIBE_STRUCT(UserReadCard2Client, (CodeMessageBase), (cardKey))

// Turns copies of a card into fragments.
struct UserResolveCard2Service {
    std::string cardKey;
    int number = 0;
    bool batch = false;

    static void SendMessage(const std::string& cardKey, int number, bool batch);
};
BOOST_DESCRIBE_STRUCT(UserResolveCard2Service, (), (cardKey, number, batch))

struct UserResolveCard2Client : Published<UserResolveCard2Client, CodeMessageBase> {
    bool batch = false;
    int cardNumber = 0;
    int debris = 0;
};
BOOST_DESCRIBE_STRUCT(UserResolveCard2Client, (CodeMessageBase), (batch, cardNumber, debris))

// --- Card packages ---

struct OpenPackage2Service {
    std::string packageID;
    int number = 0;
};
BOOST_DESCRIBE_STRUCT(OpenPackage2Service, (), (packageID, number))

// The last four are the numbers of cards of each quality; multiple asks for the summary view.
struct OpenPackage2Client : Published<OpenPackage2Client, CodeMessageBase> {
    std::string packageID;
    int number = 0;
    std::vector<Ptr<GameCardInfo>> cardInfos;
    std::vector<int> openInfo;
    bool multiple = false;
    int white = 0;
    int blue = 0;
    int purple = 0;
    int golden = 0;

    // The cards are bound to their rows first.
    void DispatchMessage() override;
    void AddOpenInfoToCard() {}  // the numbers are not shown
};
BOOST_DESCRIBE_STRUCT(OpenPackage2Client, (CodeMessageBase),
                      (packageID, number, cardInfos, openInfo, multiple, white, blue, purple, golden))

struct StoreBuyCardPakage2Server {
    std::string id;
    int number = 0;
};
BOOST_DESCRIBE_STRUCT(StoreBuyCardPakage2Server, (), (id, number))

struct StoreBuyCardPakage2Client : Published<StoreBuyCardPakage2Client, CodeMessageBase> {
    std::string id;
    int number = 0;
};
BOOST_DESCRIBE_STRUCT(StoreBuyCardPakage2Client, (CodeMessageBase), (id, number))

// --- Changes of what the account owns ---

struct UserCoinChange2Client : Published<UserCoinChange2Client> {
    int nowValue = 0;
    int changeValue = 0;
    UserCauseChangeType causeChangeType = UserCauseChangeType::None;
};
BOOST_DESCRIBE_STRUCT(UserCoinChange2Client, (MessageClassInterface),
                      (nowValue, changeValue, causeChangeType))

struct UserDebrisChange2Client : Published<UserDebrisChange2Client> {
    int nowValue = 0;
    int changeValue = 0;
    UserCauseChangeType causeChangeType = UserCauseChangeType::None;
};
BOOST_DESCRIBE_STRUCT(UserDebrisChange2Client, (MessageClassInterface),
                      (nowValue, changeValue, causeChangeType))

struct UserCardPackage2Client : Published<UserCardPackage2Client> {
    std::string packageID;
    int changeValue = 0;
    UserCauseChangeType causeChangeType = UserCauseChangeType::None;
};
BOOST_DESCRIBE_STRUCT(UserCardPackage2Client, (MessageClassInterface),
                      (packageID, changeValue, causeChangeType))

// The card as it is now.
struct UserCardLevelUp2Client : Published<UserCardLevelUp2Client> {
    Ptr<GameCardInfo> card;
    UserCauseChangeType causeChangeType = UserCauseChangeType::None;

    // The card is bound to its row first.
    void DispatchMessage() override;
};
BOOST_DESCRIBE_STRUCT(UserCardLevelUp2Client, (MessageClassInterface), (card, causeChangeType))

struct UserCardRemove2Client : Published<UserCardRemove2Client> {
    std::string cardKey;
    int removeNumber = 0;
};
BOOST_DESCRIBE_STRUCT(UserCardRemove2Client, (MessageClassInterface), (cardKey, removeNumber))

struct UserGeneralUnlockCard2Client : Published<UserGeneralUnlockCard2Client> {
    std::string cardKey;
    UserCauseChangeType causeChangeType = UserCauseChangeType::None;
    int number = 0;
};
BOOST_DESCRIBE_STRUCT(UserGeneralUnlockCard2Client, (MessageClassInterface),
                      (cardKey, causeChangeType, number))
