/*
 * Runs one fight: it deals the cards, takes the player's actions, plays the enemies' turns and
 * reports each happening as an event. The constructor sets up the state, Begin opens the first
 * turn, and after that PutCard, UsePet and EndTurn act while IsPlayersTurn holds. Events are
 * collected in groups that CloseGroup ends. The actions finish with Finish, which refreshes what
 * the player sees and copies health and relic counts back to the run, since the fight works on
 * copies of them.
 */
#include "localserver/fight/Fight.h"

#include <algorithm>

#include "base/Logger.h"
#include "base/PlainText.h"

namespace {

constexpr int c_cardsPerTurn = 5;
constexpr int c_actionPoints = 3;

// The announced kind follows from what the move does.
IntentionType KindOf(const Rule& move, int damage, int hits) {
    bool attacks = damage > 0, guards = false, strengthens = false, weakens = false;
    for (const Step& step : move.steps) {
        guards |= step.verb == "armor";
        strengthens |=
            step.verb == "self" || step.verb == "allies" || step.verb == "heal" || step.verb == "summon";
        weakens |= step.verb == "buff" || step.verb == "create";
    }
    // The order of the checks decides mixed moves: an attack that also gives armor is a
    // DefenseAttack whatever else it does, and weakening comes before strengthening.
    if (attacks && guards) return IntentionType::DefenseAttack;
    if (attacks && weakens) return IntentionType::AttackDebuff;
    if (attacks && strengthens) return IntentionType::AttackBuff;
    if (attacks) {
        // The whole damage picks the strength, not that of one hit: 6 damage twice is 12, so
        // Attack_Middle. For several hits the next enumerator is taken, so each of the three kinds
        // must be followed directly by its multi-hit form.
        IntentionType single = damage * hits >= 20   ? IntentionType::Attack_High
                               : damage * hits >= 10 ? IntentionType::Attack_Middle
                                                     : IntentionType::Attack_Low;
        return hits > 1 ? static_cast<IntentionType>(int(single) + 1) : single;
    }
    if (guards && strengthens) return IntentionType::DefenseSkill_Buff;
    if (guards && weakens) return IntentionType::DefenseSkill_Debuff;
    if (guards) return IntentionType::Defense;
    if (strengthens) return IntentionType::Skill_Buff;
    return weakens ? IntentionType::Skill_Debuff : IntentionType::UnKnow;
}

bool Attacks(const Rule& move) {
    return std::ranges::any_of(move.steps, [](const Step& step) { return step.verb == "hit"; });
}

bool Stops(const BuffRule& rule, bool isAttack) {
    return rule.m_StopsTurn || (isAttack && rule.m_StopsAttack);
}

bool IsSame(const IntentionAnimEvent& a, const IntentionAnimEvent& b) {
    return a.intentionType == b.intentionType && a.damage == b.damage && a.count == b.count;
}

}  // namespace

Fight::Fight(const GameTables& tables, Dice& dice, GameData& run, const Outbox& outbox,
             const std::string& group, FightPower power)
    : tables(tables), dice(dice), run(run), outbox(outbox), power(power), data(MakePtr<FightData>()) {
    data->randomMonsterKey = group;
    data->pet = run.roleInfo->pet ? MakePtr<GamePetInfo>(*run.roleInfo->pet) : nullptr;
    data->maxActionPoints = c_actionPoints;
    for (const auto& relic : run.roleInfo->relicInfos) {
        data->relics.push_back(MakePtr<GameRelicInfo>(*relic));
        data->maxActionPoints += tables.RelicGives(relic->key, RelicGift::Energy);
    }
    // Relics may also take energy away, so one point is the least a turn can have.
    data->actionPoints = data->maxActionPoints = std::max(1, data->maxActionPoints);

    auto player = MakePtr<Character>();
    player->currentHp = run.roleInfo->currentHp;
    player->maxHp = run.roleInfo->maxHp;
    // Each attribute is kept twice, as a number on the character and as a buff with the same
    // count. Zero or less gets no buff.
    auto attribute = [&](const char* buff, int count) {
        if (count <= 0) return;
        auto info = MakePtr<FightBuffInfo>();
        info->key = buff;
        info->count = count;
        player->buffInfos.push_back(info);
    };
    attribute("StrengthBuff", player->strength = run.roleInfo->strength);
    attribute("SkillBuff", player->skill = run.roleInfo->skill);
    attribute("WisdomBuff", player->wisdom = run.roleInfo->wisdom);
    data->characters.push_back(player);
    AddMonsters(tables.groups.Get(group));
    // The player was added first, so index 1 is the first monster. A group without monsters makes
    // at() throw.
    aim = data->characters.at(1);
    NoteAim();
    Deal(*run.roleInfo);
}

