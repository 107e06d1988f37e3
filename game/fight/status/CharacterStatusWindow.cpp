#include "game/fight/status/CharacterStatusWindow.h"

void CharacterStatusWindow::InitWindow(const Ref<GameObject>&, const Ptr<FightCharacterBase>&, int) {}
void CharacterStatusWindow::ChangeStatue_Num(const Ptr<NumberChangeAnimEvent>&) {}
void CharacterStatusWindow::ChangeStatue_Buff(const Ptr<FightCharacterBase>&, const std::string&, int, int,
                                              const Ptr<FightBuffInfo>&, BuffChangeType) {}
void CharacterStatusWindow::ChangeStatue_Trap(const Ptr<TrapAnimEvent>&) {}
void CharacterStatusWindow::ChangeStatue_Intention(const Ptr<IntentionAnimEvent>&) {}
void CharacterStatusWindow::TrigerRelic(const std::string&) {}
float CharacterStatusWindow::PlayHitEffect(const Ptr<FightCharacterBase>&, const std::string&, bool, float,
                                           int, bool) {
    return 0;
}
void CharacterStatusWindow::ClearHitGroup() {}
void CharacterStatusWindow::PlayAnim(bool) {}
