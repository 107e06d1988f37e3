#include <algorithm>
#include <unordered_map>

#include "game/model/records/RunChangeRecords.h"
#include "localserver/fight/Fight.h"

// The verbs that the rules of cards, relics, buffs, traps, pets and monsters are made of, and the values that
// they can name.

namespace {

constexpr int c_maxDepth = 8;  // rules that set each other off end here
constexpr int c_maxRepeats = 50;

}  // namespace

void Fight::Do(const Act& act, const Rule& rule, size_t from) {
    if (depth >= c_maxDepth) return;
    ++depth;
    // A monster that thorns kill in the middle of its move doesn't finish it.
    const bool isLivingMonster = act.self->camp == Camp::Enemy && !act.self->GetIsDie();
    for (size_t place = from; place < rule.size(); ++place)
        if (!DoStep(act, rule, place) || (isLivingMonster && act.self->GetIsDie())) break;
    --depth;
}

bool Fight::DoStep(const Act& act, const Rule& rule, size_t place) {
    using Verb = void (*)(Fight&, const Act&, const Step&);
    constexpr Verb buffEnemies = [](Fight& fight, const Act& act, const Step& step) {
        for (const auto& enemy : fight.Enemies())
            fight.ChangeBuff(enemy, step.Word(0), fight.AmountOf(act, step.Word(1)), act);
    };
    static const std::unordered_map<std::string_view, Verb> verbs = {
        // --- Damage ---
        {"hit",
         [](Fight& fight, const Act& act, const Step& step) {
             int amount = fight.AmountOf(act, step.Word(0));
             if (act.self->camp == Camp::Enemy) amount = amount * fight.power.damage / 100;
             for (int i = 0, hits = fight.HitCount(act, step); i < hits; ++i) {
                 if (i > 0) fight.ShowNextHit(act, act.target);
                 fight.Attack(act, act.target, amount, false);
             }
         }},
        {"pierce",
         [](Fight& fight, const Act& act, const Step& step) {
             fight.Attack(act, act.target, fight.AmountOf(act, step.Word(0)), true);
         }},
        {"hitall",
         [](Fight& fight, const Act& act, const Step& step) {
             int amount = fight.AmountOf(act, step.Word(0));
             for (int i = 0, hits = fight.HitCount(act, step); i < hits; ++i) {
                 const auto enemies = fight.Enemies();
                 if (i > 0 && !enemies.empty()) fight.ShowNextHit(act, enemies.front());
                 for (const auto& enemy : enemies)
                     fight.Attack(act, enemy, amount, false);
             }
         }},
        {"hitrandom",
         [](Fight& fight, const Act& act, const Step& step) {
             int amount = fight.AmountOf(act, step.Word(0));
             for (int i = 0, hits = fight.HitCount(act, step); i < hits; ++i) {
                 const auto enemies = fight.Enemies();
                 if (enemies.empty()) return;
                 const Ptr<Character> enemy = fight.dice.Pick(enemies);
                 if (i > 0) fight.ShowNextHit(act, enemy);
                 fight.Attack(act, enemy, amount, false);
             }
         }},
        // Damage that no hit makes: nothing weakens it, and armor doesn't help.
        {"hurt",
         [](Fight& fight, const Act& act, const Step& step) {
             if (act.target) fight.LoseHp(act.target, fight.AmountOf(act, step.Word(0)), act);
         }},
        {"hurtall",
         [](Fight& fight, const Act& act, const Step& step) {
             for (const auto& enemy : fight.Enemies())
                 fight.LoseHp(enemy, fight.AmountOf(act, step.Word(0)), act);
         }},
        {"lose", [](Fight& fight, const Act& act,
                    const Step& step) { fight.LoseHp(act.self, fight.AmountOf(act, step.Word(0)), act); }},
        // --- Help ---
        {"armor",
         [](Fight& fight, const Act& act, const Step& step) {
             fight.ChangeArmor(act.self, std::max(0, fight.AmountOf(act, step.Word(0))), act);
         }},
        {"heal", [](Fight& fight, const Act& act,
                    const Step& step) { fight.Heal(act.self, fight.AmountOf(act, step.Word(0)), act); }},
        {"energy", [](Fight& fight, const Act& act,
                      const Step& step) { fight.ChangeActionPoints(fight.AmountOf(act, step.Word(0))); }},
        {"trap", [](Fight& fight, const Act& act,
                    const Step& step) { fight.SetTrap(step.Word(0), fight.AmountOf(act, step.Word(1))); }},
        {"traps",
         [](Fight& fight, const Act& act, const Step& step) {
             int more = fight.AmountOf(act, step.Word(0));
             for (const auto& trap : fight.Player()->trapInfos) {
                 trap->bait += more;
                 TrapAnimEvent event;
                 event.trapKey = trap->key;
                 event.trapID = trap->trapID;
                 event.trapChangeType = TrapChangeType::Trigger;
                 event.bait = more;
                 fight.Show(event);
             }
         }},
        {"money",
         [](Fight& fight, const Act& act, const Step& step) {
             int change = std::max(fight.AmountOf(act, step.Word(0)), -fight.run.roleInfo->money);
             fight.run.roleInfo->money += change;
             GeneralMoneyChange2Client event;
             event.nowValue = fight.run.roleInfo->money;
             event.changeMoney = change;
             fight.outbox.Send(event);
         }},
        // --- Buffs ---
        {"buff",
         [](Fight& fight, const Act& act, const Step& step) {
             if (act.target)
                 fight.ChangeBuff(act.target, step.Word(0), fight.AmountOf(act, step.Word(1)), act);
         }},
        {"buffall", buffEnemies},
        {"allies", buffEnemies},  // a monster strengthens its whole side
        {"self",
         [](Fight& fight, const Act& act, const Step& step) {
             fight.ChangeBuff(act.self, step.Word(0), fight.AmountOf(act, step.Word(1)), act);
         }},
        {"cleanse",
         [](Fight& fight, const Act& act, const Step&) {
             for (const auto& buff : std::vector<Ptr<FightBuffInfo>>(act.self->buffInfos))
                 if (fight.tables.buffs.Get(buff->key).m_negative)
                     fight.ChangeBuff(act.self, buff->key, -std::max(buff->count, buff->time), act);
         }},
        // --- Cards ---
        {"draw", [](Fight& fight, const Act& act,
                    const Step& step) { fight.DrawCards(fight.AmountOf(act, step.Word(0))); }},
        {"redraw",
         [](Fight& fight, const Act& act, const Step& step) {
             int count = int(fight.data->hand.size()) + fight.AmountOf(act, step.Word(0));
             for (const auto& card : Pile(fight.data->hand))
                 fight.Discard(card);
             fight.DrawCards(count);
         }},
        // create Wound Deck 2
        {"create",
         [](Fight& fight, const Act& act, const Step& step) {
             auto pile = ParseEnum<CreateCardPosition>(step.Word(1, "Deck"));
             if (!pile) throw Error("no such pile: " + step.Word(1));
             for (int i = std::min(fight.AmountOf(act, step.Word(2)), c_maxRepeats); i > 0; --i)
                 fight.CreateCard(step.Word(0), 0, *pile);
         }},
        // --- Monsters ---
        {"summon",
         [](Fight& fight, const Act&, const Step& step) {
             constexpr size_t mostEnemies = 4;
             if (fight.Foes().size() >= mostEnemies) return;
             Ptr<Character> monster = fight.MakeMonster(step.Word(0));
             monster->summon = true;
             fight.data->characters.push_back(monster);
             CharacterAnimEvent event;
             event.characterAnimType = CharacterAnimType::Create;
             event.character = monster;
             event.targetID = monster->id;
             fight.Show(event);
         }},
        // Away from the fight. A monster takes along what it would have dropped; the player gets no reward.
        {"flee", [](Fight& fight, const Act& act, const Step&) { fight.Leave(act.self); }},
        // Out of reach until its next turn.
        {"hide", [](Fight& fight, const Act& act, const Step&) { fight.Hide(act.self, true); }},
        {"talk", [](Fight& fight, const Act& act, const Step& step) { fight.Talk(*act.self, step.Word(0)); }},
    };

    const Step& step = rule[place];
    if (!Applies(act, step)) return true;
    if (step.verb == "choose") return Choose(act, rule, place);
    auto verb = verbs.find(step.verb);
    if (verb == verbs.end()) throw Error("no rule knows the verb " + step.verb);
    verb->second(*this, act, step);
    return true;
}