void Fight::AddMonsters(const RandomMonsterDataGenerate& group) {
    for (const std::string& key : group.m_mosterArray)
        data->characters.push_back(MakeMonster(key));
}

Ptr<FightCharacterBase> Fight::MakeMonster(const std::string& key) {
    const MonsterDataGenerate& row = tables.monsters.Get(key);
    auto monster = MakePtr<Character>();
    monster->key = key;
    monster->id = nextCharacterID++;
    monster->camp = Camp::Enemy;
    monster->perfabName = row.m_PerfabName;
    // The roll is scaled by power.life in percent and rounded down: 45 at 150 gives 67. At least 1
    // remains, so that no monster starts dead.
    monster->currentHp = monster->maxHp =
        std::max(1, dice.Range(row.m_HP, row.m_MaxHP + 1) * power.life / 100);
    // Bosses follow their plan from the start; others begin anywhere in theirs.
    if (row.m_monsterType == MonsterType::LittleMonsters)
        monster->turnCount = dice.Range(0, int(tables.MonsterMoves(key).size()));
    return monster;
}

void Fight::Deal(const GameRoleInfo& role) {
    for (const auto& owned : role.cardInfos) {
        Ptr<Card> card = MakeCard(owned->key, owned->level);
        // The card keeps its id from the run, by which PutCard finds the owned card again to write
        // back its lossCount.
        card->id = owned->id;
        card->lossCount = owned->lossCount;
        card->describe = Describe(*card);
        // Cards created during the fight must not share an id with an owned one, so numbering goes
        // on above the highest.
        nextCardID = std::max(nextCardID, owned->id + 1);
        // A potion that has been used up waits for a refill.
        bool isEmpty = !RowOf(*card).m_Loss.empty() && card->lossCount == 0;
        (isEmpty ? data->except : data->deck).push_back(card);
    }
    dice.Shuffle(data->deck);
}

void Fight::Begin() {
    if (hasBegun) {
        // The player has come back: only the announcements are not part of the fight's record.
        announced.clear();
        Announce();
        CloseGroup();
        return;
    }
    hasBegun = true;
    TurnAnimEvent start;
    start.turnAnimType = TurnAnimType::FightStart;
    Show(start);
    CloseGroup();
    AtMoment(RelicMoment::FightStart);
    CloseGroup();
    StartPlayerTurn();
    // Not earlier: a card that a relic creates would fly across the words.
    for (const auto& enemy : Foes())
        if (const auto& lines = tables.monsters.Get(enemy->key).m_TalkData; !lines.empty())
            Talk(*enemy, lines.front());
    Finish();
}

