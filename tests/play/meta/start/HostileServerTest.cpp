/*
 * Feeds the client answers that are incomplete, unknown or far too many and checks that it ends in
 * a usable state. Receive puts a message straight into the client's input, which leaves its
 * content entirely to the test, while server->Push takes the road over the connection. A sign-in
 * that fails has to end in a dialog and then on the login screen, which ExpectLoginScreenWithError
 * checks.
 */
#include <set>

#include "engine/scene/Scene.h"
#include "framework/util/input/InputManager.h"
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/meta/start/LoginWindow.h"
#include "game/model/player/Player.h"
#include "game/model/records/CollectionRecords.h"
#include "game/model/records/LoginRecords.h"
#include "game/model/records/RunRecords.h"
#include "game/run/bar/GamePlayerStateWindow.h"
#include "network/InputNetworkEvents.h"
#include "network/NetworkManager.h"
#include "network/PublicText.h"
#include "tests/play/support/RunFixture.h"

// What a server sends that is broken, or newer than the client.
class HostileServer : public RunFixture {
protected:
    // As if it had just come in, whoever is signed in.
    template <class Record>
    static void Receive(const std::string& json) {
        // The content stays a string of JSON inside the envelope, and the type is named both there
        // and on the event.
        const auto message = MakePtr<InputNetworkMessageEvent>();
        message->m_MessgaeType = ClassName<Record>();
        JsonValue envelope;
        envelope.Set("MT", message->m_MessgaeType);
        envelope.Set("Content", json);
        message->SetData(envelope);
        InputManager::Dispatch(message);
    }
    static std::vector<Ref<NetErrorCodeWindow>> Dialogs() {
        return Scene::FindComponents<NetErrorCodeWindow>();
    }
    // Fails too if no dialog comes: being back at the login screen without a reason isn't enough.
    static void ExpectLoginScreenWithError() {
        Tap(WaitFor<NetErrorCodeWindow>()->GetGameObject("Button_0"));
        ASSERT_TRUE(Reaches("LoginStatus"));
        EXPECT_TRUE(CanTap(WaitFor<LoginWindow>()->GetItems().at(0)->GetGameObject()));
    }
};

TEST_F(HostileServer, ASignInThatCannotFinishLeadsBackToTheButtons) {
    errors.Allow("Not Fond key");
    ASSERT_TRUE(Reaches("LoginStatus"));
    ASSERT_TRUE(RunUntil(&NetworkManager::IsConnect));
    const std::string accepted = R"({"code":0,"user":{"userID":"1"}})";
    // Three ways to break off a sign-in that was accepted: a long silence, run data with no
    // account before it, and run data with a card that the tables don't know.
    const std::function<void()> endings[] = {
        [] { Run(20); },                         // no data
        [] { Receive<GameData2Client>("{}"); },  // no account
        [] {
            Receive<UserData2Client>(R"({"userData":{}})");
            Receive<GameData2Client>(R"({"gameData":{"roleInfo":{"cardInfos":[{"key":"Unknown"}]}}})");
        }};
    for (const auto& end : endings) {
        // Brings the window into its waiting state by hand, since the answer comes without a tap
        // on a login button.
        WaitFor<LoginWindow>()->ShowWaiting(true);
        Receive<UserLogin2Client>(accepted);
        end();
        ExpectLoginScreenWithError();
    }

    SignIn();
}

TEST_F(HostileServer, ALoginWithoutAUserIsRefused) {
    errors.Allow("Login error code:1");
    ASSERT_TRUE(Reaches("LoginStatus"));
    ASSERT_TRUE(RunUntil(&NetworkManager::IsConnect));
    WaitFor<LoginWindow>()->ShowWaiting(true);
    Receive<UserLogin2Client>(R"({"code":0})");
    ExpectLoginScreenWithError();
}

TEST_F(HostileServer, RunDataDoesNotLetInWhoHasSignedOut) {
    SignIn();
    Receive<UserLogout2Client>("{}");
    ASSERT_TRUE(Reaches("LoginStatus"));
    // Run data normally completes a sign-in; with nobody signed in it must neither change the
    // screen nor open a dialog.
    Receive<GameData2Client>("{}");
    Run(2);
    EXPECT_EQ(ApplicationStatusManager::GetCurrentAppStatusName(), "LoginStatus");
    EXPECT_THAT(Dialogs(), testing::IsEmpty());
}

TEST_F(HostileServer, AnAccountWithAnUnknownCardIsTakenAndShown) {
    errors.Allow("A card of the account is skipped");
    errors.Allow("Not Fond key");
    SignIn();
    Receive<UserData2Client>(R"({"userData":{"coin":7,"cards":[{"key":"Unknown"},{"key":"Slashing"}]}})");
    // The unknown card is dropped and Slashing stays, and the coins of the same message still
    // arrive.
    EXPECT_EQ(Player::GetUserData()->cards.size(), 1u);
    EXPECT_EQ(GamePlayerStateWindow::Instance->GetText("Text_Coin")->GetText(), "7");
}

TEST_F(HostileServer, AFloodOfErrorsOpensFewAndShortDialogs) {
    SignIn();
    ErrorMessage error;
    error.code = 1;
    for (int i = 0; i < 60; i++) {
        // Neighbours share a text: i = 0 and 1 both begin with 0, i = 2 and 3 with 1. So 60
        // messages carry 30 different texts, each over 20000 characters long.
        error.e = Concat(i / 2, std::string(20000, 'x'));
        server->Push(error);
    }
    UserCoinChange2Client last;
    // Sent last as a marker: once the coins are 1, the errors before it have come in.
    last.nowValue = 1;
    server->Push(last);
    ASSERT_TRUE(RunUntil([] { return Player::GetUserData()->coin == 1; }));
    EXPECT_EQ(Dialogs().size(), 5u);
    std::set<std::string> texts;
    for (const Ref<NetErrorCodeWindow>& dialog : Dialogs()) {
        const std::string text = dialog->GetText("Text_content")->GetText();
        EXPECT_LT(text.size(), 400u);
        EXPECT_TRUE(texts.insert(text).second) << "the same dialog twice";
    }

    JsonValue unknown;
    unknown.Set("MT", "UserLoginNew2Client");
    // The value of the key must stay hidden even in a message type that the client doesn't know.
    unknown.Set("Content", R"({"user":{"typeKey":"sesame"}})");
    EXPECT_THAT(PublicText::OfEnvelope(unknown), testing::Not(testing::HasSubstr("sesame")));
}
