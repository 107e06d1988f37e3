/*
 * Offers the ways to log in as a row of buttons and shows whether the server can be reached.
 * Opening the window picks the configuration rows for this channel or device and makes a button
 * from each. A click either starts the login at once behind the waiting sign or, for the plain
 * account, opens the input panel, whose confirm button then starts it. The last account entered is
 * kept and filled in again when the panel opens.
 */
#include "game/meta/LoginWindow.h"

#include <algorithm>

#include "framework/core/ApplicationManager.h"
#include "framework/data/DataGenerateManager.h"
#include "framework/ui/Window.h"
#include "framework/ui/dialogs/MiniHintWindow.h"
#include "framework/util/Keychain.h"
#include "framework/util/PlainText.h"
#include "framework/util/Platform.h"
#include "framework/util/Preferences.h"
#include "game/flow/GamePrepareFlowController.h"
#include "game/flow/LoginGameController.h"
#include "network/NetworkManager.h"
#include "platform/sdk/SDKManager.h"

namespace {

// Loading and saving share these two keys. Changing one would leave the value already stored on a
// device unread.
constexpr const char* accountKey = "Account";
constexpr const char* passwordKey = "PW";
const Color connected{0.49f, 0.88f, 0.54f, 1};
const Color broken{1, 0.48f, 0.42f, 1};

}  // namespace

// --- Opening and closing

void LoginWindow::OnOpen() {
    InitEFX();
    ShowWaiting(false);
    ShowInputPanal(false);
    AddOnClickListener("Button_Confirm", {this, &LoginWindow::OnButton_Confirm});
    AddOnClickListener("Button_Cancel", {this, &LoginWindow::OnButton_Cancel});
    // This object is the model that CreateItems copies, so it is itself kept out of sight.
    SetActive("LoginButtonItem", false);
    const auto& place = GamePrepareFlowController::iPGeolocationDetail;
    // The location may not be known; then nothing follows the colon.
    SetText("Text_AppVersion",
            Concat(LanguageManager::GetContentByKey("UI/Tips/Version", {ApplicationManager::GetVersion()}),
                   ":", place ? place->country_code : ""));
    CreateItems();
    ShowNetworkState();
}

void LoginWindow::OnClose() {
    RemoveEFX();
    // The list is emptied before the items are destroyed, so allItems holds no button that is
    // already gone.
    for (const Ref<LoginButtonItem>& item : std::exchange(allItems, {}))
        DestroyItem(item);
}

void LoginWindow::InitEFX() {
    EFX_Paying = SetRawImageByModelShowCamera("RawImage_Waiting", "EFX_UI_PayWaitingWindow_Pay",
                                              {.orthographicSize = 0.6f});
}

void LoginWindow::RemoveEFX() {
    // The exchange clears the pointer as the camera is removed, so a second call finds nothing to
    // remove.
    if (EFX_Paying) RemoveModelShowCamera(std::exchange(EFX_Paying, nullptr));
}

// The routine itself ends at once. The fade runs on in AnimSystem, and its callback reports that
// the window has entered.
Routine LoginWindow::EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    AnimSystem::TguiAlpha(UIBase::GetGameObject(), 0, 1,
                          {.callBack = [=, this] { animComplete(this, callBack, objs); }});
    co_return;
}

Routine LoginWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    AnimSystem::TguiAlpha(UIBase::GetGameObject(), std::nullopt, 0,
                          {.callBack = [=, this] { animComplete(this, callBack, objs); }});
    co_return;
}

// --- The connection

void LoginWindow::EachFrame() {
    // The label is refreshed while the window opens and while it is open, but not once it has
    // begun to close.
    if (windowStatus == WindowStatus::Open || windowStatus == WindowStatus::OpenAnim) ShowNetworkState();
}

void LoginWindow::ShowNetworkState() {
    const bool isConnected = NetworkManager::IsConnect();
    SetTextByLanguagePath("Text_NetworkState",
                          isConnected ? "UI/Tips/NetworkConnected" : "UI/Tips/NetworkBreak");
    SetTextColor("Text_NetworkState", isConnected ? connected : broken);
}

void LoginWindow::ShowWaiting(bool isShow) {
    SetActive("Waiting", isShow);
}

// --- The buttons

