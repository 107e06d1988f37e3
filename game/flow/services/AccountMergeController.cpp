/*
 * Runs a binding as a chain of replies. MergeLoginPlatform starts the platform's login,
 * SDKLoginCallBack sends its result to the server, and the server's records go on to the
 * listeners, who may answer with ConfirmMerge. A failed login ends in the same callback as the
 * server's confirmation, so listeners need only one place for the end. The list of bound platforms
 * is requested at login and extended by each new successful binding.
 */
#include "game/flow/services/AccountMergeController.h"

#include <algorithm>

#include "base/GlobalEvent.h"
#include "base/Logger.h"
#include "base/MD5Utils.h"
#include "base/PlainText.h"
#include "game/flow/LoginGameController.h"
#include "game/model/records/SendRecord.h"
#include "platform/sdk/SDKManager.h"

void AccountMergeController::Init() {
    GlobalEvent::AddTypeEvent<AccountMergeInfo2Client>(&OnAccountMergeInfo);
    GlobalEvent::AddTypeEvent<ConfirmMergeExistAccount2Client>(&OnConfirmMergeExistAccount);
    GlobalEvent::AddTypeEvent<RequsetAreadyBindPlatform2Client>(&OnRequsetAreadyBindPlatform);
    LoginGameController::OnUserLogin += [] { OnUserLogin(); };
    LoginGameController::OnUserLogout += [] { GiveUp(); };
}

void AccountMergeController::MergeLoginPlatform(LoginPlatform loginPlatform, const std::string& accountID,
                                                const std::string& pw) {
    // A second call during the wait would subscribe the callback again and start another login.
    if (isWaiting) return Logger::Error("AccountMergeController => 等待sdk返回登录信息");
    isWaiting = true;
    SDKManager::LoginCallBack += &SDKLoginCallBack;
    std::string tag;
    // Account and password are trimmed before they are joined and hashed, so spaces typed around
    // them make no difference.
    if (loginPlatform == LoginPlatform::AccountLogin)
        tag = std::string(PlainText::Trim(accountID)) + "|" +
              MD5Utils::GetObjectMD5(std::string(PlainText::Trim(pw)));
    SDKManager::LoginByPlatform(loginPlatform, tag);
}

void AccountMergeController::GiveUp() {
    isWaiting = false;
    SDKManager::LoginCallBack -= &SDKLoginCallBack;
}

void AccountMergeController::SDKLoginCallBack(const OnLoginInfo& info) {
    // Unsubscribes before anything else. Otherwise a later login on the platform would be taken
    // for a binding too, and a listener couldn't start a new attempt from its callback.
    GiveUp();
    if (info.isSuccess)
        return SendRecord(
            AccountMergeInfo2Server::GetMessage(info.loginPlatform, info.accountId, info.password));
    // Built on the device and handed straight to the listeners, so it never reaches the code that
    // extends the list of platforms.
    const auto failure = MakePtr<ConfirmMergeExistAccount2Client>();
    failure->code = c_sdkLoginFailed;
    failure->loginType = info.loginPlatform;
    OnConfirmMergeExistAccountCallback(failure);
}

void AccountMergeController::OnAccountMergeInfo(const Ptr<AccountMergeInfo2Client>& e) {
    if (e->code == 0 && e->mergeAccount) Logger::Log("要绑定的账户已存在：" + e->mergeAccount->userID);
    // Passed on whatever the code is, so listeners have to check code and mergeAccount themselves.
    OnMergeAccountExist(e);
}

void AccountMergeController::ConfirmMerge(bool useCurrentAccount) {
    SendRecord(ConfirmMergeExistAccount2Server{useCurrentAccount});
}

void AccountMergeController::OnConfirmMergeExistAccount(const Ptr<ConfirmMergeExistAccount2Client>& e) {
    // Only a success with a new platform extends the list. The listeners hear of all three
    // outcomes.
    if (e->code != 0)
        Logger::Error("绑定出错");
    else if (std::ranges::count(areadyBindPlatform, e->loginType) > 0)
        Logger::Error("已包含绑定平台：" + EnumName(e->loginType));
    else
        areadyBindPlatform.push_back(e->loginType);
    OnConfirmMergeExistAccountCallback(e);
}

void AccountMergeController::RequsetAreadyBindPlatform() {
    SendRecord(RequsetAreadyBindPlatform2Server());
}

void AccountMergeController::OnRequsetAreadyBindPlatform(const Ptr<RequsetAreadyBindPlatform2Client>& e) {
    // Replaces the whole list, including what confirmations have added since the last answer.
    areadyBindPlatform = e->areadyBindPlatforms;
    OnRequsetAreadyBindPlatformCallBack(areadyBindPlatform);
}
