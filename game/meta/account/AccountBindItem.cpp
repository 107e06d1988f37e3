/*
 * Shows one platform as bound or not, starts the binding on a click, and marks itself bound when a
 * successful confirmation names its platform.
 */
#include "game/meta/account/AccountBindItem.h"

#include <algorithm>

#include "framework/ui/Window.h"
#include "framework/ui/dialogs/WaitingAnimWindowWindow.h"
#include "game/flow/services/AccountMergeController.h"

void AccountBindItem::Init(const Ptr<LoginConfigDataGenerate>& row, bool haseBind) {
    data = row;
    ListenTo(AccountMergeController::OnConfirmMergeExistAccountCallback,
             {this, &AccountBindItem::OnConfirmMerge});
    AddOnClickListener("Button_Bind", {this, &AccountBindItem::OnButton_Bind});
    SetBindState(haseBind);
    SetImageSprite("Image_Icon", data->m_UIIcon);
    SetText("Text_PlatformName", Localize(data->m_Description));
}

void AccountBindItem::SetBindState(bool isBound) {
    // The button and the mark exclude each other, so both are set from the one flag.
    SetActive("Button_Bind", !isBound);
    SetActive("Button_AreadyBind", isBound);
}

void AccountBindItem::UpdateBindState(const std::vector<LoginPlatform>& boundPlatforms) {
    // Looks for this row's platform in the whole list, so a platform missing from it returns to
    // unbound.
    SetBindState(std::ranges::count(boundPlatforms, data->m_loginName) > 0);
}

void AccountBindItem::OnButton_Bind() {
    // The cover first: a platform may answer, and so close it, before the call returns.
    WaitingAnimWindowWindow::Open("");
    AccountMergeController::MergeLoginPlatform(data->m_loginName, "", "");
}

void AccountBindItem::OnConfirmMerge(const Ptr<ConfirmMergeExistAccount2Client>& e) {
    WaitingAnimWindowWindow::Close();
    // Each row hears each confirmation. Comparing the platform keeps one success from marking them
    // all, and a failure leaves the state as it was.
    if (e->code == 0 && e->loginType == data->m_loginName) SetBindState(true);
}
