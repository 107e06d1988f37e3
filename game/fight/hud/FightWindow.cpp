#include "game/fight/hud/FightWindow.h"

void FightWindow::InitGameData() {}
void FightWindow::TurnStart() {}
bool FightWindow::CanEndTurn() const {
    return false;
}
void FightWindow::InitTurnTimer() {}
void FightWindow::StopInput(bool) {}
void FightWindow::UpdateActionPoints(int, int) {}
void FightWindow::ResetActionPoints() {}
void FightWindow::UpdateCardGroup(int) {}
void FightWindow::UpdateDiscrarcNum(int) {}
void FightWindow::UpdateRelic(const Ptr<RelicAnimEvent>&) {}
void FightWindow::AddRelicAnimList(const Ptr<RelicAnimEvent>&) {}
void FightWindow::ShowInfoTxt(const std::string&) {}
void FightWindow::PlayWarningAnim() {}
void FightWindow::BackWarningAnim(bool) {}
Vector3 FightWindow::GetDeckPos() {
    return {};
}
Vector3 FightWindow::GetCemeteryPos() {
    return {};
}
void FightWindow::CloseDeck() {}
void FightWindow::InitFightTimeScale() {}
void FightWindow::ReSetFightTimeScale() {}
