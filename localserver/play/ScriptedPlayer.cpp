/*
 * Plays whole runs without a client, by sending requests straight into a session of its own and
 * choosing by simple scores. After each request it reads the run's data to see what came of it;
 * letters matter only for what the monsters intend and how the run ended. PlayRun goes from node
 * to node and PlayRoom hands each one to the method for its kind, while an event can lead on to a
 * fight or another room. All of this relies on Receive having done its work when it returns. Loops
 * that wait for progress count their steps and throw an error when they are stuck.
 */
#include "localserver/play/ScriptedPlayer.h"

#include <algorithm>

#include "game/model/map/MapDataUtils.h"
#include "localserver/run/Functions.h"

namespace {

constexpr int c_mostCards = 60;    // a turn
// Also the limit for the steps of a single fight.
constexpr int c_mostSteps = 2000;  // a run that takes longer is stuck

// The description is a flat list of keys and values in turn: with "Damage", "6", "DrawCard", "1",
// the key "DrawCard" gives 1. A key that isn't there gives 0, so the scores can ask any card for
// anything.
int ValueOf(const GameCardInfo& card, const std::string& key) {
    const std::vector<std::string>& values = *card.describe;
    for (size_t i = 0; i + 1 < values.size(); i += 2)
        if (values[i] == key) return std::stoi(values[i + 1]);
    return 0;
}

}  // namespace

ScriptedPlayer::ScriptedPlayer(World& world, const std::string& name)
    : world(world), session(world, [this](const Outbox::Letter& letter) { Hear(letter); }) {
    UserLogin2Server login;
    login.typeKey = name;
    login.pw = name;
    session.Receive(login);
    // Signing in shows its success only by the account that the session has afterwards.
    if (!session.GetAccount()) throw Error("the scripted player can't sign in");
}

void ScriptedPlayer::Hear(const Outbox::Letter& letter) {
    if (OnHear) OnHear(letter);
    // The event carries damage as a negative number: -4 with a count of 3 is kept as 12. A count
    // of 0 still means one blow. A later intention of the same monster replaces this one.
    if (auto* intention = letter.As<IntentionAnimEvent>())
        intentions[intention->targetID] = -intention->damage * std::max(intention->count, 1);
    // Kept here because the run itself is gone by the time PlayRun puts its result together.
    if (auto* over = letter.As<GameOverData2Client>()) {
        end = over->settlementData;
        hasWon = over->passAllLevel;
    }
}

ScriptedPlayer::Result ScriptedPlayer::PlayRun(ProfessionType profession, int chapter,
                                               GameDifficulty difficulty) {
    // What an earlier run left behind must not get into this result.
    end = nullptr;
    rooms.clear();
    NewGameStart2Server start;
    start.professionType = profession;
    start.chapter = chapter;
    start.difficuly = difficulty;
    session.Receive(start);
    if (!TheRun()) throw Error("the run doesn't start");
    session.Receive(StartPresentSelectItem2Server{ChoosePresent()});
    // Not every start brings this offer; when there is one, the first card is taken.
    if (const Ptr<GameServiceData> offer = TheRun()->Data().serviceData)
        session.Receive(GameServiceSelectCards2Server{{offer->cardInfos.front()}});
    Result result;
    for (int step = 0; TheRun(); ++step) {
        if (step > c_mostSteps) throw Error("the run is stuck");
        // Noted before the room is played, since the run may end in there and take its data along.
        result.level = TheRun()->Data().level;
        GameEnterMapNode2Server enter;
        enter.nodeID = ChooseNode();
        session.Receive(enter);
        // A refused request throws nothing here, so the map is asked whether the move took place.
        if (TheRun()->Data().mapRuntimeData->currentPlayNode != enter.nodeID)
            throw Error("a node can't be entered");
        PlayRoom(TheRun()->Room());
    }
    result.isVictory = hasWon;
    result.nodes = end->passMapNodeCount;
    result.score = end->score;
    result.rooms = rooms;
    return result;
}

// Works on a copy, because 0 is added as one more choice. The run's own dice decide, so this pick
// also moves on what they give afterwards.
int ScriptedPlayer::ChoosePresent() const {
    std::vector<int> offered = TheRun()->Data().startPresentData->startPresentRandomIndex;
    offered.push_back(0);
    return TheRun()->GetDice().Pick(offered);
}

