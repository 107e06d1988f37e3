/*
 * Each change is made in the fight's record and told to the client as an event, in the order in
 * which things happen. A hit runs from Attack through HitStrength, EatBait and the armor to
 * LoseHp, and from there to Die and LookForEnd when it kills. On this way relics, buffs and traps
 * may set off rules of their own, which come back into these same methods, so death and the
 * fight's result are tested again after such calls. The card methods move cards between deck,
 * hand, discard pile and the consumed ones. The text methods work out a card's numbers from its
 * row and the buffs on both sides, and tell the client only of differences.
 */
#include <algorithm>
#include <utility>

#include "base/Logger.h"
#include "localserver/fight/Fight.h"

// The changes that rules can make to a fight, each with the event that tells it.

// A hit is weakened or strengthened by the buffs on both sides.
int Fight::HitStrength(const Character& attacker, const Character& target, int amount) const {
    // The percentages of both sides are added, not multiplied: +50 from the attacker and -25 from
    // the target make 125, so a hit of 10 becomes 12, rounded down.
    int percent = 100;
    for (const auto& buff : attacker.buffInfos)
        if (const BuffRule* rule = tables.buffRules.Find(buff->key)) percent += rule->m_Deal;
    for (const auto& buff : target.buffInfos)
        if (const BuffRule* rule = tables.buffRules.Find(buff->key)) percent += rule->m_Take;
    // Only monsters get their strength here. A player's card already has it from CardValue, and
    // adding it again would count it twice.
    if (attacker.camp == Camp::Enemy) amount += BuffCount(attacker, "StrengthBuff");
    // Buffs that take away more than 100 percent make the hit 0; it can't turn into healing.
    return std::max(0, amount * std::max(percent, 0) / 100);
}

// The order matters: buffs change the hit first, then bait takes its share, then armor, and life
// pays the rest. A hit of 12 on 5 armor tells of -5 armor and then -7 life. A piercing hit passes
// the armor, but bait still stops it.
void Fight::Attack(const Act& act, const Ptr<Character>& target, int amount, bool pierces) {
    // Within a combo an earlier hit may have killed the target, or the target's buffs the
    // attacker. The hits that remain then do nothing.
    if (!target || target->GetIsDie() || act.self->GetIsDie()) return;
    int damage = HitStrength(*act.self, *target, amount);
    if (target->camp == Camp::Player) damage = EatBait(act, damage);
    if (!pierces && target->armor > 0 && damage > 0) {
        int kept = std::min(target->armor, damage);
        ChangeArmor(target, -kept, act);
        damage -= kept;
    }
    LoseHp(target, damage, act);
    // Buffs that answer a hit do so even if bait or armor took all of it. An attacker that a trap
    // has just killed gets no answer, and a blow against oneself causes none.
    if (!act.self->GetIsDie() && act.self != target) BuffsAt(BuffMoment::Hit, target, act.self);
}

// The client counts the hits of a combo by these events. The first one is part of the card or move.
void Fight::ShowNextHit(const Act& act, const Ptr<Character>& target) {
    // The same test as in Attack, so that no blow is shown that Attack would drop.
    if (!target || target->GetIsDie() || act.self->GetIsDie()) return;
    CharacterAnimEvent event;
    event.characterAnimType = CharacterAnimType::Attack;
    event.effectID = act.effectID;
    event.injurerID = act.self->id;
    event.targetID = target->id;
    Show(event);
}

// Enemies go for the traps' bait first. Who eats the last of it springs the trap.
int Fight::EatBait(const Act& act, int damage) {
    Ptr<Character> player = Player();
    // Returns the damage that is left for armor and life. With 10 damage and traps of 4 and 8
    // bait, the first trap is emptied and springs, the second keeps 2, and 0 comes back.
    while (damage > 0 && !player->trapInfos.empty()) {
        Ptr<FightTrapInfo> trap = player->trapInfos.front();
        int eaten = std::min(damage, trap->bait);
        damage -= eaten;
        trap->bait -= eaten;
        TrapAnimEvent event;
        event.trapID = trap->trapID;
        event.trapKey = trap->key;
        event.trapChangeType = trap->bait > 0 ? TrapChangeType::Trigger : TrapChangeType::Remove;
        event.bait = -eaten;
        event.effectID = act.effectID;
        event.injurerID = act.self->id;
        Show(event);
        // Bait that is left over means that the damage is used up.
        if (trap->bait > 0) break;
        // The trap leaves the list before it springs, as its steps may change the list or cause
        // another hit on the player.
        player->trapInfos.erase(player->trapInfos.begin());
        Act spring{.self = player, .target = act.self, .effectID = "Trap"};
        Do(spring, tables.TrapSteps(trap->key));
        // A trap that kills the attacker also cancels what is left of its blow.
        if (act.self->GetIsDie()) return 0;
    }
    return damage;
}

