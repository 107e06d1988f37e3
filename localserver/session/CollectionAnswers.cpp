/*
 * Unlocks, upgrades, breaks up and draws the cards of the player's collection. Prices come from a
 * table by the card's quality, and payments, new cards and counted deeds go through
 * AccountChanges. Spare copies leave through RemoveCopies, which also tells the client. Handlers
 * that can refuse put the reason into the answer's code and leave the account alone; the answer
 * goes out last, after the messages about single changes.
 */
#include <algorithm>

#include "game/model/records/ResultCodes.h"
#include "localserver/account/AccountChanges.h"
#include "localserver/session/Answers.h"

namespace {

constexpr int c_highestLevel = 3;  // in the collection; runs go one higher
constexpr int c_cardsAPackage = 5;

const DebrisUnlockCardDataGenerate& PricesOf(const GameTables& tables, const CardDataGenerate& row) {
    return tables.cardPrices.Get(EnumName(row.m_qualityType));
}

// Clamps the place into the list: with {10, 20, 30}, place 1 gives 20, place 7 gives 30 and place
// -1 gives 10. An empty list gives 0, which means free.
int Entry(const std::vector<int>& list, int place) {
    return list.empty() ? 0 : list[std::min(size_t(std::max(place, 0)), list.size() - 1)];
}

// Takes the count without checking it. Callers must leave at least one copy, since the card itself
// stays in the collection.
void RemoveCopies(Session& session, GameCardInfo& card, int count) {
    card.number -= count;
    UserCardRemove2Client removed;
    removed.cardKey = card.key;
    removed.removeNumber = count;
    session.Out().Send(removed);
}

}  // namespace

void Answer(Session& session, const UserUnlockCard2Server& request) {
    const GameTables& tables = *session.GetWorld().tables;
    Account& account = *session.GetAccount();
    UserUnlockCardResult2Client answer;
    answer.cardKey = request.cardKey;
    const CardDataGenerate* row = tables.cards.Find(request.cardKey);
    // The tests build on each other: the later ones read the row, so a missing one has to be
    // caught first.
    if (!row)
        answer.code = MessageErrorCode::CardDataNoFound;
    else if (!GameTables::IsCollected(*row))
        answer.code = MessageErrorCode::DisturbCardCantUnlock;
    else if (account.data->GetUnlockedCard(request.cardKey))
        answer.code = MessageErrorCode::CardUnlocked;
    else if (account.data->debris < PricesOf(tables, *row).m_debris)
        answer.code = MessageErrorCode::DebrisNotEnough;
    if (answer.code == 0) {
        AccountChanges changes(tables, account);
        changes.ChangeDebris(-PricesOf(tables, *row).m_debris, UserCauseChangeType::Handbook);
        changes.AddCard(request.cardKey, 1, UserCauseChangeType::Handbook);
    }
    session.Out().Send(answer);
}

void Answer(Session& session, const LevelUpCard2Service& request) {
    const GameTables& tables = *session.GetWorld().tables;
    Account& account = *session.GetAccount();
    LevelUpCard2Client answer;
    answer.cardKey = request.cardKey;
    Ptr<GameCardInfo> card = account.data->GetUnlockedCard(request.cardKey);
    const CardDataGenerate* row = tables.cards.Find(request.cardKey);
    if (!card || !row) {
        answer.code = MessageErrorCode::CardDataNoFound;
        return session.Out().Send(answer);
    }
    // The entry at the current level is the price of the next one: a card at level 1 pays entry 1
    // to reach level 2.
    int price = Entry(PricesOf(tables, *row).m_LevelUpPrice, card->level);
    int copies = Entry(PricesOf(tables, *row).m_LevelUpNumber, card->level);
    // A refused request thus still tells the client the true level.
    answer.level = card->level;
    // When paying with copies, the card needs one more than the price, because the last copy isn't
    // spent: a price of 2 takes 3 copies. The lack of copies gives the same code as the lack of
    // fragments.
    if (card->level >= c_highestLevel)
        answer.code = MessageErrorCode::CardLevelIsMax;
    else if (request.isUseCardLevel ? card->number <= copies : account.data->debris < price)
        answer.code = MessageErrorCode::DebrisNotEnough;
    if (answer.code == 0) {
        if (request.isUseCardLevel)
            RemoveCopies(session, *card, copies);
        else
            AccountChanges(tables, account).ChangeDebris(-price, UserCauseChangeType::Handbook);
        // Raised before the card is copied into the message below, so the client receives the new
        // level.
        answer.level = ++card->level;
        UserCardLevelUp2Client change;
        change.card = MakePtr<GameCardInfo>(*card);
        change.causeChangeType = UserCauseChangeType::Handbook;
        session.Out().Send(change);
        AccountChanges(tables, account).Count(Deed::LevelUpCard);
    }
    session.Out().Send(answer);
}