std::vector<Ptr<LoginConfigDataGenerate>> LoginWindow::GetOfferedRows() {
    using Rows = DataGenerateManager<LoginConfigDataGenerate>;
    std::vector<Ptr<LoginConfigDataGenerate>> offered;
    // A channel can name its platforms, separated by '|'. That list then decides alone, in its own
    // order, and neither m_UseItem nor m_SupportPlatform is looked at.
    const std::string wanted = SDKManager::GetProperties("LoginPlatform", "");
    if (wanted.empty()) {
        // Without a list, a row is offered if it is marked for use or if it names this device's
        // platform; either is enough.
        const std::string device = EnumName(Platform::Get());
        for (const auto& row : Rows::GetAllDataList())
            if (row->m_UseItem ||
                std::ranges::find(row->m_SupportPlatform, device) != row->m_SupportPlatform.end())
                offered.push_back(row);
        return offered;
    }
    for (std::string_view name : PlainText::Split(wanted, '|')) {
        const std::string key(name);
        // A name without a row is logged and left out, and the names after it are still offered.
        if (Rows::GetExistKey(key))
            offered.push_back(Rows::GetData(key));
        else
            Logger::Error("获取登录配置失败：" + key);
    }
    return offered;
}

void LoginWindow::CreateItems() {
    for (const Ptr<LoginConfigDataGenerate>& row : GetOfferedRows()) {
        const Ref<UIBase> item = CreateItem(GetGameObject("LoginButtonItem"), GetGameObject("Buttons"), true);
        // The cast is unchecked, so the model must carry a LoginButtonItem.
        allItems.push_back(static_cast<LoginButtonItem*>(item.Get()));
        allItems.back()->Init(row, this);
    }
}

void LoginWindow::ShowItems(bool isShow) {
    for (const Ref<LoginButtonItem>& item : allItems)
        item->UIBase::GetGameObject()->SetActive(isShow);
}

void LoginWindow::ClickLoginButtonItem(int index) {
    // The count is made an int so that a negative index compares correctly. With three buttons, 0
    // to 2 are clicked, while -1 and 3 are logged.
    const int itemCount = static_cast<int>(allItems.size());
    if (index < 0 || index >= itemCount)
        Logger::Error(Concat("ClickLoginButtonItem index 越界=》index:", index, " itemCount:", itemCount));
    else
        allItems[static_cast<std::size_t>(index)]->OnClick();
}

void LoginButtonItem::Init(const Ptr<LoginConfigDataGenerate>& row, const Ref<LoginWindow>& window) {
    data = row;
    loginWindow = window;
    const Ref<GameObject> self = UIBase::GetGameObject();
    // All buttons are copies of one model, so the UI ID is added to the name to tell their
    // listeners apart.
    AddOnClickListenerByCreate(self->GetComponent<Button>(), Concat(GetUIName(), GetUIID()),
                               {this, &LoginButtonItem::OnClick});
    SetImageSprite(self->GetComponent<Image>(), row->m_UIIcon);
    SetTextByLanguagePath("Text_Name", row->m_Description);
}

void LoginButtonItem::OnClick() {
    // Without a connection the click does nothing: no panel, no waiting sign and no event.
    if (!NetworkManager::IsConnect()) return;
    if (data->m_loginName == LoginPlatform::AccountLogin) {
        loginWindow->ShowInputPanal(true);
    } else {
        // Other platforms need no typed account, so both fields go out empty and the row's own
        // m_CustomInfo goes with them.
        loginWindow->ShowWaiting(true);
        LoginGameController::Login(data->m_loginName, "", "", data->m_CustomInfo);
    }
    // Logged for both branches, so for the plain account it marks the opening of the panel, not
    // the confirmation.
    SDKManager::Log("act_send_verify");
}

// --- The plain account

void LoginWindow::ShowInputPanal(bool isShow) {
    SetActive("InputPWPanal", isShow);
    if (isShow) LoadAccount();
}

void LoginWindow::LoadAccount() {
    SetInputText("InputField_Account", Preferences::GetString(accountKey));
    SetInputText("InputField_Pw", Keychain::GetValue(passwordKey));
}

void LoginWindow::SaveAccount(const std::string& account, const std::string& password) {
    // The account name goes to Preferences but the password to Keychain; LoadAccount must read
    // each from the same place.
    Preferences::SetString(accountKey, account);
    Keychain::SetValue(passwordKey, password);
}

void LoginWindow::OnButton_Confirm() {
    const std::string account = GetInputField("InputField_Account")->GetText();
    const std::string password = GetInputField("InputField_Pw")->GetText();
    // The panel stays open after the hint, so the player can fill in what is missing.
    if (account.empty() || password.empty()) {
        MiniHintWindow::ShowHint("UI/Tips/AccountInputError");
        return;
    }
    ShowWaiting(true);
    ShowInputPanal(false);
    // Saved before the answer is known, so the panel offers these values again even if the login
    // fails.
    SaveAccount(account, password);
    LoginGameController::Login(LoginPlatform::AccountLogin, account, password, "");
}
