/*
 * Gives the window's methods empty bodies: cards handed in are ignored, and both animations end
 * without a step.
 */
#include "game/fight/lists/DeckWindow.h"

void DeckWindow::InitCards(const std::vector<Ptr<GameCardInfo>>&, CardsType) {}

void DeckWindow::InitCardsInFight(const std::vector<Ptr<FightCardInfo>>&, CardsType) {}

void DeckWindow::CloseWindow() {}

void DeckWindow::OpenSettingWindow() {}

void DeckWindow::OnOpen() {}

void DeckWindow::OnClose() {}

Routine DeckWindow::EnterAnim(UIAnimCallBack, UICallBack, Values) {
    // Makes the function a coroutine; without it the body would have to return a Routine itself.
    co_return;
}

Routine DeckWindow::ExitAnim(UIAnimCallBack, UICallBack, Values) {
    co_return;
}