void Fight::StartPlayerTurn() {
    if (result != FightResult::None) return;
    // Timed buffs of the round before are aged first, ahead of anything the new turn does. Nothing
    // happens here in the first turn, as no round has ended.
    EndRound();
    data->turnIndex = 0;
    cardsPlayed = 0;
    // Must come before StartTurnOf, which knows the first round by a count of 1.
    ++Player()->turnCount;
    TurnAnimEvent turn;
    turn.turnAnimType = TurnAnimType::TurnStart;
    Show(turn);
    // Fills up to the maximum: with 1 of 3 points left, 2 are added.
    ChangeActionPoints(data->maxActionPoints - data->actionPoints);
    StartTurnOf(Player());
    if (data->pet && !data->pet->canUse && data->pet->remainCount > 0) {
        data->pet->canUse = true;
        PetAnimEvent ready;
        ready.canUse = true;
        Show(ready);
    }
    int count = c_cardsPerTurn;
    for (const auto& relic : data->relics)
        count += tables.RelicGives(relic->key, RelicGift::Draw);
    DrawCards(count);
    AtMoment(RelicMoment::TurnStart);
    // Forgetting what was announced shows every living plan anew at the start of a turn, even one
    // that looks the same.
    announced.clear();
    Announce();
}

bool Fight::IsPlayersTurn() const {
    // While a choice is open, cards, the pet and the end of the turn all have to wait for it.
    return hasBegun && result == FightResult::None && data->turnIndex == 0 && !choice;
}

void Fight::EndTurn() {
    if (!IsPlayersTurn()) return;
    // Tells the next EndRound that a round has passed. If the player dies in between, the mark
    // stays until Revive starts a turn.
    isRoundEnding = true;
    Act act{.self = Player(), .target = Player()};
    // Cards with a hold rule act while the hand is still full, before the relics' turn end and the
    // discarding. Once the fight is decided, the remaining ones are passed over.
    for (const auto& card : Pile(data->hand)) {
        const Rule& rule = tables.HoldRule(card->key);
        if (rule.steps.empty() || result != FightResult::None) continue;
        act.card = card;
        CardAnimEvent trigger = EventOf(card->id, CardEventType::Trigger);
        trigger.cardKey = card->key;
        trigger.effectID = RowOf(*card).m_EffectID;
        Show(trigger);
        Do(act, rule);
    }
    AtMoment(RelicMoment::TurnEnd);
    for (const auto& card : Pile(data->hand))
        Discard(card);
    TurnAnimEvent end;
    end.turnAnimType = TurnAnimType::TurnEnd;
    Show(end);
    EndTurnOf(Player());
    CloseGroup();

    if (result == FightResult::None) {
        data->turnIndex = 1;
        TurnAnimEvent start;
        start.turnAnimType = TurnAnimType::TurnStart;
        start.turnIndex = 1;
        Show(start);
        CloseGroup();
        for (const auto& enemy : Foes())
            EnemyTurn(enemy);
        end.turnIndex = 1;
        if (result == FightResult::None) Show(end);
        CloseGroup();
        // Returns at once if the enemies have decided the fight, so the check isn't repeated here.
        StartPlayerTurn();
    }
    Finish();
}

void Fight::EnemyTurn(const Ptr<Character>& enemy) {
    if (result != FightResult::None) return;
    StartTurnOf(enemy);
    if (!enemy->GetIsDie()) {
        // Has to be asked before turnCount goes up, because MoveOf reads the current move from it.
        // It comes after StartTurnOf, whose buffs may change which steps apply.
        const bool attacks = Attacks(MoveOf(enemy));
        const auto& moves = tables.MonsterMoves(enemy->key);
        const auto& effects = tables.monsters.Get(enemy->key).m_SkillEffect;
        // The moves repeat in a circle: with 3 moves, a count of 4 gives place 1 and the next turn
        // place 2. The count also goes up when the enemy is stopped, so that move is skipped and
        // not put off.
        size_t place = size_t(enemy->turnCount++) % moves.size();
        bool isStopped = AnyBuff(*enemy, [&](const BuffRule& rule) { return Stops(rule, attacks); });
        if (!isStopped) {
            Act act{.self = enemy, .target = Player()};
            // There may be fewer effects than moves; later moves then share the last effect.
            if (!effects.empty()) act.effectID = effects[std::min(place, effects.size() - 1)];
            CharacterAnimEvent motion;
            motion.characterAnimType = attacks ? CharacterAnimType::Attack : CharacterAnimType::Skill;
            motion.effectID = act.effectID;
            motion.injurerID = enemy->id;
            motion.targetID = attacks ? 0 : enemy->id;
            Show(motion);
            Do(act, moves[place]);
        }
        if (!enemy->GetIsDie() && !enemy->escape) EndTurnOf(enemy);
    }
    CloseGroup();
}