// Scores every node that can be entered and keeps the best; on a tie the first one stays. At half
// health a little boss gives -20, little monsters 4 and a bonfire 20, so the bonfire wins. Low
// scores only put a node last: it is still taken when there is no other way. Without any node the
// result is -1.
int ScriptedPlayer::ChooseNode() const {
    const MapRuntimeData& map = *TheRun()->Data().mapRuntimeData;
    int best = -1, bestScore = -1000;
    for (const auto& layer : map.mapNodes)
        for (const auto& node : layer) {
            if (!MapDataUtils::CanEnterMapNode(map, *node, map.topPassNode, false)) continue;
            int score = 0;
            switch (node->mapItemType) {
                case MapItemType::LittleBoss:
                    score = IsHurt(75) ? -20 : 6;
                    break;
                case MapItemType::Bonfire:
                    score = IsHurt(60) ? 20 : 5;
                    break;
                case MapItemType::Shop:
                    score = TheRun()->Data().roleInfo->money > 120 ? 10 : 1;
                    break;
                case MapItemType::LittleMonsters:
                    score = IsHurt(35) ? -5 : 4;
                    break;
                default:
                    score = 5;
            }
            if (score > bestScore) {
                best = node->id;
                bestScore = score;
            }
        }
    return best;
}

void ScriptedPlayer::PlayRoom(MapItemType room) {
    rooms.insert(room);
    switch (room) {
        case MapItemType::Event:
            return TellStory();
        case MapItemType::Shop:
            return VisitShop();
        case MapItemType::Bonfire:
            return SitAtBonfire();
        case MapItemType::TreasureChest:
            return TakeRelic();
        default:
            PlayFight();
            // The run may have ended in the fight, so it is looked at again before its data.
            if (TheRun() && TheRun()->Data().inBossTreasureChestReward) TakeRelic();
    }
}

// Multiplies instead of dividing, so nothing is rounded: at 60 percent, 29 of 50 is hurt and 30 of
// 50 is not.
bool ScriptedPlayer::IsHurt(int percent) const {
    const GameRoleInfo& role = *TheRun()->Data().roleInfo;
    return role.currentHp * 100 < role.maxHp * percent;
}

void ScriptedPlayer::PlayFight() {
    // Intentions are kept by the number of a monster, and those of the last fight would count as
    // threat in this one. They must go before the request that starts the fight, as it may already
    // bring new ones.
    intentions.clear();
    session.Receive(ClientFightStart2Server());
    for (int step = 0; TheRun() && TheRun()->Data().fightData; ++step) {
        if (step > c_mostSteps) throw Error("the fight is stuck");
        // Fetched anew in every step, because a request can end the fight. The questions below
        // come before the cards, since each of them waits for an answer.
        const Fight& fight = *TheRun()->fight.GetFight();
        if (TheRun()->Data().rewardData->rewardItemsData) {
            TakeReward();
        } else if (TheRun()->Data().resurgenceStateData->resurgenceNowData) {
            // Turns the offer to come back to life down, so a lost fight stays lost.
            session.Receive(ResurgencePlayer2Server{false});
        } else if (const Ptr<SelectCardHandle>& choice = fight.GetData()->selectCardHandle) {
            OperationSelectCard2Server chosen;
            // Sorts a copy, so the order in the fight's own choice stays as it is.
            std::vector<Ptr<FightCardInfo>> cards = choice->cards;
            // Cards to be consumed are lost, so the least worthy go first; in any other choice the
            // best do.
            bool isLoss = choice->content.ends_with("consume");
            std::stable_sort(cards.begin(), cards.end(), [&](const auto& a, const auto& b) {
                return isLoss ? WorthOf(*a) < WorthOf(*b) : WorthOf(*a) > WorthOf(*b);
            });
            // Takes no more than it must. The choice has to offer at least that many cards.
            for (int i = 0; i < choice->min; ++i)
                chosen.cardIDs.push_back(cards[size_t(i)]->id);
            session.Receive(chosen);
        } else if (++played > c_mostCards || !PlayBestCard(fight)) {
            played = 0;
            session.Receive(OperationTurnEnd2Server());
        }
    }
}

