/*
 * Runs the sign-in screen: it builds one button for each offered login row, shows the connection
 * state and takes a typed account with its password. Opening prepares the waiting effect, hides
 * the waiting sign and the input panel, and switches the button template off before buttons are
 * made from it. Confirming the panel stores the account and passes it to the login controller.
 * Closing gives the effect back and drops the references to the buttons.
 */
#include "game/meta/start/LoginWindow.h"

#include "framework/core/ApplicationManager.h"
#include "framework/ui/Window.h"
#include "framework/util/crypto/Keychain.h"
#include "framework/util/files/Preferences.h"
#include "game/flow/GamePrepareFlowController.h"
#include "game/flow/LoginGameController.h"
#include "game/meta/start/LoginButtonItem.h"
#include "game/meta/start/OfferedLogins.h"
#include "network/NetworkManager.h"
#include "platform/sdk/SDKManager.h"

namespace {

constexpr const char* c_accountKey = "Account";
constexpr const char* c_passwordKey = "PW";
const Color c_connected{0.49f, 0.88f, 0.54f, 1};
const Color c_disconnected{1, 0.48f, 0.42f, 1};

}  // namespace

// --- Opening and closing

void LoginWindow::OnOpen() {
    InitEFX();
    ShowWaiting(false);
    ShowInputPanal(false);
    AddOnClickListener("Button_Confirm", {this, &LoginWindow::OnButton_Confirm});
    AddOnClickListener("Button_Cancel", {this, &LoginWindow::OnButton_Cancel});
    SetActive("LoginButtonItem", false);
    // The location can be absent. The text then ends with the colon after the version.
    const auto& place = GamePrepareFlowController::iPGeolocationDetail;
    SetText("Text_AppVersion", Concat(Localize("UI/Tips/Version", {ApplicationManager::GetVersion()}), ":",
                                      place ? place->country_code : ""));
    CreateItems();
    ShowNetworkState();
}

void LoginWindow::OnClose() {
    RemoveEFX();
    allItems.clear();
    CleanUp();
}

void LoginWindow::InitEFX() {
    EFX_Paying = SetRawImageByModelShowCamera("RawImage_Waiting", "EFX_UI_PayWaitingWindow_Pay",
                                              {.orthographicSize = 0.6f});
}

void LoginWindow::RemoveEFX() {
    // The member is emptied before the call, so a second removal passes null and not the same
    // camera again.
    RemoveModelShowCamera(std::exchange(EFX_Paying, nullptr));
}

// --- The connection

void LoginWindow::EachFrame() {
    // The state is polled every frame, but only while the window is opening or open.
    if (windowStatus == WindowStatus::Open || windowStatus == WindowStatus::OpenAnim) ShowNetworkState();
}

void LoginWindow::ShowNetworkState() {
    const bool isConnected = NetworkManager::IsConnect();
    SetTextByLanguagePath("Text_NetworkState",
                          isConnected ? "UI/Tips/NetworkConnected" : "UI/Tips/NetworkBreak");
    SetTextColor("Text_NetworkState", isConnected ? c_connected : c_disconnected);
}

void LoginWindow::ShowWaiting(bool isShow) {
    SetActive("Waiting", isShow);
}

// --- The buttons

void LoginWindow::CreateItems() {
    // The position of a row in this list becomes the index of its button in allItems, which
    // ClickLoginButtonItem relies on.
    for (const Ptr<LoginConfigDataGenerate>& row : GetOfferedLogins()) {
        allItems.push_back(CreateItem<LoginButtonItem>(GetGameObject("LoginButtonItem"), "Buttons"));
        allItems.back()->Init(row, this);
    }
}

void LoginWindow::ShowItems(bool isShow) {
    for (const Ref<LoginButtonItem>& item : allItems)
        item->GetGameObject()->SetActive(isShow);
}

void LoginWindow::ClickLoginButtonItem(int index) {
    const int itemCount = int(allItems.size());
    // With three buttons the indexes 0 to 2 pass; -1 or 3 is logged and nothing is clicked.
    if (index < 0 || index >= itemCount)
        Logger::Error(Concat("ClickLoginButtonItem index 越界=》index:", index, " itemCount:", itemCount));
    else
        allItems[size_t(index)]->OnClick();
}

// --- The plain account

void LoginWindow::ShowInputPanal(bool isShow) {
    SetActive("InputPWPanal", isShow);
    // The stored account is loaded at each showing, so text that was typed and then cancelled is
    // replaced by it.
    if (isShow) LoadAccount();
}

void LoginWindow::LoadAccount() {
    SetInputText("InputField_Account", Preferences::GetString(c_accountKey));
    SetInputText("InputField_Pw", Keychain::GetValue(c_passwordKey));
}

void LoginWindow::SaveAccount(const std::string& account, const std::string& password) {
    Preferences::SetString(c_accountKey, account);
    Keychain::SetValue(c_passwordKey, password);
}

void LoginWindow::OnButton_Confirm() {
    const std::string account = GetInputField("InputField_Account")->GetText();
    const std::string password = GetInputField("InputField_Pw")->GetText();
    // Both fields must be filled. Otherwise the panel stays open and keeps what was typed.
    if (account.empty() || password.empty()) {
        MiniHintWindow::ShowHint("UI/Tips/AccountInputError");
        return;
    }
    // It separates the account from the password on their way to the SDK.
    if (account.find('|') != std::string::npos) return MiniHintWindow::ShowHint("UI/Tips/AccountHasBar");
    ShowWaiting(true);
    ShowInputPanal(false);
    // The account is stored before the login has a result, so the panel offers it again even after
    // a failed attempt.
    SaveAccount(account, password);
    LoginGameController::Login(LoginPlatform::AccountLogin, account, password, "");
}