// Armor lasts until its owner's next turn.
void Fight::StartTurnOf(const Ptr<Character>& character) {
    Hide(character, false);
    // What relics give at the start of the fight protects the player in the first round.
    const bool keepsArmor = (character == Player() && character->turnCount == 1) || KeepsArmor(*character);
    if (character->armor > 0 && !keepsArmor) ChangeArmor(character, -character->armor, {});
    // Comes after the old armor is gone, so that armor a buff gives now lasts through the coming
    // round.
    BuffsAt(BuffMoment::TurnStart, character, character);
}

void Fight::EndTurnOf(const Ptr<Character>& character) {
    BuffsAt(BuffMoment::TurnEnd, character, character);
    // The loop runs over a copy, because ChangeBuff may change the character's list.
    for (const auto& buff : std::vector<Ptr<FightBuffInfo>>(character->buffInfos)) {
        const BuffRule* rule = tables.buffRules.Find(buff->key);
        if (!rule || rule->m_Fade.empty() || IsTimed(buff->key) || character->GetIsDie()) continue;
        // Half is rounded up, so a buff does end: 5 loses 3, the remaining 2 lose 1, and the last
        // 1 goes too. Timed buffs were passed over above, as EndRound ages them.
        int fade = rule->m_Fade == "Half" ? (buff->count + 1) / 2 : std::stoi(rule->m_Fade);
        ChangeBuff(character, buff->key, -fade, {});
    }
}

// Timed buffs get older when everybody has had a turn: what weakens the player counts in the player's turn,
// and what makes the player fragile while the enemies strike.
void Fight::EndRound() {
    if (!std::exchange(isRoundEnding, false)) return;
    // Buffs noted as new in this round are spared once. The note is emptied here, so they age at
    // the end of the next round.
    const auto kept = std::exchange(newBuffs, {});
    for (const auto& character : data->characters)
        for (const auto& buff : std::vector<Ptr<FightBuffInfo>>(character->buffInfos))
            if (IsTimed(buff->key) && !character->escape && std::ranges::count(kept, buff) == 0)
                ChangeBuff(character, buff->key, -1, {});
}

// A copy of the enemy's current move without the steps whose conditions don't hold right now. The
// result changes with the state of the fight, so it should be asked for anew and not kept.
Rule Fight::MoveOf(const Ptr<Character>& enemy) const {
    const auto& moves = tables.MonsterMoves(enemy->key);
    const Act act{.self = enemy, .target = Player()};
    Rule move = moves[size_t(enemy->turnCount) % moves.size()];
    std::erase_if(move.steps, [&](const Step& step) {
        // Stays false if the check doesn't get through, which drops the step.
        bool applies = false;
        Guard(move.GetPlace(), [&] { applies = Applies(act, step); });
        return !applies;
    });
    return move;
}

IntentionAnimEvent Fight::IntentionOf(const Ptr<Character>& enemy) const {
    const Act act{.self = enemy, .target = Player()};
    const Rule move = MoveOf(enemy);
    IntentionAnimEvent intention;
    intention.targetID = enemy->id;
    int damage = 0;
    auto hit = std::ranges::find(move.steps, "hit", &Step::verb);
    if (hit != move.steps.end()) {
        // The first hit step alone makes the announced number. The table's amount is scaled in
        // percent before the characters' own effects come in: 8 at 125 gives 10.
        damage = HitStrength(*enemy, *Player(), AmountOf(act, hit->Word(0)) * power.damage / 100);
        intention.count = AmountOf(act, hit->Word(1));
    }
    intention.intentionType = KindOf(move, damage, intention.count);
    // Being stopped outweighs what the move would do, so this comes after KindOf.
    if (AnyBuff(*enemy, [&](const BuffRule& rule) { return Stops(rule, Attacks(move)); }))
        intention.intentionType = IntentionType::Frost;
    intention.damage = -damage;  // the client shows a loss
    return intention;
}