bool Fight::Applies(const Act& act, const Step& step) const {
    return step.condition.empty() || (AmountOf(act, step.condition) != 0) != step.isNegated;
}

int Fight::AmountOf(const Act& act, const std::string& text) const {
    return Amount(text, [&](std::string_view name) { return Value(act, name); });
}

// hit Damage 3
int Fight::HitCount(const Act& act, const Step& step) const {
    return std::min(AmountOf(act, step.Word(1)), c_maxRepeats);
}

int Fight::Value(const Act& act, std::string_view name) const {
    if (act.values)
        if (std::optional<int> value = act.values(name)) return *value;
    bool isSelf = name.starts_with("self.");
    if (isSelf || name.starts_with("target.")) {
        const Ptr<Character>& who = isSelf ? act.self : act.target;
        name.remove_prefix(name.find('.') + 1);
        if (!who) return 0;
        if (name == "Hp") return who->currentHp;
        if (name == "Lost") return who->maxHp - who->currentHp;
        if (name == "Low") return who->currentHp * 2 < who->maxHp;
        if (name == "Armor") return who->armor;
        return BuffCount(*who, name);
    }
    if (name == "hand") return int(data->hand.size());
    if (name == "played") return cardsPlayed;
    if (name == "enemies") return int(Enemies().size());
    if (name == "turn") return Player()->turnCount;
    if (name == "boss") return tables.groups.Get(data->randomMonsterKey).m_monsterType == MonsterType::Boss;
    if (!act.card) throw Error("no rule knows the value " + std::string(name));
    return CardValue(*act.card, name);
}