void Fight::LoseHp(const Ptr<Character>& target, int amount, const Act& act) {
    // Cut to the life that is left, so that the event tells the real loss: 20 damage against 6
    // life is told as -6. It also makes equality with the current life mean a deadly blow.
    amount = std::min(amount, target->currentHp);
    if (amount <= 0) return;
    // Before the blow, while the speaker is still on the stage.
    if (amount == target->currentHp && target->camp == Camp::Enemy)
        if (const auto& lines = tables.monsters.Get(target->key).m_LastWords; !lines.empty())
            Talk(*target, lines.front());
    target->currentHp -= amount;
    ShowNumber(*target, NumberChangeType::Hp, -amount, act);
    // Relics that answer a wound work only if the player outlives it; a deadly one goes to the
    // relics for death instead.
    if (target->GetIsDie()) return Die(target);
    // When nobody else caused the loss, no target is handed on, and AtMoment picks an enemy by
    // chance.
    if (target->camp == Camp::Player) AtMoment(RelicMoment::Hurt, act.self != target ? act.self : nullptr);
}

void Fight::Die(const Ptr<Character>& character) {
    // These relics must work before the result is set, because Heal refuses a player whose fight
    // already counts as lost.
    if (character->camp == Camp::Player) AtMoment(RelicMoment::Death);
    const bool isSaved = !character->GetIsDie();  // by a relic
    CharacterAnimEvent event;
    event.characterAnimType = isSaved ? CharacterAnimType::Resurgence : CharacterAnimType::Die;
    event.targetID = character->id;
    event.injurerID = character->id;
    Show(event);
    if (isSaved) return;
    if (character->camp == Camp::Player) {
        result = FightResult::PlayerFailure;
        return;
    }
    killed.push_back(character->key);
    // Once the fight is decided, a further death still counts as a kill but sets off no relics.
    if (result == FightResult::None) AtMoment(RelicMoment::Kill);
    // Summoned monsters fall with the last one that came by itself.
    const std::vector<Ptr<Character>> foes = Foes();
    // Each summoned monster that falls comes through here again and takes the others along. When
    // the loop reaches those, they have no life left and LoseHp does nothing. An empty list passes
    // the test too, and the loop has no work.
    if (std::ranges::all_of(foes, &Character::summon))
        for (const auto& foe : foes)
            LoseHp(foe, foe->currentHp, {});
    LookForEnd();
}

void Fight::LookForEnd() {
    // Monsters that hide still count as foes, so the fight goes on while one of them is there.
    if (result != FightResult::None || !Foes().empty()) return;
    // The relics come before the result, since DrawCards and Choose do nothing once there is one.
    AtMoment(RelicMoment::FightWin);
    result = FightResult::PlayerWin;
}

void Fight::Leave(const Ptr<Character>& character) {
    CharacterAnimEvent event;
    event.characterAnimType = CharacterAnimType::Escape;
    event.targetID = event.injurerID = character->id;
    Show(event);
    // Must be set before LookForEnd, which would otherwise still count the one who fled. A monster
    // that flees isn't added to the killed, but the fight is won if it was the last foe.
    character->escape = true;
    if (character->camp == Camp::Player)
        result = FightResult::PlayerEscape;
    else
        LookForEnd();
}

void Fight::Hide(const Ptr<Character>& character, bool hides) {
    // Without a change there is no event.
    if (character->hide == hides) return;
    character->hide = hides;
    CharacterAnimEvent event;
    event.characterAnimType = CharacterAnimType::Hide;
    event.targetID = event.injurerID = character->id;
    event.hide = hides;
    Show(event);
}

void Fight::Heal(const Ptr<Character>& target, int amount, const Act& act) {
    // What still happens in the turn raises no one: the client offers no revival to a player with life left.
    if (target->camp == Camp::Player && result == FightResult::PlayerFailure) return;
    // Healing stops at full life: 10 points at 45 of 50 are told as 5, and at 50 of 50 nothing is
    // told.
    amount = std::min(amount, target->maxHp - target->currentHp);
    if (amount <= 0) return;
    target->currentHp += amount;
    ShowNumber(*target, NumberChangeType::Hp, amount, act);
}