// Finds the living enemy that is closest to falling, armor included: 20 health without armor comes
// before 12 with 10 armor. Without a living enemy the result is -1.
int ScriptedPlayer::TargetFor(const Fight& fight) const {
    int best = -1, least = 1 << 30;
    for (const auto& enemy : fight.GetData()->characters)
        if (enemy->camp == Camp::Enemy && !enemy->GetIsDie() && enemy->currentHp + enemy->armor < least) {
            best = enemy->id;
            least = enemy->currentHp + enemy->armor;
        }
    return best;
}

bool ScriptedPlayer::PlayBestCard(const Fight& fight) {
    const FightCharacterBase& player = *fight.GetData()->characters.front();
    // The blows to expect less what already stops them: 12 intended against 5 armor and a trap
    // with bait 3 leaves 4. Below zero, there is protection to spare.
    int threat = -player.armor;
    for (const auto& trap : player.trapInfos)
        threat -= trap->bait;
    for (const auto& enemy : fight.GetData()->characters)
        if (enemy->camp == Camp::Enemy && !enemy->GetIsDie()) threat += intentions[enemy->id];
    int target = TargetFor(fight), best = 0;
    Ptr<FightCardInfo> chosen;
    for (const auto& card : fight.GetData()->hand) {
        if (!fight.CanPut(card->id, target)) continue;
        int score = ScoreOf(fight, *card, threat);
        // Starts from 0, so a card with a score of 0 is never played, and if no card is chosen the
        // caller ends the turn.
        if (score > best) {
            best = score;
            chosen = card;
        }
    }
    if (!chosen) return false;
    session.Receive(OperationPutCard2Server{chosen->id, target});
    return true;
}

// Roughly the health that the card takes from the enemies or saves, for each action point.
int ScriptedPlayer::ScoreOf(const Fight& fight, const FightCardInfo& card, int threat) const {
    const CardDataGenerate& row = world.tables->cards.Get(card.key);
    const FightCharacterBase& player = *fight.GetData()->characters.front();
    // Held back until health is down to a quarter: with 26 of 100 it scores 0, with 25 it is rated
    // like the others.
    if (card.key == "Retreat" && player.currentHp * 4 > player.maxHp) return 0;
    int enemies = 0, weakest = 1 << 20;
    for (const auto& enemy : fight.GetData()->characters)
        if (enemy->camp == Camp::Enemy && !enemy->GetIsDie()) {
            ++enemies;
            weakest = std::min(weakest, enemy->currentHp + enemy->armor);
        }
    int score = 0;
    int damage = ValueOf(card, "Damage");
    if (row.m_CardType == CardType::Attack) {
        int hits = std::max(1, ValueOf(card, "DamageCount"));
        // One hit for each other card in the hand, as the card itself is still counted there.
        if (card.key == "ArcaneBurst") hits = int(fight.GetData()->hand.size()) - 1;
        // An attack that needs no target is taken to strike all enemies.
        int dealt = damage * hits * (row.m_NeedTarget ? 1 : std::max(1, enemies));
        score += dealt * 10;
        // Felling an enemy counts extra, the more so the greater the threat. Comparing with the
        // weakest is right because TargetFor aims at that one.
        if (row.m_NeedTarget && dealt >= weakest) score += 60 + std::max(0, threat) * 5;
    }
    // On a defense card the value named Damage is what it protects, so it counts here and not as
    // an attack.
    int saved = (row.m_CardType == CardType::Defense ? damage : 0) + ValueOf(card, "Bait");
    if (card.key == "ShieldBash") saved += ValueOf(card, "BuffCount");
    // Protection counts 14 a point up to the threat and 1 beyond it: 8 saved against a threat of 5
    // gives 5 * 13 + 8 = 73.
    score += std::min(saved, std::max(threat, 0)) * 13 + saved;
    // Only missing health can be healed: 10 with 4 missing counts as 4 and gives 36.
    score += std::min(ValueOf(card, "Recover"), player.maxHp - player.currentHp) * 9;
    score += (ValueOf(card, "Stength") + ValueOf(card, "Wisdom") + ValueOf(card, "Skill")) * 45;
    score += ValueOf(card, "DrawCard") * 35 + ValueOf(card, "ActionPoint") * 60;
    for (const std::string& buff : row.m_BuffID) {
        int worth = buff == "Poison" || buff == "BurnBuff"         ? 12
                    : buff == "FrozenBuff" || buff == "Intertwine" ? 90
                                                                   : 22;
        // A card has one BuffCount for all its buffs. Two of Poison on three enemies give 2 * 12 *
        // 3 = 72.
        score += ValueOf(card, "BuffCount") * worth * (row.m_NeedTarget ? 1 : enemies);
    }
    if (row.m_SelfBuff.size() > 0) score += 15;
    // Dividing by the cost plus one also works for free cards: 73 becomes 37 at cost 1 and 74 at
    // cost 0. The added 1 lets a card that scored 0 be played when nothing better is left.
    return score / (card.cost + 1) + 1;
}

