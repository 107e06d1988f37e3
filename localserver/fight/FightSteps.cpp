#include <algorithm>

#include "base/Logger.h"
#include "base/PlainText.h"
#include "localserver/fight/Fight.h"

// How rules are done: when they are due, step by step, and with a pause where the player has to choose cards.

namespace {

constexpr int c_maxDepth = 8;  // rules that set each other off end here

}  // namespace

void Fight::Do(const Act& act, const Rule& rule, size_t from) {
    if (depth >= c_maxDepth) return;
    ++depth;
    // A monster that thorns kill in the middle of its move doesn't finish it.
    const bool isLivingMonster = act.self->camp == Camp::Enemy && !act.self->GetIsDie();
    // What fails must not keep the turn from going on.
    Guard(rule.GetPlace(), [&] {
        for (size_t place = from; place < rule.steps.size(); ++place)
            if (!DoStep(act, rule, place) || (isLivingMonster && act.self->GetIsDie())) break;
    });
    --depth;
}

bool Fight::DoStep(const Act& act, const Rule& rule, size_t place) {
    const Step& step = rule.steps[place];
    if (!Applies(act, step)) return true;
    const FightVerb& verb = FindVerb(Verbs(), step.verb);
    if (!verb.run) return Choose(act, rule, place);
    verb.run(*this, act, step);
    return true;
}

bool Fight::Applies(const Act& act, const Step& step) const {
    return step.condition.empty() || (AmountOf(act, step.condition) != 0) != step.isNegated;
}

int Fight::AmountOf(const Act& act, const std::string& text) const {
    return Amount(text, [&](std::string_view name) { return Value(act, name); });
}

void Fight::AtMoment(RelicMoment moment, const Ptr<Character>& target) {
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

void Fight::BuffsAt(BuffMoment moment, const Ptr<Character>& owner, const Ptr<Character>& other) {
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
    const Step& step = rule.steps[place];
    const auto from = PlainText::ToEnum<ChoicePile>(step.Word(0));
    const auto use = PlainText::ToEnum<ChoiceUse>(step.Word(1));
    const Pile& pile = from == ChoicePile::hand      ? data->hand
                       : from == ChoicePile::discard ? data->cemetery
                                                     : data->deck;
    auto handle = MakePtr<SelectCardHandle>();
    handle->cards = pile;
    if (use == ChoiceUse::upgrade)
        std::erase_if(handle->cards, [&](const Ptr<Card>& card) { return !tables.CanUpgrade(*card); });
    if (&pile == &data->deck) dice.Shuffle(handle->cards);  // their order is nobody's business
    size_t most = handle->cards.size();
    if (use == ChoiceUse::hand) most = std::min(most, c_handLimit - std::min(data->hand.size(), c_handLimit));
    handle->min = handle->max = std::min(AmountOf(act, step.Word(2)), int(most));
    handle->content = "Fight_" + step.Word(1);
    AskForCards(*handle);
    if (handle->max == 0) {
        // The client takes no input until it has been asked, so it is asked for nothing. Its answer is
        // ignored.
        ShowCardEffect(act);
        return use != ChoiceUse::consume;  // without a card to consume there is nothing to be had for it
    }
    data->selectCardHandle = handle;
    choice = Choice{act, use, &rule, place + 1};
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
    Do(made.act, *made.rule, made.next);
    EndCard(made.act);
    CloseGroup();
    Finish();
}

void Fight::TakeChosen(const Choice& made, const Ptr<Card>& card) {
    if (made.use == ChoiceUse::consume) return Consume(card);
    if (made.use == ChoiceUse::upgrade) return UpgradeCard(card);
    if (made.use == ChoiceUse::discard) return Discard(card);
    // Into the hand. From the discard pile the card goes by way of the draw pile, as the client knows it.
    if (Take(data->cemetery, card)) Show(EventOf(card->id, CardEventType::CemeteryToDeck));
    Take(data->deck, card);
    data->hand.push_back(card);
    Show(EventOf(card->id, CardEventType::Draw));
}

bool Fight::KeepsArmor(const Character& character) const {
    return AnyBuff(character, [](const BuffRule& rule) { return rule.m_KeepsArmor; });
}
