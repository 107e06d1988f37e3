/*
 * Announces the escape with a title that fills up and a button that slides in afterwards. A tap on
 * the button closes the window and sends the run to its target if there is one, otherwise through
 * IntoRoom.
 */
#include "game/run/end/WinWindow.h"

#include "framework/ui/Window.h"
#include "game/flow/run/GameFlowController.h"
#include "game/flow/run/MapNodeIntoRoomSystem.h"
#include "game/model/player/Player.h"

static const Vector3 c_buttonOutside(200, 170, 0);
static const Vector3 c_buttonInside(-275, 170, 0);

void WinWindow::OnOpen() {
    AddOnClickListener("Btn_OK", {this, &WinWindow::OnBtn_OK});
    AudioPlayManager::PlaySFX2D("magicExplosion");
    SetTextByLanguagePath("info", "UI/Tips/PlayerEscape");
}

Routine WinWindow::EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    AddAnimData(AnimSystem::TguiAlpha(m_bgMask, 0, 0.7f, {.time = 0.5f}));
    SetFill(0);
    AddAnimData(AnimSystem::CustomMethodToFloat({this, &WinWindow::SetFill}, 0, 1,
                                                {.time = 0.5f, .interp = InterpType::OutQuad}));
    // The slide waits 0.7 s, so the button is parked at its start until then. It ends at 1.2 s,
    // after both other tweens, and therefore reports the end.
    SetAnchoredPosition("Btn_OK", c_buttonOutside.x, c_buttonOutside.y);
    AddAnimData(AnimSystem::TguiMove(
        GetGameObject("Btn_OK"), c_buttonOutside, c_buttonInside,
        {.time = 0.5f, .delayTime = 0.7f, .interp = InterpType::OutBack, .callBack = [=, this] {
             animComplete(this, callBack, objs);
         }}));
    co_return;
}

void WinWindow::OnBtn_OK() {
    const Ptr<GameData>& run = Player::GetGameData();
    const Ptr<EventRuntimeData> event = run ? run->eventData->eventRuntimeData : nullptr;
    if (event && event->insertGameType == DialogInsertGameType::Fight) {
        // The mark is cleared before IntoEvent runs, so the inserted fight no longer counts as
        // pending there.
        event->insertGameType = DialogInsertGameType::None;
        MapNodeIntoRoomSystem::IntoEvent();
    }
    Close();
    if (GameFlowController::IsHaveTarget())
        GameFlowController::GoToTaget();
    else
        MapNodeIntoRoomSystem::IntoRoom(nullptr);
}