void Fight::Announce() {
    for (const auto& enemy : Foes()) {
        IntentionAnimEvent intention;
        const std::string place = tables.MonsterMoves(enemy->key).front().GetPlace();
        if (!Guard(place, [&] { intention = IntentionOf(enemy); })) continue;
        const auto known = announced.find(enemy->id);
        // Finish calls this after each action, so just the intentions that have changed are sent.
        if (known != announced.end() && IsSame(known->second, intention)) continue;
        announced[enemy->id] = intention;
        Show(intention);
    }
}

void Fight::PutCard(int cardID, int targetID) {
    if (!CanPut(cardID, targetID)) return RefusePut(cardID);
    Ptr<Card> card;
    // CanPut has found this id in the hand, so card can't stay null.
    for (const auto& held : data->hand)
        if (held->id == cardID) card = held;
    const CardDataGenerate& row = RowOf(*card);

    // The count goes down for limited cards only. A card with 2 uses goes to the cemetery after
    // the first and to the except pile after the second.
    bool isLastUse = row.m_Limit && --card->limitCount <= 0;
    // The card leaves the hand before its rule runs, so a rule that works on the hand doesn't meet
    // the card being played.
    Take(data->hand, card);
    (isLastUse ? data->except : data->cemetery).push_back(card);
    Act act{.self = Player(), .target = row.m_NeedTarget ? TargetOf(targetID) : nullptr, .card = card};
    act.effectID = row.m_EffectID;

    CardAnimEvent put = EventOf(card->id, CardEventType::Put);
    put.cardKey = card->key;
    put.effectID = row.m_EffectID;
    put.targetID = act.target ? act.target->id : Player()->id;
    put.existCard = isLastUse;
    Show(put);
    ChangeActionPoints(-card->cost, true);
    if (isLastUse) {
        put.cardEventType = CardEventType::Consume;
        Show(put);
    } else if (row.m_Limit) {
        put.cardEventType = CardEventType::LimitChange;
        put.limitChange = -1;
        Show(put);
        RefreshText(*card);
    }
    if (!row.m_Loss.empty()) {
        --card->lossCount;
        // The run's own card loses the use as well, or the next fight would deal it with its old
        // count.
        for (const auto& owned : run.roleInfo->cardInfos)
            if (owned->id == card->id) owned->lossCount = card->lossCount;
        put.cardEventType = CardEventType::Loss;
        put.limitChange = -1;
        Show(put);
    }
    ++cardsPlayed;
    playing = card;
    Do(act, tables.PutRule(card->key));
    EndCard(act);
    CloseGroup();
    Finish();
}

// The card's whole rule is done, unless it waits for a choice.
void Fight::EndCard(const Act& act) {
    if (choice || !act.card) return;
    playing = nullptr;
    AtMoment(RelicMoment::Card, act.target);
    // Relics can wait for any card or for one type. The type is matched by name, so each card type
    // needs an enumerator of the same name in RelicMoment.
    AtMoment(PlainText::ToEnum<RelicMoment>(EnumName(RowOf(*act.card).m_CardType)), act.target);
}

bool Fight::CanPut(int cardID, int targetID) const {
    if (!IsPlayersTurn()) return false;
    for (const auto& card : data->hand) {
        if (card->id != cardID) continue;
        if (!MayPut(card) || card->cost > data->actionPoints) return false;
        // The id isn't looked up here; PutCard leaves it to TargetOf to settle who is hit.
        return !RowOf(*card).m_NeedTarget || (targetID > 0 && !Enemies().empty());
    }
    return false;
}

void Fight::RefusePut(int cardID) {
    Show(EventOf(cardID, CardEventType::PutFail));
    CloseGroup();
}

