#include "game/meta/collection/LevelUpCardWindow.h"

void LevelUpCardWindow::OpenWindow(const Ref<CardUIItem>&, const Ref<GameObject>&, bool,
                                   const CardUIItem::SelectCallBack&) {}

void LevelUpCardWindow::InitCard(const Ref<CardUIItem>&, const Ref<GameObject>&, bool,
                                 const CardUIItem::SelectCallBack&) {}

bool LevelUpCardWindow::IsShowing(const std::string&) const {
    return {};
}

void LevelUpCardWindow::BtnOK() {}

void LevelUpCardWindow::LevelUpEat() {}

void LevelUpCardWindow::BtnCancal() {}

void LevelUpCardWindow::PlaySuccessAnim() {}

void LevelUpCardWindow::OnRefused() {}

void LevelUpCardWindow::CloseAfter(float) {}

void LevelUpCardWindow::OnOpen() {}

void LevelUpCardWindow::OnClose() {}

void LevelUpCardWindow::OnUIDestroy() {}

Routine LevelUpCardWindow::EnterAnim(UIAnimCallBack, UICallBack, Values) {
    co_return;
}

Routine LevelUpCardWindow::ExitAnim(UIAnimCallBack, UICallBack, Values) {
    co_return;
}