// Compares cards outside a fight, for choices, rewards, the shop and upgrades. Disturbing cards
// come below all else, so they are the first to be given up.
int ScriptedPlayer::WorthOf(const GameCardInfo& card) const {
    const CardDataGenerate& row = world.tables->cards.Get(card.key);
    if (row.m_CardType == CardType::Disturb) return -100;
    const auto& first =
        world.tables->professionRules.Get(EnumName(TheRun()->Data().roleInfo->professionType)).m_Cards;
    // A card that the profession's list holds more than once counts as basic and loses 8, nearly a
    // whole step of quality.
    bool isBasic = std::count(first.begin(), first.end(), card.key) > 1;
    return int(row.m_qualityType) * 10 + card.level * 4 + (isBasic ? -8 : 0) +
           (row.m_CardType == CardType::Attack ? 2 : 0);
}

// The deck must hold at least one card, as the result is used without a test. Among equals the
// first is taken.
Ptr<GameCardInfo> ScriptedPlayer::WorstCard() const {
    const auto& cards = TheRun()->Data().roleInfo->cardInfos;
    return *std::min_element(cards.begin(), cards.end(),
                             [&](const auto& a, const auto& b) { return WorthOf(*a) < WorthOf(*b); });
}

// Gives null when no card can be upgraded.
Ptr<GameCardInfo> ScriptedPlayer::BestUpgrade() const {
    std::vector<Ptr<GameCardInfo>> cards = TheRun()->Changes().UpgradableCards();
    if (cards.empty()) return nullptr;
    return *std::max_element(cards.begin(), cards.end(),
                             [&](const auto& a, const auto& b) { return WorthOf(*a) < WorthOf(*b); });
}

void ScriptedPlayer::TakeReward() {
    // A copy, because every part taken changes the run's own record while the rest is still being
    // looked at.
    const RewardItemsData reward = *TheRun()->Data().rewardData->rewardItemsData;
    SelectRewardItemsData2Server take;
    take.rewardItemsType = RewardItemsType::Money;
    session.Receive(take);
    if (reward.petRemainRecover > 0) {
        take.rewardItemsType = RewardItemsType::PetRemain;
        session.Receive(take);
    }
    if (!reward.cardIDs.empty()) {
        auto best =
            *std::max_element(reward.cardIDs.begin(), reward.cardIDs.end(),
                              [&](const auto& a, const auto& b) { return WorthOf(*a) < WorthOf(*b); });
        // A full deck only takes better cards.
        if (TheRun()->Data().roleInfo->cardInfos.size() < 16 || WorthOf(*best) >= 10) {
            take.rewardItemsType = RewardItemsType::Card;
            take.cardID = {best};
            session.Receive(take);
        }
    }
    // Has to come last, as it closes the reward; until then the loop in PlayFight would find the
    // reward still open.
    session.Receive(RewardComplete2Server());
}

