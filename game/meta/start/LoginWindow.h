#pragma once

#include <string>
#include <vector>

#include "framework/ui/FadingWindow.h"

class LoginButtonItem;

// Where the player signs in: a button for each platform that this device offers, and a panel for a plain
// account with its password. It also tells the version and whether the server is connected.
class LoginWindow : public FadingWindow {
public:
    // --- For the login status
    void ShowWaiting(bool isShow);
    void ShowItems(bool isShow);
    void ClickLoginButtonItem(int index);

    // --- For its buttons
    void ShowInputPanal(bool isShow);

    void OnOpen() override;
    void OnClose() override;

private:
    void EachFrame() override;
    void ShowNetworkState();

    void CreateItems();
    void InitEFX();
    void RemoveEFX();

    void OnButton_Confirm();
    void OnButton_Cancel() { ShowInputPanal(false); }
    // The account among the preferences, its password in the key store.
    static void SaveAccount(const std::string& account, const std::string& password);
    void LoadAccount();

    std::vector<Ref<LoginButtonItem>> allItems;
    Ptr<UIModelShowTool::UIModelShowData> EFX_Paying;
};
BOOST_DESCRIBE_STRUCT(LoginWindow, (FadingWindow), ())
