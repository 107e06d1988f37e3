/*
 * Drives the login status from its first windows to the main menu and back again in one long
 * scenario. Server answers are built by hand and passed to Receive, connection changes go through
 * InputManager, and Run lets time pass before the open windows, the current status and the counted
 * reports are looked at. The user, the saved login time and the report counts carry over from step
 * to step, so a step that is moved or dropped changes what the later ones see.
 */
#include "game/meta/start/LoginStatus.h"

#include "framework/core/GameDataMonitor.h"
#include "framework/util/time/DateTime.h"
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/flow/LoginGameController.h"
#include "game/meta/menu/MainStatus.h"
#include "network/region/SelectServerFlowItem.h"
#include "tests/game/flow/FlowFixture.h"

using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

class LoginStatusTest : public FlowFixture {
protected:
    static Ptr<UserLogin2Client> Answer(int code, bool isRelogin) {
        const auto answer = MakePtr<UserLogin2Client>();
        answer->code = code;
        answer->reloginState = isRelogin;
        answer->user = MakePtr<User>();
        answer->user->userID = "7";
        answer->user->nickName = "Wanderer";
        answer->user->typeKey = "key-789";
        return answer;
    }
    static void Connection(NetworkState state) {
        InputManager::Dispatch(MakePtr<InputNetworkConnectStatusEvent>(state));
    }
    // The region's servers can't be asked, and the channel names one that the game's own table lacks.
    static void ChooseServerInVain() {
        // Only the NetworkID is replaced. Every other property gets back the standard value that
        // the caller passed in.
        SDKServices::SetPropertyReader([](const auto&, const std::string& key, const std::string& standard) {
            return key == "NetworkID" ? "unknown" : standard;
        });
        SimpleFlowManager& steps = GamePrepareFlowController::GetFlowManager();
        // The area data has to be in the flow's variables before the item runs. It is left empty,
        // so the item has no server to choose from.
        steps.SetVariable(SelectServerFlowItem::P_GameServerAreaData, MakePtr<GameServerAreaData>());
        steps.RunFlowItem<SelectServerFlowItem>();
    }
};

TEST_F(LoginStatusTest, LeadsThroughLoginBreakAndRefusal) {
    // The failed choice of a server is expected to log these texts, so they are allowed before
    // anything runs.
    for (const char* noServerList : {"SelectSeverController", "没有合适的服务器", "SelectServerFlowItem"})
        watch.Allow(noServerList);
    LoginGameController::Init();
    ApplicationStatusManager::EnterStatus<LoginStatus>(false);
    ASSERT_TRUE(IsOpen("LoginWindow"));
    ASSERT_TRUE(IsOpen("LogoWindow"));

    ChooseServerInVain();
    Run(2);
    ASSERT_TRUE(IsOpen("NetErrorCodeWindow"));
    // The press closes the dialog at once and starts another attempt, which fails the same way and
    // opens the dialog again within two seconds.
    UIManager::GetUI<NetErrorCodeWindow>()->GetButton("Button_0")->Click();
    Run(0.1f);
    EXPECT_FALSE(IsOpen("NetErrorCodeWindow"));
    Run(2);
    EXPECT_TRUE(IsOpen("NetErrorCodeWindow")) << "it tried again";

    // The platform's answer opens the account: nothing of it may be told.
    OnLoginInfo refused;
    refused.accountId = "device-123";
    refused.password = "secret-456";
    refused.error = LoginErrorEnum::SDKError;
    LoginGameController::OnSDKLoginCallBack(refused);
    EXPECT_THAT(log,
                AllOf(HasSubstr("SDKError"), Not(HasSubstr("device-123")), Not(HasSubstr("secret-456"))));

    // A damaged date counts as none.
    Preferences::SetString("lastLoginTime", "yesterday");
    Receive(Answer(0, false));
    EXPECT_EQ(Player::user->nickName, "Wanderer");
    EXPECT_EQ(Player::user->typeKey, "key-789");
    // The monitor shows the user with a masked key, while Player::user must keep the real one, as
    // the line before checks.
    EXPECT_EQ(GameDataMonitor::GetGameData().At("User").showValue.Get<Ptr<User>>()->typeKey, "***");
    EXPECT_EQ(CountReports("act_login_first"), 1);
    Receive(Answer(0, false));
    EXPECT_EQ(CountReports("act_login_first"), 1);
    // The saved time is a count of ticks written as text. Set back by one full day, it makes the
    // next answer the first of a new day, so the count goes from 1 to 2. The repeated answer
    // before it left the count at 1.
    Preferences::SetString("lastLoginTime", std::to_string(DateTime::GetNowTicks() - DateTime::TicksPerDay));
    Receive(Answer(0, false));
    EXPECT_EQ(CountReports("act_login_first"), 2);

    const auto account = MakePtr<UserData2Client>();
    account->userData = MakePtr<UserData>();
    Receive(account);
    Receive(MakePtr<GameData2Client>());
    Run(2);
    EXPECT_EQ(Current(), "MainStatus");
    EXPECT_FALSE(IsOpen("LogoWindow"));

    // Every break is reported, and the session that can't be taken up again ends at the login.
    Connection(NetworkState::ConnectBreak);
    Connection(NetworkState::FaildToConnect);
    EXPECT_EQ(CountReports("act_connect_server_login_failed"), 2);
    Connection(NetworkState::Connected);
    Receive(Answer(0, true));
    Run(1);
    EXPECT_EQ(Current(), "MainStatus");
    // The code decides here: a relogin answered with 0 leaves the player in the main menu, one
    // answered with 3 leads back to the login.
    Receive(Answer(3, true));
    Run(2);
    EXPECT_EQ(Current(), "LoginStatus");
    EXPECT_TRUE(IsOpen("LoginWindow"));

    // A newer server's codes have no words here, but no dialog stays empty.
    const Ptr<CodeMessageBase> refusal = MakePtr<ErrorMessage>();
    refusal->code = 987654;
    GlobalEvent::DispatchEvent("ErrorCodeMessage", {refusal});
    EXPECT_EQ(UIManager::GetUI("NetErrorCodeWindow")->GetText("Text_content")->GetText(),
              LanguageManager::GetContentByKey("ErrorCodeMessage/1"));
}