void ScriptedPlayer::VisitShop() {
    const GameShopInfo& shop = *TheRun()->Data().shopInfo;
    // A copy of the list, as buying may change the shop's own.
    for (const auto& goods : std::vector<Ptr<GoodsInfo>>(shop.shopList)) {
        // Compared with the money that is left now, since earlier purchases have used some up.
        if (goods->money > TheRun()->Data().roleInfo->money) continue;
        BuyGoodsData2Server buy;
        // The request gets goods of its own, so that setting their card below doesn't change those
        // in the shop.
        buy.buyGoods = MakePtr<GoodsInfo>(*goods);
        if (goods->goodsType == GoodsType::Card && WorthOf(*goods->card) < 12) continue;
        if (goods->goodsType == GoodsType::RemoveCard) buy.buyGoods->card = WorstCard();
        if (goods->goodsType == GoodsType::UpgradeCard) buy.buyGoods->card = BestUpgrade();
        session.Receive(buy);
    }
    session.Receive(LeaveShop2Server());
}

void ScriptedPlayer::SitAtBonfire() {
    BonfireSelectItem2Server choice;
    Ptr<GameCardInfo> card = BestUpgrade();
    // When hurt, or with nothing to upgrade, the request goes out with the choice it starts with.
    if (!IsHurt(60) && card) {
        choice.bonfireEventType = BonfireEventType::UpgradeCard;
        choice.selectCardID = card->id;
    }
    session.Receive(choice);
}

void ScriptedPlayer::TakeRelic() {
    TreasureChestSelect2Server choice;
    const auto& relics = TheRun()->Data().treasureChestData->goodsKeys;
    // An empty chest is answered too, with no key chosen.
    if (!relics.empty()) choice.selectGoodsKeys = {relics.front()};
    session.Receive(choice);
}

void ScriptedPlayer::TellStory() {
    // Copied, because the event's data is gone once it is over and the key is still needed for the
    // errors.
    const EventRuntimeData start = *TheRun()->Data().eventData->eventRuntimeData;
    // An event can turn out to be another kind of room, which is then played as such.
    if (start.eventMapItemType != MapItemType::Event) return PlayRoom(TheRun()->Room());
    auto dialog = JsonUtils::FromJson<DialogContainer>(world.tables->Text(start.dialogGameKey)).value();
    for (int step = 0; TheRun() && TheRun()->Data().eventData->eventRuntimeData; ++step) {
        if (step > 50) throw Error("the event " + start.dialogGameKey + " is stuck");
        const EventRuntimeData state = *TheRun()->Data().eventData->eventRuntimeData;
        // An option may have started a fight, which must be over before the dialog can go on.
        if (TheRun()->Data().fightData) {
            PlayFight();
            continue;
        }
        if (state.insertGameType == DialogInsertGameType::miniGame) {
            MiniGamePlayerOperate2Server move;
            move.operateData = state.instertGameKey == "MiniGame_ClickGame" ? "True" : "2";
            session.Receive(move);
            session.Receive(MiniGameLeave2Server());
            continue;
        }
        DialogGameSelectItem2Server choice;
        choice.pageID = state.currentPageIndex;
        // Any open option will do, but not a fight when it hurts.
        std::vector<int> open;
        // The page shows a selection of its options: position i leads through randomOptionIndex to
        // the option in the dialog, while currentItemState goes by position. The request wants the
        // dialog's own index, so that is what gets collected.
        for (size_t i = 0; i < state.randomOptionIndex.size(); ++i) {
            const auto& option = *dialog.GetContentItem(choice.pageID)
                                      ->conditionContentItems[size_t(state.randomOptionIndex[i])];
            bool isRisk = option.insertGameType == DialogInsertGameType::Fight && IsHurt(50);
            if (!state.currentItemState[i] && !isRisk) open.push_back(state.randomOptionIndex[i]);
        }
        if (open.empty()) throw Error("the event " + start.dialogGameKey + " has no open option");
        choice.selectIndex = TheRun()->GetDice().Pick(open);
        const auto& option =
            *dialog.GetContentItem(choice.pageID)->conditionContentItems[size_t(choice.selectIndex)];
        // Some options ask for a card: the best one if it is to be raised, otherwise the one that
        // is missed least.
        if (option.dialogChooseCardData.useDialogChooseCard)
            choice.chooseCards = std::vector{option.GetIsLevelUp() ? BestUpgrade() : WorstCard()};
        session.Receive(choice);
    }
}
