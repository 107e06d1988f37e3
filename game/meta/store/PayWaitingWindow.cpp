/*
 * Holds the screen from the start of a purchase until its outcome has been shown. OpenWindow
 * starts the timer and shows the waiting plank; SetResult merely records the answer, and EachFrame
 * acts on it once the minimum time is over. Finish then shows the success or closes with a dialog,
 * while GiveUp closes without an answer. Both kinds of closing, and the tap on a success, run
 * through ClosePlank, and ExitAnim hands resultCode to the callback.
 */
#include "game/meta/store/PayWaitingWindow.h"

#include <utility>

#include "base/GameTime.h"
#include "framework/ui/Window.h"
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/flow/LoginGameController.h"
#include "game/model/records/MessageClassInterface.h"

namespace {

constexpr float c_minimumTime = 2.5f;
constexpr float c_timeOut = 30;
constexpr float c_scaleTime = 0.3f;

}  // namespace

Ref<PayWaitingWindow> PayWaitingWindow::OpenWindow(const CallBack<int>& callBack) {
    const Ref<PayWaitingWindow> window =
        ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<PayWaitingWindow>();
    window->StartPay();
    window->OpenWaitingPlank(true, true);
    window->callBack = callBack;
    return window;
}

void PayWaitingWindow::OnOpen() {
    AddOnClickListener("Btn_succeed", {this, &PayWaitingWindow::WaitingPlank});
    // A request that the server refuses outright gets no other answer.
    AddEventListener<ErrorMessage>({this, &PayWaitingWindow::GiveUp});
    ListenTo(LoginGameController::OnUserLogin, {this, &PayWaitingWindow::OnRelogin});
    EFX_Paying = SetRawImageByModelShowCamera("RawImage_Pay", "EFX_UI_PayWaitingWindow_Pay",
                                              {.orthographicSize = 0.6f});
    EFX_PaySuccess = SetRawImageByModelShowCamera("RawImage_Succeed", "EFX_UI_PayWaitingWindow_PaySuccess",
                                                  {.orthographicSize = 1.41f});
}

void PayWaitingWindow::OnClose() {
    CleanUp();
    EFX_Paying = EFX_PaySuccess = nullptr;
    // Stops the countdown in EachFrame if the window is closed in the middle of a payment.
    isPaying = false;
}

Routine PayWaitingWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack exitCallBack, Values objs) {
    // The callback leaves the field before it runs, so it is used once, and a new one set while it
    // runs is not wiped.
    Guard("PayWaitingWindow callBack: ", [this] { std::exchange(callBack, nullptr)(resultCode); });
    return FadingWindow::ExitAnim(animComplete, exitCallBack, objs);
}

void PayWaitingWindow::StartPay() {
    isBuySucceed = isWillClose = false;
    isWaitingBuyMessage = isPaying = true;
    payingTimer = c_minimumTime;
    // Stays in place when GiveUp ends the wait, so the callback can tell a missing answer from a
    // refusal.
    resultCode = c_unknownResult;
}

void PayWaitingWindow::SetResult(int code, const std::string& key) {
    // Nothing changes on screen yet: an answer after 0.4 seconds is shown when the 2.5 seconds are
    // over. One that arrives after GiveUp, but before ExitAnim, still reaches the callback.
    isWaitingBuyMessage = false;
    resultCode = code;
    isBuySucceed = code == 0;
    if (isBuySucceed)
        Logger::Warning("购买成功" + key);
    else
        Logger::Error(Concat(key, "购买失败：code", code));
}

void PayWaitingWindow::EachFrame() {
    if (!isPaying) return;
    payingTimer -= GameTime::GetDeltaTime();
    if (payingTimer >= 0) return;
    if (!isWaitingBuyMessage) return Finish();
    // The timer runs on below zero. The limit is 2.5 - 30 = -27.5, which is 30 seconds after
    // StartPay.
    if (payingTimer >= c_minimumTime - c_timeOut) return;
    MiniHintWindow::ShowHint("UI/Tips/NoAnswer");
    GiveUp();
}

void PayWaitingWindow::Finish() {
    isPaying = false;
    // A success switches the plank to its second phase and waits for the tap; a failure closes it
    // at once, beneath the dialog.
    OpenWaitingPlank(false, isBuySucceed);
    if (!isBuySucceed)
        NetErrorCodeWindow::OpenWindow(Localize("UI/ShopWindow/tip"), Localize("UI/ShopWindow/PayFaild"),
                                       {Localize("UI/Public/Ok")});
}

// The purchase may still have been made, so no failure is claimed.
void PayWaitingWindow::GiveUp() {
    // Once an answer is in, an unrelated error message or a new login must not close the plank
    // over it.
    if (!isPaying || !isWaitingBuyMessage) return;
    isPaying = false;
    OpenWaitingPlank(false, false);
}

// The answer went with the old connection.
void PayWaitingWindow::OnRelogin() {
    // Tested before GiveUp, which clears isPaying.
    if (isPaying && isWaitingBuyMessage) MiniHintWindow::ShowHint("UI/ShopWindow/Interrupted");
    GiveUp();
}

void PayWaitingWindow::WaitingPlank() {
    // A tap during the wait does nothing, and a second tap doesn't start the closing again.
    if (!isPaying && !isWillClose) OpenWaitingPlank(false, false);
}

void PayWaitingWindow::OpenWaitingPlank(bool open, bool needClick) {
    if (open) SetActive("WaitingPlank", true);
    if (needClick) return ShowPhase(open);
    AnimSystem::StopAnim(GetGameObject("WaitingPlank_anim"));
    SetActive("WaitingPlank_succeed", false);
    if (!open) ClosePlank();
}

void PayWaitingWindow::ShowPhase(bool isWaiting) {
    SetText("WaitingPlank_Title", Localize(isWaiting ? "UI/ShopWindow/Paying" : "UI/ShopWindow/Payed"));
    SetActive("WaitingPlank_anim", isWaiting);
    SetActive("WaitingPlank_succeed", !isWaiting);
    if (isWaiting) {
        AddAnimData(AnimSystem::Scale(GetGameObject("WaitingPlank_Frame"), Vector3(0), Vector3(1),
                                      {.time = c_scaleTime, .interp = InterpType::OutBack}));
    } else {
        // Restarts the effect.
        EFX_PaySuccess->model->SetActive(false);
        EFX_PaySuccess->model->SetActive(true);
    }
}

void PayWaitingWindow::ClosePlank() {
    isWillClose = true;
    CleanAnim();
    AddAnimData(AnimSystem::Scale(GetGameObject("WaitingPlank_Frame"), Vector3(1), Vector3(0),
                                  {.time = c_scaleTime, .interp = InterpType::InBack, .callBack = [this] {
                                       SetActive("WaitingPlank", false);
                                       // Closing waits for the callback, so the plank has shrunk
                                       // away before the window goes.
                                       Close();
                                   }}));
}