void Fight::ChangeArmor(const Ptr<Character>& target, int change, const Act& act) {
    // Armor can't fall below zero: -8 with 5 armor becomes -5. There is no upper limit here.
    change = std::max(change, -target->armor);
    if (change == 0) return;
    target->armor += change;
    ShowNumber(*target, NumberChangeType::Armor, change, act);
}

// A timed buff keeps its turns in `time`, and its count is 1 as long as it runs. Other buffs live
// by their count alone. Either kind is removed when its count reaches 0.
void Fight::ChangeBuff(const Ptr<Character>& target, const std::string& buff, int change, const Act& act) {
    if (change == 0 || target->GetIsDie()) return;
    Ptr<FightBuffInfo> info = target->GetBuff(buff);
    // A buff that isn't there can't be reduced.
    if (!info && change < 0) return;
    const bool isTimed = IsTimed(buff);
    BuffChangeType type = !info     ? BuffChangeType::Add
                          : isTimed ? BuffChangeType::TimeChange
                                    : BuffChangeType::CountChange;
    if (!info) {
        info = MakePtr<FightBuffInfo>();
        info->key = buff;
        target->buffInfos.push_back(info);
        // Only a new entry is noted, not one that is prolonged.
        if (isRoundEnding && isTimed) newBuffs.push_back(info);
    }
    const int countBefore = info->count;
    int& amount = isTimed ? info->time : info->count;
    amount = std::max(0, amount + change);
    // BuffsAt passes over buffs with a count of 0, so a running timed buff needs its 1. Prolonging
    // one from 2 to 5 turns leaves the count at 1; the event then tells a change of 0 and the new
    // time.
    if (isTimed) info->count = std::min(info->time, 1);
    if (info->count == 0) {
        // `info` keeps the buff alive for the event below. Its count of 0 also stops a loop in
        // BuffsAt that still holds it.
        std::erase(target->buffInfos, info);
        type = BuffChangeType::Remove;
    }
    // Tells the real change: -6 on a count of 4 is told as -4.
    ShowBuff(*target, *info, type, info->count - countBefore, act);
}

void Fight::ShowBuff(const Character& owner, const FightBuffInfo& buff, BuffChangeType type, int change,
                     const Act& act) {
    BuffAnimEvent event;
    event.changeType = type;
    event.buffID = buff.key;
    event.count = change;
    event.buffTime = buff.time;
    event.targetID = owner.id;
    // When nobody is named as the cause, as with buffs that go off in BuffsAt, the owner stands
    // in.
    event.injurerID = act.self ? act.self->id : owner.id;
    event.effectID = act.effectID;
    Show(event);
}

void Fight::Talk(const Character& speaker, const std::string& line) {
    CharacterAnimEvent event;
    event.characterAnimType = CharacterAnimType::Talk;
    event.injurerID = speaker.id;
    event.effectID = line;
    Show(event);
}

void Fight::ChangeActionPoints(int change, bool atOnce) {
    // Points can't fall below zero: a loss of 3 with 2 left is told as -2.
    change = std::max(change, -data->actionPoints);
    if (change == 0) return;
    data->actionPoints += change;
    NumberChangeAnimEvent event;
    event.numberChangeType = NumberChangeType::ActionPoint;
    event.changeNumber = change;
    event.jump = atOnce;
    Show(event);
}

// There is room for a few traps only. A new one takes the place of the oldest, which doesn't spring.
void Fight::SetTrap(const std::string& key, int bait) {
    constexpr size_t mostTraps = 3;
    // EatBait relies on traps having bait: one with none would spring at the next blow without
    // eating anything.
    if (bait <= 0) return;
    auto& traps = Player()->trapInfos;
    if (traps.size() >= mostTraps) {
        TrapAnimEvent cleared;
        cleared.trapID = traps.front()->trapID;
        cleared.trapKey = traps.front()->key;
        cleared.trapChangeType = TrapChangeType::Remove;
        cleared.bait = -traps.front()->bait;
        Show(cleared);
        // New traps are added at the end, so the first is the oldest. It is also the one whose
        // bait is eaten first.
        traps.erase(traps.begin());
    }
    auto trap = MakePtr<FightTrapInfo>();
    trap->key = key;
    trap->trapID = nextTrapID++;
    trap->bait = bait;
    Player()->trapInfos.push_back(trap);
    TrapAnimEvent event;
    event.trapKey = key;
    event.trapID = trap->trapID;
    event.bait = bait;
    Show(event);
}

