#pragma once

#include <string>

#include "framework/ui/UIWindowBase.h"
#include "game/model/fight/FightEvents.h"

// Stands over one character of a fight and shows its life, armor, buffs, traps and intention. It also plays
// what happens to the character: hit effects, rising numbers, triggered relics.
class CharacterStatusWindow : public UIWindowBase {
public:
    inline static Ref<CharacterStatusWindow> playerWindow;

    // parent is the character's view.
    void InitWindow(const Ref<GameObject>& parent, const Ptr<FightCharacterBase>& character, int maxNum);

    // --- Events, as the show queue plays them
    void ChangeStatue_Num(const Ptr<NumberChangeAnimEvent>& cae);
    void ChangeStatue_Buff(const Ptr<FightCharacterBase>& target, const std::string& buffKey, int count,
                           int time, const Ptr<FightBuffInfo>& fightBuffInfo, BuffChangeType changeType);
    void ChangeStatue_Trap(const Ptr<TrapAnimEvent>& e);
    void ChangeStatue_Intention(const Ptr<IntentionAnimEvent>& e);
    void TrigerRelic(const std::string& id);

    // --- The character's figure
    // Returns the delay after which the hit lands.
    float PlayHitEffect(const Ptr<FightCharacterBase>& l_target, const std::string& effectID, bool isHp,
                        float delatTime, int changeNum, bool isbuff);
    void ClearHitGroup();
    // Resumes or freezes the figure's animation.
    void PlayAnim(bool isPlay);
};
BOOST_DESCRIBE_STRUCT(CharacterStatusWindow, (UIWindowBase), ())
