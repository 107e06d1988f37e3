/*
 * Switches between an input view and a result view while one gift code is on its way. Confirming
 * shows the waiting text and starts the reply timer; the server's answer stops it, and if none
 * comes in time the input returns.
 */
#include "game/meta/account/GiftCodeWindow.h"

#include "base/PlainText.h"
#include "framework/core/LogStateController.h"
#include "framework/ui/Window.h"
#include "game/dialogs/GoodItem.h"
#include "game/flow/services/RemeedCodeController.h"

void GiftCodeWindow::OnOpen() {
    // Comes before ShowInput, which already uses reply.
    reply.Attach(*this);
    ShowInput(true);
    AddOnClickListener("Button_Ok", {this, &GiftCodeWindow::OnButton_Ok});
    AddOnClickListener("Btn_close", [this] { Close(); });
    ListenTo(RemeedCodeController::OnUserRemeedCode, {this, &GiftCodeWindow::RemeedCodeResult});
}

void GiftCodeWindow::OnClose() {
    SetInputText("InputField", "");
    CleanUp();
}

void GiftCodeWindow::ShowInput(bool isInput) {
    // Each change of view ends the running wait, so an old timer cannot switch the view later.
    reply.Stop();
    SetActive("Root_Input", isInput);
    SetActive("Root_Result", !isInput);
    SetActive("result_content", true);
    SetActive("Text_Received", false);
    SetText("result_content", Localize("UI/OptionWindow/WaitingGiftServer"));
    CleanItem();
}

void GiftCodeWindow::OnButton_Ok() {
    const std::string code(PlainText::Trim(GetInputField("InputField")->GetText()));
    if (code.empty()) return MiniHintWindow::ShowHint("UI/OptionWindow/InspectGiftCode");
    LogStateController::SwitchLog(code);
    ShowInput(false);
    // Must follow ShowInput, which would stop the wait just started.
    reply.Start([this] { ShowInput(true); });
    RemeedCodeController::UseRemeedCode(code);
}

void GiftCodeWindow::RemeedCodeResult(const Ptr<RemeedCodeUse2Client>& e) {
    ShowInput(false);  // an answer that comes after the wait has ended finds the input
    // Set after ShowInput, which resets both texts to the waiting state. Exactly one of them stays
    // visible.
    SetActive("result_content", e->code != 0);
    SetActive("Text_Received", e->code == 0);
    if (e->code != 0) {
        const std::string key = Concat("ErrorCodeMessage/", e->code);
        // A code without a text of its own leaves the message empty instead of showing the key.
        SetText("result_content", LanguageManager::ContainsFullKeyName(key) ? Localize(key) : "");
        return Close();
    }
    GoodItem::CreateAll(*this, "Items", UserRewardData::RewardDataChange(e->rewardDatas), false);
}