void Answer(Session& session, const UserReadCard2Server& request) {
    UserReadCard2Client answer;
    answer.cardKey = request.cardKey;
    if (Ptr<GameCardInfo> card = session.GetAccount()->data->GetUnlockedCard(request.cardKey))
        card->newCard = false;
    else
        answer.code = MessageErrorCode::CardDataNoFound;
    session.Out().Send(answer);
}

// Spare copies become fragments; a batch takes all of them.
void Answer(Session& session, const UserResolveCard2Service& request) {
    const GameTables& tables = *session.GetWorld().tables;
    Account& account = *session.GetAccount();
    UserResolveCard2Client answer;
    answer.batch = request.batch;
    for (const auto& card : account.data->cards) {
        if (!request.batch && card->key != request.cardKey) continue;
        // One copy is kept: of 5 copies a batch takes 4, and a request for 2 takes 2. A single
        // copy or a request for a number below 1 gives no count and is skipped.
        int count = request.batch ? card->number - 1 : std::min(request.number, card->number - 1);
        if (count <= 0) continue;
        RemoveCopies(session, *card, count);
        answer.cardNumber += count;
        answer.debris += count * PricesOf(tables, tables.cards.Get(card->key)).m_unlockedCardCompensateSebris;
    }
    // The fragments are added once for all cards, after the loop has summed them up.
    AccountChanges(tables, account).ChangeDebris(answer.debris, UserCauseChangeType::Handbook);
    // A batch that finds no spare copies is no error, while a single card without any is.
    if (answer.cardNumber == 0 && !request.batch) answer.code = MessageErrorCode::InvalidParameter;
    session.Out().Send(answer);
}

// The better kind of package holds better cards.
void Answer(Session& session, const OpenPackage2Service& request) {
    World& world = session.GetWorld();
    const GameTables& tables = *world.tables;
    AccountChanges changes(tables, *session.GetAccount());
    OpenPackage2Client answer;
    answer.packageID = request.packageID;
    answer.number = request.number;
    answer.multiple = request.number > 1;
    // A number below 1 must be refused here, as subtracting a negative one would add packages.
    if (request.number < 1 || changes.GetPackages(request.packageID) < request.number) {
        answer.code = MessageErrorCode::CardPackageNotEnough;
        return session.Out().Send(answer);
    }
    changes.ChangePackages(request.packageID, -request.number, UserCauseChangeType::OpenCardPackage);
    // The weights sum to 100, so they read as per cent: a CardBag gives a white card in 60 of 100
    // draws and a golden one in 1. Any other id gives no white cards and a golden one in 8.
    const std::vector<int> weights =
        request.packageID == "CardBag" ? std::vector{60, 30, 9, 1} : std::vector{0, 60, 32, 8};
    // The drawn number indexes the weights and these counters and is compared with the card's
    // quality, so all three must keep the order of CardQualityType.
    int* counts[] = {&answer.white, &answer.blue, &answer.purple, &answer.golden};
    for (int i = 0; i < request.number * c_cardsAPackage; ++i) {
        size_t quality = world.dice.PickWeight(weights);
        // Within a quality each collected card is equally likely. A quality with a weight above 0
        // needs at least one such card to pick from.
        std::vector<std::string> keys;
        for (const auto& row : tables.cards.rows)
            if (GameTables::IsCollected(*row) && size_t(row->m_qualityType) == quality)
                keys.push_back(row->m_key);
        const std::string& key = world.dice.Pick(keys);
        changes.AddCard(key, 1, UserCauseChangeType::OpenCardPackage);
        // A copy, because the id set below is just the card's place in this opening, from 1, and
        // must not reach the collection.
        auto card = MakePtr<GameCardInfo>(*session.GetAccount()->data->GetUnlockedCard(key));
        card->id = i + 1;
        answer.cardInfos.push_back(card);
        // Runs parallel to cardInfos: the entry at the same place is what a copy of that card is
        // worth in fragments.
        answer.openInfo.push_back(PricesOf(tables, tables.cards.Get(key)).m_unlockedCardCompensateSebris);
        ++*counts[quality];
    }
    // Counts packages, not cards: opening 3 adds 3, though 15 cards were drawn.
    changes.Count(Deed::OpenPackage, request.number);
    session.Out().Send(answer);
}
