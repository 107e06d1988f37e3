#include "game/meta/collection/CardInfoWindow.h"

void CardInfoWindow::InitCard(const Ptr<GameCardInfo>&) {}

void CardInfoWindow::SetNowLevel(int) {}

void CardInfoWindow::ChangeCardLevel() {}

void CardInfoWindow::UpdateCard(const Ptr<GameCardInfo>&) {}

void CardInfoWindow::ShowCardExplain(bool) {}

void CardInfoWindow::OnInit() {}

void CardInfoWindow::OnOpen() {}

void CardInfoWindow::OnClose() {}

void CardInfoWindow::OnUIDestroy() {}

Routine CardInfoWindow::EnterAnim(UIAnimCallBack, UICallBack, Values) {
    co_return;
}

Routine CardInfoWindow::ExitAnim(UIAnimCallBack, UICallBack, Values) {
    co_return;
}

void CardInfoWindow::StepLevel(int) {}

void CardInfoWindow::InitCardKey(const GameCardInfo&) {}

void CardInfoWindow::ClearCardKey() {}
