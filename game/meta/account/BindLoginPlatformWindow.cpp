/*
 * Runs the binding of a further login platform from the list of rows to the final answer. A row
 * starts the merge; if the platform has no account yet, the confirmation comes by itself,
 * otherwise the player chooses which account to keep and KeepAccount sends the choice. The waiting
 * cover is up while an answer is due, and EachFrame ends a wait that lasts too long. Keeping the
 * other account signs the player out, and isChangingAccount carries that reason across to
 * OnSignedOut.
 */
#include "game/meta/account/BindLoginPlatformWindow.h"

#include <algorithm>

#include "base/GameTime.h"
#include "base/PlainText.h"
#include "framework/ui/Window.h"
#include "framework/ui/dialogs/WaitingAnimWindowWindow.h"
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/flow/LoginGameController.h"
#include "game/flow/services/AccountMergeController.h"
#include "game/meta/account/AccountBindItem.h"
#include "game/model/player/Player.h"
#include "platform/sdk/SDKManager.h"

namespace {

using Logins = DataGenerateManager<LoginConfigDataGenerate>;

// In seconds, compared with waitingTime.
constexpr float c_timeOut = 30;

// The channel's list of platforms decides; without one, what works on this device.
bool CanBind(const LoginConfigDataGenerate& row) {
    // The platform of the present login is bound already. Player::user is read here, so the window
    // needs a player who is logged in.
    if (row.m_loginName == Player::user->loginType) return false;
    // A row has no fields for an account and a password, so binding one could only fail.
    if (row.m_loginName == LoginPlatform::AccountLogin) return false;
    const std::string named = SDKManager::GetProperties("LoginPlatform", "");
    if (!named.empty())
        return std::ranges::count(PlainText::Split(named, '|'), EnumName(row.m_loginName)) > 0;
    // Two ways to qualify: a row marked for use whose platform the SDK supports, or a row that
    // names this device, whatever its mark.
    return (row.m_UseItem &&
            std::ranges::count(SDKManager::GetSupportLoginPlatform(), row.m_loginName) > 0) ||
           std::ranges::count(row.m_SupportPlatform, EnumName(Platform::Get())) > 0;
}

std::string GetPlatformName(LoginPlatform platform) {
    for (const auto& row : Logins::GetAllDataList())
        if (row->m_loginName == platform) return Localize(row->m_Description);
    // A platform without a row still gets a name for the dialog, that of its enum value.
    return EnumName(platform);
}

}  // namespace

void BindLoginPlatformWindow::OnOpen() {
    using Merge = AccountMergeController;
    AddOnClickListener("Button_Close", [this] { Close(); });
    AddOnClickListener("Button_Logout", [this] {
        // Otherwise OnSignedOut would take this ordinary logout for the end of a merge and show
        // its message.
        isChangingAccount = false;  // left over when the choice got no answer
        LoginGameController::Logout();
    });
    ListenTo(Merge::OnMergeAccountExist, {this, &BindLoginPlatformWindow::OnMergeAccountExist});
    ListenTo(Merge::OnConfirmMergeExistAccountCallback,
             {this, &BindLoginPlatformWindow::OnConfirmMergeExistAccount});
    ListenTo(Merge::OnRequsetAreadyBindPlatformCallBack, {this, &BindLoginPlatformWindow::UpdateBindStates});
    AddEventListener<UserLogout2Client>({this, &BindLoginPlatformWindow::OnSignedOut});
    // A request that the server refuses outright gets no other answer.
    AddEventListener<ErrorMessage>([] { WaitingAnimWindowWindow::Close(); });

    for (const auto& row : Logins::GetAllDataList()) {
        if (!CanBind(*row)) continue;
        itemList.push_back(CreateItem<AccountBindItem>(item, "ItemRoot"));
        // Each row starts as unbound; UpdateBindStates corrects them together once all exist, and
        // runs again when the list of bound platforms arrives.
        itemList.back()->Init(row, false);
    }
    UpdateBindStates();
}

void BindLoginPlatformWindow::OnClose() {
    itemList.clear();
    CleanUp();
}

// An answer that never comes must not keep the screen covered.
void BindLoginPlatformWindow::EachFrame() {
    // Adds up the frames in which the cover is up and returns to 0 in a frame without it, so each
    // wait is timed afresh. At exactly 30 seconds it still waits; the next frame gives up.
    waitingTime = UIManager::GetUI<WaitingAnimWindowWindow>() ? waitingTime + GameTime::GetDeltaTime() : 0;
    if (waitingTime <= c_timeOut) return;
    waitingTime = 0;
    // The controller is told to drop the request before the player can uncover the rows and begin
    // another.
    AccountMergeController::GiveUp();
    WaitingAnimWindowWindow::Close();
    MiniHintWindow::ShowHint("UI/Tips/NoAnswer");
}

void BindLoginPlatformWindow::UpdateBindStates() {
    for (const Ref<AccountBindItem>& row : itemList)
        row->UpdateBindState(AccountMergeController::GetAreadyBindPlatform());
}

void BindLoginPlatformWindow::OnMergeAccountExist(const Ptr<AccountMergeInfo2Client>& e) {
    using Button = NetErrorCodeWindow::ButtonCallBack;
    // The cover stays up here, because the row takes it down when the confirmation comes.
    if (e->code == 0 && !e->alreadyExistAccount) return;  // the confirmation follows
    WaitingAnimWindowWindow::Close();
    if (e->code != 0) return;
    // Texts and callbacks match by position: cancel has no callback, the second button keeps the
    // current account and the third the one found on the other platform.
    NetErrorCodeWindow::OpenWindow(Localize("UI/Public/Hint"),
                                   Localize("UI/BindLoginPlatformWindow/DialogContent"),
                                   {Localize("UI/Public/Cancel"), GetPlatformName(Player::user->loginType),
                                    GetPlatformName(e->mergeAccount->loginType)},
                                   {nullptr, Button::Owned(this, [this] { KeepAccount(true); }),
                                    Button::Owned(this, [this] { KeepAccount(false); })});
}

void BindLoginPlatformWindow::KeepAccount(bool useCurrentAccount) {
    // Set before the request is sent, so that an answer arriving during the call already finds it.
    isChangingAccount = !useCurrentAccount;
    WaitingAnimWindowWindow::Open("");
    AccountMergeController::ConfirmMerge(useCurrentAccount);
}

void BindLoginPlatformWindow::OnConfirmMergeExistAccount(const Ptr<ConfirmMergeExistAccount2Client>& e) {
    // After a failure no sign-out is due, so the flag must not wait for a later one. On success it
    // stays set until OnSignedOut.
    if (e->code != 0) isChangingAccount = false;
    // Only a failed SDK login opens this dialog; other codes end here.
    if (e->code != AccountMergeController::c_sdkLoginFailed) return;
    NetErrorCodeWindow::OpenWindow(Localize("UI/Public/Hint"), Localize("UI/BindLoginPlatformWindow/Error"),
                                   {Localize("UI/Public/Ok")});
}

void BindLoginPlatformWindow::OnSignedOut() {
    // Reads and clears the flag in one step, so one change of account gives one message and a
    // sign-out for another reason gives none.
    if (!std::exchange(isChangingAccount, false)) return;
    NetErrorCodeWindow::OpenWindow(Localize("UI/Public/Hint"), Localize("UI/BindLoginPlatformWindow/Merged"),
                                   {Localize("UI/Public/Ok")});
}
