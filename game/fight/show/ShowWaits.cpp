/*
 * Works out the pauses that pace the fight's show. ChokeTime picks a rule by the event's
 * effectType, and the helpers above it take the time from the skill's row or fall back to the
 * constants. ShowManager asks GroupTime once when it starts a group, then ChokeTime after each
 * event that it has played. Nothing is remembered between calls: comboNum and turnIndex come in
 * with the struct, so a caller must build a new one when they change.
 */
#include "game/fight/show/ShowWaits.h"

#include <algorithm>

#include "framework/data/tables/DataGenerateManager.h"
#include "game/model/rows/CardRows.h"
#include "game/model/rows/FightRows.h"

namespace {

constexpr float c_characterWait = 0.1f;
constexpr float c_numberWait = 0.05f;
constexpr float c_swordCardWait = 0.4f;
constexpr float c_cardWait = 0.5f;
constexpr float c_shownCardWait = 0.8f;  // added to the card's own ShowTime
constexpr float c_readingWait = 1;       // a turn's banner, a speech, a triggered card

// An empty list stands for an empty ID, a missing row and an empty column alike; the callers then
// use their fallback.
std::vector<float> TimesOf(const std::string& effectID) {
    using Effects = DataGenerateManager<SkillEffectDataGenerate>;
    if (effectID.empty() || !Effects::GetExistKey(effectID)) return {};
    return Effects::GetData(effectID)->m_NumChangeChokeTime;
}

float CharacterWait(const ShowWaits& waits, const CharacterAnimEvent& e) {
    switch (e.characterAnimType) {
        case CharacterAnimType::Attack:
        case CharacterAnimType::Skill:
            return waits.EffectTime(e.effectID, c_characterWait);
        case CharacterAnimType::Die:
            // With no wait, the group's next event plays in the same frame.
            return 0;
        case CharacterAnimType::Talk:
            // A speech holds up the show only in the enemies' turn, and "HandIsFull" not even
            // then.
            return waits.turnIndex == 1 && e.effectID != "HandIsFull" ? c_readingWait : 0;
        default:
            return c_characterWait;
    }
}

bool IsHpChange(const Ptr<FightAnimEvent>& e) {
    const auto number = CastPtr<NumberChangeAnimEvent>(e);
    return number && number->numberChangeType == NumberChangeType::Hp;
}

// A hit that breaks through armor waits once, after the life that it takes.
float NumberWait(const NumberChangeAnimEvent& e, int hit, ShowWaits::Events later) {
    // If a hit changes Armor and then Hp in one group, the armor waits 0.05 and the Hp change
    // takes the row's time. Armor without a later Hp change takes the row's time itself. The
    // search covers the whole rest of the group, whichever skill it belongs to.
    const bool endsHit =
        e.numberChangeType == NumberChangeType::Hp ||
        (e.numberChangeType == NumberChangeType::Armor && std::ranges::none_of(later, IsHpChange));
    return endsHit ? ShowWaits::HitTime(e.effectID, hit, c_numberWait) : c_numberWait;
}

float CardWait(const CardAnimEvent& e) {
    switch (e.cardEventType) {
        case CardEventType::Put:
        case CardEventType::ShowEffect: {
            const Ptr<CardDataGenerate> row = CardRowOf(e.card, e.cardKey);
            // Only the first tag decides.
            return !row->m_Tag.empty() && row->m_Tag[0] == "Sword" ? c_swordCardWait : c_cardWait;
        }
        case CardEventType::Trigger:
            return c_readingWait;
        case CardEventType::Show:
            return CardRowOf(e.card, e.cardKey)->m_ShowTime + c_shownCardWait;
        default:
            return 0;
    }
}

float TurnWait(const TurnAnimEvent& e) {
    const bool playerStarts = e.turnAnimType == TurnAnimType::TurnStart && e.turnIndex == 0;
    const bool enemiesEnd = e.turnAnimType == TurnAnimType::TurnEnd && e.turnIndex == 1;
    // The other two boundaries, the player's end and the enemies' start, pass without a pause.
    return playerStarts || enemiesEnd ? c_readingWait : 0;
}

}  // namespace

Ptr<CardDataGenerate> CardRowOf(const Ptr<FightCardInfo>& card, const std::string& cardKey) {
    return card ? card->GetData() : DataGenerateManager<CardDataGenerate>::GetData(cardKey);
}

// An event whose class doesn't match its effectType makes EventAs throw; during play, EachFrame
// catches that and leaves the fight.
float ShowWaits::ChokeTime(const FightAnimEvent& e, int hit, Events later) const {
    switch (e.effectType) {
        case EffectType::Character:
            return CharacterWait(*this, EventAs<CharacterAnimEvent>(e));
        case EffectType::Pet:
            return EffectTime(e.effectID, EventAs<PetAnimEvent>(e).petEventType == PetEventType::PetAnim
                                              ? c_characterWait
                                              : 0);
        case EffectType::NumberChange:
            return NumberWait(EventAs<NumberChangeAnimEvent>(e), hit, later);
        case EffectType::TrapChange:
            return HitTime(e.effectID, hit, 0);
        case EffectType::Card:
            return CardWait(EventAs<CardAnimEvent>(e));
        case EffectType::Turn:
            return TurnWait(EventAs<TurnAnimEvent>(e));
        default:
            return 0;
    }
}

float ShowWaits::GroupTime(Events group) const {
    float time = 0;
    // The last event is left out, since PlayAnimGroup waits for it separately: waits of 0.1, 0.4
    // and 0.5 give 0.5. Writing i + 1 < size also keeps an empty group from underflowing. The
    // whole group is reckoned as the hit after comboNum, as none of it has played yet.
    for (size_t i = 0; i + 1 < group.size(); ++i)
        time += ChokeTime(*group[i], comboNum + 1, group.subspan(i + 1));
    return time;
}

float ShowWaits::HitTime(const std::string& effectID, int hit, float fallback) {
    const std::vector<float> times = TimesOf(effectID);
    // Hits count from 1, and 0 is taken as 1. With {0.3, 0.2}, hit 2 gives 0.2 and hit 3 the
    // fallback.
    const auto index = size_t(std::max(hit, 1) - 1);
    return index < times.size() ? times[index] : fallback;
}

float ShowWaits::EffectTime(const std::string& effectID, float fallback) const {
    const std::vector<float> times = TimesOf(effectID);
    // Unlike HitTime, this indexes from 0 and repeats the last entry: with {0.3, 0.2}, a comboNum
    // of 0 gives 0.3, and 1 or 5 gives 0.2.
    return times.empty() ? fallback : times[std::min(size_t(comboNum), times.size() - 1)];
}