void Fight::DrawCards(int count) {
    for (; count > 0 && result == FightResult::None; --count) {
        // Relics may draw a card of their own then, or end the fight.
        if (data->deck.empty() && data->hand.size() < c_handLimit) Reshuffle();
        // Asked again after the reshuffle, because a relic may have filled the hand meanwhile. The
        // draws that remain are dropped with a single message.
        if (data->hand.size() >= c_handLimit) return Talk(*Player(), "HandIsFull");
        // The deck is still empty if the discard pile had nothing to give, or if a relic has drawn
        // the last card.
        if (data->deck.empty() || result != FightResult::None) return;
        // The top of the deck is its back.
        Ptr<Card> card = data->deck.back();
        data->deck.pop_back();
        data->hand.push_back(card);
        Show(EventOf(card->id, CardEventType::Draw));
    }
}

void Fight::Reshuffle() {
    Pile pile = std::exchange(data->cemetery, {});
    // The card being played stays in the discard pile, or its own rule could draw it.
    if (Take(pile, playing)) data->cemetery.push_back(playing);
    // With nothing to shuffle, neither the event nor the relics come.
    if (pile.empty()) return;
    for (const auto& card : pile)
        Show(EventOf(card->id, CardEventType::CemeteryToDeck));
    data->deck.insert(data->deck.end(), pile.begin(), pile.end());
    dice.Shuffle(data->deck);
    Show(EventOf(0, CardEventType::Shuffle));
    // Comes last, so that a relic that draws finds the finished deck.
    AtMoment(RelicMoment::Shuffle);
}

void Fight::Discard(const Ptr<Card>& card) {
    // A card that isn't in the hand stays where it is; adding it anyway would put it into two
    // piles.
    if (!Take(data->hand, card)) return;
    data->cemetery.push_back(card);
    Show(EventOf(card->id, CardEventType::Discard));
}

void Fight::Consume(const Ptr<Card>& card) {
    if (!Take(data->hand, card) && !Take(data->deck, card) && !Take(data->cemetery, card)) return;
    // Reshuffle takes only from the discard pile, so a consumed card doesn't come back by it.
    data->except.push_back(card);
    Show(EventOf(card->id, CardEventType::Consume));
}

// The card has no id or text yet and lies in no pile; CreateCard adds these.
Ptr<FightCardInfo> Fight::MakeCard(const std::string& key, int level) {
    const CardDataGenerate& row = tables.cards.Get(key);
    auto card = MakePtr<Card>();
    card->key = key;
    card->level = level;
    card->newCard = false;
    card->cost = GameCardInfo::GetCost(row, level);
    // 0 stands for a card without a limit, so a limited one starts with at least 1.
    card->limitCount = row.m_Limit ? std::max(1, GameCardInfo::GetLimmitCount(row, level)) : 0;
    if (!row.m_Loss.empty()) card->lossCount = GameCardInfo::GetLoseCount(row, level);
    card->canPut = row.m_CanPut;
    return card;
}

void Fight::CreateCard(const std::string& key, int level, CreateCardPosition position) {
    // With a full hand the card goes to the discard pile instead, and the event names that place.
    if (position == CreateCardPosition::Hand && data->hand.size() >= c_handLimit)
        position = CreateCardPosition::cemetery;
    Ptr<Card> card = MakeCard(key, level);
    card->id = nextCardID++;
    // The text reads the level and the limit, so MakeCard must have set them before.
    card->describe = Describe(*card);
    card->creatPosition = position;
    if (position == CreateCardPosition::Hand) data->hand.push_back(card);
    if (position == CreateCardPosition::cemetery) data->cemetery.push_back(card);
    if (position == CreateCardPosition::Deck)
        data->deck.insert(data->deck.begin() + dice.Range(0, int(data->deck.size()) + 1), card);
    CardAnimEvent event = EventOf(card->id, CardEventType::Create);
    event.cardKey = key;
    event.level = level;
    event.position = position;
    event.cost = card->cost;
    event.canPut = card->canPut;
    event.limitChange = card->limitCount;
    event.describe = *card->describe;
    Show(event);
}

