/*
 * Fills one sign-in button from its table row and turns a tap into either the window's input panel
 * or a login through LoginGameController. Init has to come first, because OnClick reads the row
 * and window it stores.
 */
#include "game/meta/start/LoginButtonItem.h"

#include "framework/ui/Window.h"
#include "game/flow/LoginGameController.h"
#include "game/meta/start/LoginWindow.h"
#include "network/NetworkManager.h"
#include "platform/sdk/SDKManager.h"

void LoginButtonItem::Init(const Ptr<LoginConfigDataGenerate>& row, const Ref<LoginWindow>& window) {
    data = row;
    loginWindow = window;
    const Ref<GameObject> self = GetGameObject();
    AddOnClickListenerByCreate(self->GetComponent<Button>(), Concat(GetUIName(), GetUIID()),
                               {this, &LoginButtonItem::OnClick});
    SetImageSprite(self->GetComponent<Image>(), row->m_UIIcon);
    SetTextByLanguagePath("Text_Name", row->m_Description);
}

void LoginButtonItem::OnClick() {
    // Without a connection a tap does nothing and leaves no log entry.
    if (!NetworkManager::IsConnect()) return;
    if (data->m_loginName == LoginPlatform::AccountLogin) {
        loginWindow->ShowWaiting(false);  // an automatic login has put it up
        loginWindow->ShowItems(true);
        loginWindow->ShowInputPanal(true);
    } else {
        // Goes up before the login starts, so a failure can take it down again.
        loginWindow->ShowWaiting(true);
        LoginGameController::Login(data->m_loginName, "", "", data->m_CustomInfo);
    }
    SDKManager::Log("act_send_verify");
}