void Fight::AtMoment(const std::string& moment, const Ptr<Character>& target) {
    for (const auto& relic : data->relics) {
        const RelicRule* rule = tables.relicRules.Find(relic->key);
        if (!rule || rule->m_When != moment || rule->m_Steps.empty()) continue;
        RelicAnimEvent event;
        event.key = relic->key;
        if (rule->m_Every == 0) {  // works as often as its count says
            if (relic->count <= 0) continue;
            --relic->count;
            event.countChange = -1;
            Show(event);
        } else if (rule->m_Every > 1) {
            const bool isDue = ++relic->count >= rule->m_Every;
            event.countChange = isDue ? 1 - relic->count : 1;
            if (isDue) relic->count = 0;
            Show(event);
            if (!isDue) continue;
        }
        event.countChange = 0;
        event.relicAnimType = RelicAnimType::Trigger;
        Show(event);
        Ptr<Character> whom = target && !target->GetIsDie() ? target : nullptr;
        if (!whom)
            if (auto enemies = Enemies(); !enemies.empty()) whom = dice.Pick(enemies);
        Do({.self = Player(), .target = whom, .effectID = "Relic"}, tables.RelicSteps(relic->key));
    }
}

void Fight::BuffsAt(const std::string& moment, const Ptr<Character>& owner, const Ptr<Character>& other) {
    for (const auto& buff : std::vector<Ptr<FightBuffInfo>>(owner->buffInfos)) {
        const BuffRule* rule = tables.buffRules.Find(buff->key);
        if (!rule || rule->m_When != moment || buff->count <= 0) continue;
        ShowBuff(*owner, *buff, BuffChangeType::Trigger, 0, {});
        Do({.self = owner, .target = other, .effectID = buff->key}, tables.BuffSteps(buff->key));
    }
}