void Fight::UpgradeCard(const Ptr<Card>& card) {
    if (!tables.CanUpgrade(*card)) return;
    const CardDataGenerate& row = RowOf(*card);
    ++card->level;
    card->cost = GameCardInfo::GetCost(row, card->level);
    // Only the difference between the levels is added, so uses already spent stay spent. If the
    // limit grows from 3 to 5 and 1 use is left, 3 are left afterwards.
    const int moreUses = row.m_Limit ? GameCardInfo::GetLimmitCount(row, card->level) -
                                           GameCardInfo::GetLimmitCount(row, card->level - 1)
                                     : 0;
    card->limitCount += moreUses;
    // Stored as well as sent, so that RefreshText doesn't tell the same numbers again.
    card->describe = Describe(*card);
    CardAnimEvent event = EventOf(card->id, CardEventType::LevelUp);
    event.level = card->level;
    event.cost = card->cost;
    event.canPut = card->canPut;
    event.describe = *card->describe;
    Show(event);
    if (moreUses == 0) return;
    // The same event is sent once more with another type. Its limitChange is the gain, while on
    // creation it is the whole limit.
    event.cardEventType = CardEventType::LimitChange;
    event.limitChange = moreUses;
    Show(event);
}

// The numbers on a card grow with the player's attributes; the rules use the same ones.
int Fight::CardValue(const Card& card, std::string_view name) const {
    const CardDataGenerate& row = RowOf(card);
    // A limited card shows the uses it has left, not the number in its row.
    if (name == "Limit" && card.limitCount > 0) return card.limitCount;
    if (name == "LossCount") return card.lossCount;
    int value = GameCardInfo::GetNumFromData(std::string(name), row, card.level);
    const Character& player = *Player();
    if (name == "Bait") value += BuffCount(player, "SkillBuff");
    // Damage on a defense card grows with skill, on an attack card with strength or wisdom. An
    // attack card of 6 with a StrengthBuff of 2 deals 8. Only the first tag decides whether wisdom
    // counts.
    if (name == "Damage" && row.m_CardType == CardType::Defense) value += BuffCount(player, "SkillBuff");
    if (name == "Damage" && row.m_CardType == CardType::Attack) {
        bool isMagic = !row.m_Tag.empty() &&
                       (row.m_Tag[0] == "Magic" || row.m_Tag[0] == "Hermetic" || row.m_Tag[0] == "Agentia");
        value += BuffCount(player, isMagic ? "WisdomBuff" : "StrengthBuff");
    }
    return value;
}

int Fight::ShownValue(const Card& card, std::string_view name) const {
    const int value = CardValue(card, name);
    if (name != "Damage" || RowOf(card).m_CardType != CardType::Attack) return value;
    // The lowest of the possible hits is shown: a value of 8 against one plain enemy and one that
    // takes 50 percent more gives 8 and 12, so the card says 8. With no enemy to hit, a blank
    // character stands in and only the player's buffs count.
    std::vector<int> hits;
    for (const auto& enemy : AimsOf(card))
        hits.push_back(HitStrength(*Player(), *enemy, value));
    return hits.empty() ? HitStrength(*Player(), Character(), value) : std::ranges::min(hits);
}

std::vector<std::string> Fight::Describe(const Card& card) const {
    const CardDataGenerate& row = RowOf(card);
    std::vector<std::string> values;
    for (const GameCardInfo::ValueColumn& value : GameCardInfo::ValueColumns())
        if (!(row.*value.column).empty()) {
            // The list alternates names and numbers, such as "Damage", "8". Its order is that of
            // the columns, which lets RefreshText compare whole lists.
            values.push_back(value.key);
            values.push_back(std::to_string(ShownValue(card, value.key)));
        }
    return values;
}

// The cost isn't looked at here.
bool Fight::MayPut(const Ptr<Card>& card) const {
    const CardDataGenerate& row = RowOf(*card);
    const bool attacks = row.m_CardType == CardType::Attack;
    // Conditions in the card's rule are tested against the enemy chosen now.
    const Act act{.self = Player(), .target = aim, .card = card};
    if (!row.m_CanPut || (attacks && Enemies().empty()) || IsWasted(act, tables.PutRule(card->key)))
        return false;
    return !attacks || !AnyBuff(*Player(), [](const BuffRule& rule) { return rule.m_StopsAttack; });
}