void Fight::UsePet(int targetID, int skill) {
    if (!IsPlayersTurn()) return;
    // The pet's level that skills 1, 2 and 3 need. The range check below has to come before this
    // is indexed.
    constexpr int neededLevels[] = {0, 2, 4};
    const Ptr<GamePetInfo>& pet = data->pet;
    if (!pet || pet->petKey.empty() || skill < 1 || skill > 3) return;
    if (pet->level < neededLevels[skill - 1] || pet->remainCount <= 0 || !pet->canUse) return;
    const PetDataGenerate& row = tables.pets.Get(pet->petKey);
    Act act{.self = Player(), .target = TargetOf(targetID)};
    act.effectID = row.m_EffectID;
    act.values = [&row, level = pet->level](std::string_view name) -> std::optional<int> {
        const std::vector<int>* numbers = GameTables::PetNumbers(row, name);
        if (!numbers || numbers->empty()) return std::nullopt;
        // Takes the number for the pet's level, or the last one when the list is shorter: level 4
        // with three numbers uses index 2.
        return (*numbers)[std::min(size_t(level), numbers->size() - 1)];
    };
    const Rule& rule = tables.PetSteps(pet->petKey, skill);
    // Asked before anything is paid, so a skill that would do nothing costs no use.
    if (IsWasted(act, rule)) {
        Talk(*Player(), "EnemyHides");
        return CloseGroup();
    }

    --pet->remainCount;
    pet->canUse = false;
    // The fight has its own copy of the pet, so the run's count must follow for the use to stay
    // spent.
    run.roleInfo->pet->remainCount = pet->remainCount;
    PetAnimEvent motion;
    motion.petEventType = PetEventType::PetAnim;
    motion.effectID = act.effectID;
    motion.targetID = act.target ? act.target->id : 0;
    Show(motion);
    PetAnimEvent count;
    count.countChange = -1;
    Show(count);
    Do(act, rule);
    CloseGroup();
    Finish();
}

void Fight::SetTarget(int targetID) {
    // An id that belongs to no foe leaves the aim as it was.
    for (const auto& foe : Foes())
        if (foe->id == targetID) aim = foe;
    NoteAim();
    if (!IsPlayersTurn()) return;
    RefreshHand();
    CloseGroup();
}

void Fight::Revive() {
    if (result != FightResult::PlayerFailure) return;
    // Has to be cleared first: StartPlayerTurn does nothing while a result stands.
    result = FightResult::None;
    Heal(Player(), Player()->maxHp, {.effectID = "Resurgence"});
    CharacterAnimEvent rise;
    rise.characterAnimType = CharacterAnimType::Resurgence;
    Show(rise);
    CloseGroup();
    LookForEnd();  // the last enemy may have died of the same blow
    // The player may have died in the middle of a turn with cards in hand, and StartPlayerTurn
    // draws a full new hand.
    if (result == FightResult::None)
        for (const auto& card : Pile(data->hand))
            Discard(card);
    StartPlayerTurn();
    Finish();
}

void Fight::Finish() {
    // The refreshed hand and intentions are sent before CloseGroup, so they belong to the group of
    // the action that caused them.
    if (result == FightResult::None) {
        RefreshHand();
        Announce();
    }
    CloseGroup();
    NoteAim();
    run.roleInfo->currentHp = Player()->currentHp;
    run.roleInfo->maxHp = Player()->maxHp;
    // Set for a win but not for a defeat, after which Revive can still go on with the fight.
    if (result == FightResult::PlayerWin) data->endGameState = true;
    // Relics that count go on counting in the next fight.
    for (const auto& relic : run.roleInfo->relicInfos)
        if (const auto counted = data->GetRelic(relic->key)) relic->count = counted->count;
}

void Fight::CloseGroup() {
    // Nothing has been shown since the last closing, so a second call sends no empty group.
    if (!isGroupOpen) return;
    Show(AnimControlEvent());
    isGroupOpen = false;
    ++group;
}
