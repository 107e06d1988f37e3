#pragma once

#include "app/ClientOptions.h"
#include "localserver/LocalServer.h"
#include "tests/play/support/ClientFixture.h"

// The client as players start it, on a local server of its own: only taps and keys go in.
//
//     SignIn();
//     Tap(WaitFor<MainMenuWindow>()->GetGameObject("Button_Store"));
//     const Ref<StoreWindow> store = WaitFor<StoreWindow>();
//     SavePicture("store.png");
//
// To look at the pictures in another language or shape, set PLAY_LANGUAGE=ChineseSimplified or
// PLAY_SIZE=2400x1080 in the environment. PLAY_SOUND=FILE.wav records what the player hears.
class PlayFixture : public ClientFixture {
public:
    // Waits until that status is the current one and its fade has ended.
    static bool Reaches(const std::string& status);
    // As a guest, to the bare main menu: the daily tasks, which open after a login, are closed.
    static void SignIn();
    // The same, but whatever pops up stays open.
    static void SignInToPopUps();
    // Does nothing if they aren't open.
    static void CloseDailyTasks();
    // The server's side of the account that the client is signed in to.
    static Account& GetAccount(World& world);

protected:
    // A subclass changes serverOptions and clientOptions in its constructor.
    PlayFixture();
    void SetUp() override;
    void TearDown() override;
    // The connection reports a cut as an error if it happens to be sending or receiving just then.
    void AllowReportsOfACut();

    LocalServer::Options serverOptions;
    ClientOptions clientOptions;
    std::unique_ptr<LocalServer> server;
};