// While the last enemy hides, what is done to enemies alone would be done to nobody. Other steps don't apply:
// nobody flees from a boss.
bool Fight::IsWasted(const Act& act, const Rule& rule) const {
    const bool isNobodyThere = Enemies().empty();
    const auto isWasted = [&](const Step& step) {
        const bool isForEnemies = step.verb == "hit" || step.verb == "hitall" || step.verb == "buffall";
        return (isForEnemies && isNobodyThere) || !Applies(act, step);
    };
    // Stays false if a condition fails to evaluate, so such a rule doesn't count as wasted.
    bool areAll = false;
    Guard(rule.GetPlace(), [&] { areAll = std::ranges::all_of(rule.steps, isWasted); });
    // A rule without steps passes all_of, but doesn't count as wasted.
    return areAll && !rule.steps.empty();
}

// Tells of its numbers if they have changed since the client heard of them last.
void Fight::RefreshText(Card& card) {
    std::vector<std::string> values = Describe(card);
    // A card without any text yet counts as changed.
    if (card.describe == values) return;
    card.describe = values;
    CardAnimEvent event = EventOf(card.id, CardEventType::Refresh);
    event.cost = card.cost;
    event.costChange = card.costChange;
    event.describe = std::move(values);
    Show(event);
}

void Fight::RefreshHand() {
    for (const auto& card : data->hand) {
        RefreshText(*card);
        // The card's canPut is what the client was told last. MayPut can change without the card
        // being touched, for instance when the last visible enemy hides.
        if (card->canPut != MayPut(card)) {
            card->canPut = !card->canPut;
            CardAnimEvent event = EventOf(card->id, CardEventType::CostAndCanPutChange);
            event.costChange = card->costChange;
            event.canPut = card->canPut;
            Show(event);
        }
    }
}

void Fight::ShowNumber(const Character& target, NumberChangeType type, int change, const Act& act) {
    NumberChangeAnimEvent event;
    event.numberChangeType = type;
    event.changeNumber = change;
    event.targetID = target.id;
    event.injurerID = act.self ? act.self->id : -1;  // armor lapses by itself
    event.effectID = act.effectID;
    Show(event);
}

CardAnimEvent Fight::EventOf(int cardID, CardEventType type) {
    CardAnimEvent event;
    event.cardEventType = type;
    event.cardID = cardID;
    return event;
}

int Fight::BuffCount(const Character& character, std::string_view buff) {
    // A missing buff counts as 0, so callers can add the result without asking first. A running
    // timed buff gives 1.
    for (const auto& info : character.buffInfos)
        if (info->key == buff) return info->count;
    return 0;
}

bool Fight::IsTimed(const std::string& buff) const {
    // A buff without a rule goes by its count.
    const BuffRule* rule = tables.buffRules.Find(buff);
    return rule && rule->m_Fade == "Time";
}

std::vector<Ptr<FightCharacterBase>> Fight::Foes() const {
    std::vector<Ptr<Character>> foes;
    // Keeps the order of the characters, on which NoteAim depends.
    for (const auto& character : data->characters)
        if (character->camp == Camp::Enemy && !character->GetIsDie() && !character->escape)
            foes.push_back(character);
    return foes;
}

std::vector<Ptr<FightCharacterBase>> Fight::Enemies() const {
    std::vector<Ptr<Character>> enemies = Foes();
    std::erase_if(enemies, [](const Ptr<Character>& enemy) { return enemy->hide; });
    return enemies;
}

std::vector<Ptr<FightCharacterBase>> Fight::AimsOf(const Card& card) const {
    const auto enemies = Enemies();
    // A chosen enemy that has died, fled or hidden isn't in the list, and then all visible enemies
    // count.
    const bool isChosen = RowOf(card).m_NeedTarget && std::ranges::count(enemies, aim) > 0;
    return isChosen ? std::vector{aim} : enemies;
}

void Fight::NoteAim() {
    const auto foes = Foes();
    const auto chosen = std::ranges::find(foes, aim);
    // Places count from 1, and 0 means that none is chosen. If the first of three foes is dead and
    // the third is chosen, this gives 2. Hidden foes keep their place.
    data->targetID = chosen == foes.end() ? 0 : int(chosen - foes.begin()) + 1;
}

Ptr<FightCharacterBase> Fight::TargetOf(int id) {
    auto enemies = Enemies();
    for (const auto& enemy : enemies)
        if (enemy->id == id) return enemy;
    // Null when no enemy can be hit, so callers must be ready for it.
    return enemies.empty() ? nullptr : dice.Pick(enemies);
}

bool Fight::Take(Pile& pile, const Ptr<Card>& card) {
    // The answer tells whether the card was there, which lets callers try one pile after another.
    return std::erase(pile, card) > 0;
}
