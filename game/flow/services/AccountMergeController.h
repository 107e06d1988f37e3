#pragma once

#include <string>
#include <vector>

#include "base/Delegate.h"
#include "game/model/records/LoginRecords.h"

struct OnLoginInfo;

// Binds further login platforms to the signed-in account: the player signs in on the platform, and the server
// gets the result. If that platform already has an account, the player chooses which of the two to keep.
class AccountMergeController {
public:
    using Platforms = std::vector<LoginPlatform>;

    // The code of the confirmation that reports a failed login on the platform.
    static constexpr int c_sdkLoginFailed = -1;

    inline static CallBack<const Ptr<AccountMergeInfo2Client>&> OnMergeAccountExist;
    // The end of a binding, good or bad.
    inline static CallBack<const Ptr<ConfirmMergeExistAccount2Client>&> OnConfirmMergeExistAccountCallback;
    inline static CallBack<const Platforms&> OnRequsetAreadyBindPlatformCallBack;

    static void Init();

    // Only AccountLogin uses the account and the password.
    static void MergeLoginPlatform(LoginPlatform loginPlatform, const std::string& accountID,
                                   const std::string& pw);
    // Stops waiting for the platform. An answer that still comes is ignored.
    static void GiveUp();
    static void ConfirmMerge(bool useCurrentAccount);

    static void RequsetAreadyBindPlatform();
    static Platforms& GetAreadyBindPlatform() { return areadyBindPlatform; }

private:
    static void OnUserLogin() { RequsetAreadyBindPlatform(); }
    static void SDKLoginCallBack(const OnLoginInfo& info);
    static void OnAccountMergeInfo(const Ptr<AccountMergeInfo2Client>& e);
    static void OnConfirmMergeExistAccount(const Ptr<ConfirmMergeExistAccount2Client>& e);
    static void OnRequsetAreadyBindPlatform(const Ptr<RequsetAreadyBindPlatform2Client>& e);

    inline static Platforms areadyBindPlatform;
    inline static bool isWaiting = false;  // for the platform's answer
};