// choose deck hand 1: the cards of a pile are offered, and what is chosen is taken into the hand, discarded,
// consumed or upgraded. The rest of the rule waits for the player.
bool Fight::Choose(const Act& act, const Rule& rule, size_t place) {
    if (result != FightResult::None) return true;  // nobody will choose any more
    const Step& step = rule[place];
    const Pile& pile = step.Word(0) == "hand"      ? data->hand
                       : step.Word(0) == "discard" ? data->cemetery
                                                   : data->deck;
    auto handle = MakePtr<SelectCardHandle>();
    handle->cards = pile;
    if (step.Word(1) == "upgrade")
        std::erase_if(handle->cards, [&](const Ptr<Card>& card) { return !tables.CanUpgrade(*card); });
    if (&pile == &data->deck) dice.Shuffle(handle->cards);  // their order is nobody's business
    size_t most = handle->cards.size();
    if (step.Word(1) == "hand") most = std::min(most, c_handLimit - std::min(data->hand.size(), c_handLimit));
    handle->min = handle->max = std::min(AmountOf(act, step.Word(2)), int(most));
    handle->content = "Fight_" + step.Word(1);
    AskForCards(*handle);
    if (handle->max == 0) {
        // The client takes no input until it has been asked, so it is asked for nothing. Its answer is
        // ignored.
        ShowCardEffect(act);
        return step.Word(1) != "consume";  // without a card to consume there is nothing to be had for it
    }
    data->selectCardHandle = handle;
    choice = Choice{act, step.Word(0), step.Word(1), Rule(rule.begin() + long(place) + 1, rule.end())};
    return false;
}

// A card that waits for a choice shows its effect only after it.
void Fight::ShowCardEffect(const Act& act) {
    if (!act.card) return;
    CardAnimEvent event = EventOf(act.card->id, CardEventType::ShowEffect);
    event.cardKey = act.card->key;
    event.effectID = act.effectID;
    Show(event);
}

void Fight::AskForCards(const SelectCardHandle& handle) {
    SelectCardAnimEvent event;
    event.cards = handle.cards;
    event.min = handle.min;
    event.max = handle.max;
    event.content = handle.content;
    Show(event);
}

void Fight::SelectCards(const std::vector<int>& cardIDs, bool cancel) {
    if (!choice) return;
    Ptr<SelectCardHandle> handle = data->selectCardHandle;
    Pile chosen;
    for (const auto& card : handle->cards)
        if (std::count(cardIDs.begin(), cardIDs.end(), card->id) == 1) chosen.push_back(card);
    int count = int(chosen.size());
    if (cancel || count != int(cardIDs.size()) || count < handle->min || count > handle->max) {
        // Not what was asked for: ask again.
        AskForCards(*handle);
        return CloseGroup();
    }
    Choice made = std::move(*choice);
    choice.reset();
    data->selectCardHandle = nullptr;
    ShowCardEffect(made.act);
    for (const auto& card : chosen)
        TakeChosen(made, card);
    Do(made.act, made.rest);
    EndCard(made.act);
    CloseGroup();
    Finish();
}

void Fight::TakeChosen(const Choice& made, const Ptr<Card>& card) {
    if (made.into == "consume") return Consume(card);
    if (made.into == "upgrade") return UpgradeCard(card);
    if (made.into == "discard") return Discard(card);
    // Into the hand. From the discard pile the card goes by way of the draw pile, as the client knows it.
    if (Take(data->cemetery, card)) Show(EventOf(card->id, CardEventType::CemeteryToDeck));
    Take(data->deck, card);
    data->hand.push_back(card);
    Show(EventOf(card->id, CardEventType::Draw));
}

bool Fight::KeepsArmor(const Character& character) const {
    return AnyBuff(character, [](const BuffRule& rule) { return rule.m_KeepsArmor; });
}
