#pragma once

#include <vector>

#include "framework/ui/PopUpWindow.h"

class AccountBindItem;
struct AccountMergeInfo2Client;
struct ConfirmMergeExistAccount2Client;

// Lists the other login platforms that the account can be bound to, and signs the player out. If a platform
// already has an account of its own, it asks which of the two to keep.
class BindLoginPlatformWindow : public PopUpWindow {
public:
    Ref<GameObject> item;  // the model of a row

    void OnOpen() override;
    void OnClose() override;

private:
    void EachFrame() override;

    void UpdateBindStates();
    void OnMergeAccountExist(const Ptr<AccountMergeInfo2Client>& e);
    void KeepAccount(bool useCurrentAccount);
    void OnConfirmMergeExistAccount(const Ptr<ConfirmMergeExistAccount2Client>& e);
    void OnSignedOut();

    std::vector<Ref<AccountBindItem>> itemList;
    float waitingTime = 0;           // seconds that the waiting cover has been up
    bool isChangingAccount = false;  // the player keeps the other account, and is signed out for it
};
BOOST_DESCRIBE_STRUCT(BindLoginPlatformWindow, (PopUpWindow), (item))
