/*
 * Drives the client by taps and keys from its first frame, with a server answering. One test walks
 * to the main menu with a typed account, survives a broken line and leaves again; the other pushes
 * messages from the server and watches what appears on the screen. Answers take some frames to
 * arrive, so the steps wait for a state before they act on it.
 */
#include "engine/input/Keyboard.h"
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/meta/start/LoginWindow.h"
#include "game/model/player/Player.h"
#include "game/model/records/CollectionRecords.h"
#include "game/run/bar/GamePlayerStateWindow.h"
#include "network/NetworkManager.h"
#include "tests/play/support/PlayFixture.h"

class FirstRoadTest : public PlayFixture {};

TEST_F(FirstRoadTest, LeadsFromTheFirstFrameToTheMainMenuAndBack) {
    EXPECT_EQ(ApplicationCallbacks::GetAppMode(), AppMode::Release);
    ASSERT_TRUE(Reaches("LoginStatus"));
    ASSERT_TRUE(RunUntil([] { return NetworkManager::IsConnect(); }));
    const Ref<LoginWindow> login = UIManager::GetUI<LoginWindow>();
    ASSERT_TRUE(login);

    // A new account, typed by hand.
    Tap(login->GetItems().at(1)->GetGameObject());
    for (const auto& [field, text] :
         {std::pair("InputField_Account", "wanderer"), {"InputField_Pw", "lantern"}}) {
        // The tap gives the field the focus, so that the typed keys land in it.
        Tap(login->GetGameObject(field));
        Keyboard::Type(text);
        Run(0.2f);
    }
    Tap(login->GetGameObject("Button_Confirm"));
    ASSERT_TRUE(Reaches("MainStatus"));
    EXPECT_TRUE(UIManager::GetUI("MainMenuWindow"));
    EXPECT_TRUE(UIManager::GetUI("GamePlayerStateWindow"));
    const std::string user = Player::user->userID;

    // The line breaks; the session goes on as soon as there is a new one.
    AllowReportsOfACut();
    server->DropConnections();
    // The break has to be seen first, or the next wait would end at once on the old connection.
    ASSERT_TRUE(RunUntil([] { return !NetworkManager::IsConnect(); }));
    ASSERT_TRUE(RunUntil([] { return NetworkManager::IsConnect(); }));
    Run(2);
    EXPECT_EQ(ApplicationStatusManager::GetCurrentAppStatusName(), "MainStatus");
    // The same ID shows that the old account was resumed and no other one taken.
    EXPECT_EQ(Player::user->userID, user);

    // From the main menu this key leads back to the login screen.
    Keyboard::Press(Key::E);
    ASSERT_TRUE(Reaches("LoginStatus"));
    EXPECT_TRUE(UIManager::GetUI("LoginWindow"));
}

TEST_F(FirstRoadTest, WhatTheServerSendsIsShownAndAnswered) {
    SignIn();
    UserCoinChange2Client coins;
    coins.nowValue = 777;
    server->Push(coins);
    const Ref<GamePlayerStateWindow> bar = WaitFor<GamePlayerStateWindow>();
    EXPECT_TRUE(RunUntil([&] { return bar->GetText("Text_Coin")->GetText() == "777"; }));

    ErrorMessage refusal;
    refusal.code = 1;
    server->Push(refusal);
    Tap(WaitFor<NetErrorCodeWindow>()->GetGameObject("Button_0"));
    Run(1);
    EXPECT_FALSE(UIManager::GetUI("NetErrorCodeWindow"));
    SavePicture("menu.png");
}
