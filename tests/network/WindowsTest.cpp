/*
 * Opens the waiting window, the error dialog and the server list in a test interface, lets time
 * pass with Run and reads which parts are active. Callbacks write into local strings and lists, so
 * a test sees which button answered and how often. The tests also expect the errors gathered by
 * the fixture to stay empty.
 */
#include "app/RegisterAllTypes.h"
#include "engine/render/CameraPass.h"
#include "engine/render/Screen.h"
#include "framework/ui/audio/AudioPlayManager.h"
#include "game/dialogs/GoodItem.h"
#include "game/dialogs/NetErrorCodeWindow.h"
#include "network/window/NetworkWaitConnetWindow.h"
#include "network/window/SelectNetworkWindow.h"
#include "tests/framework/ui/UIFixture.h"

using testing::ElementsAre;
using testing::IsEmpty;

// The windows of the network as players see them: from the packed templates, in the packed languages.
class NetworkWindowsTest : public UIFixture {
protected:
    void SetUp() override {
        Screen::Open("test", 960, 540);
        CameraPass::Install();
        UIFixture::SetUp();
        AudioPlayManager::Init();
        RegisterAllTypes();
        LanguageManager::SetLanguage(AppLanguage::English);
    }
    // Keeps the order of the given parts and puts a space after each name, so expected texts end
    // with a space and nothing shown gives an empty text.
    static std::string ShownParts(UIWindowBase& window, const std::vector<std::string>& parts) {
        std::string shown;
        for (const std::string& part : parts)
            if (window.GetGameObject(part)->IsActive()) shown += part + " ";
        return shown;
    }
};

TEST_F(NetworkWindowsTest, AShortBreakIsNeverSeenAndALongOneOffersToQuit) {
    const auto window = UIManager::OpenUIWindow<NetworkWaitConnetWindow>();
    const auto shown = [&] { return ShownParts(*window, {"Image_BG", "Image_wait", "Button_ExitGame"}); };
    // With game time standing still, the delays of the window must still run out.
    GameTime::SetTimeScale(0);  // as in a paused fight
    Run(3);
    EXPECT_EQ(shown(), "");
    window->StartReconent();
    Run(0.75f);
    EXPECT_EQ(shown(), "");
    // Now 1.75 seconds after the start: the wait has become visible, and the second start must
    // neither hide it nor begin the delay anew.
    Run(1);
    window->StartReconent();  // runs already
    EXPECT_EQ(shown(), "Image_BG Image_wait ");
    Run(6);
    EXPECT_EQ(shown(), "Image_BG Image_wait Button_ExitGame ");
    window->StopShowWindow();
    // Longer than the 7.75 seconds after which the quit button was there, so a timer that survived
    // the stop would show itself.
    Run(8);
    EXPECT_EQ(shown(), "");
    // A start after a stop has its full delay again, so nothing is visible after 0.75 seconds.
    window->StartReconent();
    Run(0.75f);
    EXPECT_EQ(shown(), "");
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(NetworkWindowsTest, TheDialogShowsATextOrRewardsAndAnswersOnce) {
    std::string answers;
    const auto first =
        NetErrorCodeWindow::OpenWindow("Error", "Not enough coins.", {"Retry", "Leave", "Help", "More"},
                                       {[&] { answers += "0"; },
                                        [&](const auto& dialog) {
                                            // A question mark would mean that the callback got a
                                            // window without a name. The exact "1" below also
                                            // rules out a second call and a call of the other
                                            // callback.
                                            answers += dialog->GetUIName().empty() ? "?" : "1";
                                            // The next dialog opens before this one is closed.
                                            NetErrorCodeWindow::OpenWindow("Next", "Text", {"Ok"});
                                        }});
    Run(1);
    const std::vector<std::string> parts = {"Text_content", "GoodsScrollView", "Button_0", "Button_1",
                                            "Button_2"};
    EXPECT_EQ(ShownParts(*first, parts), "Text_content Button_0 Button_1 Button_2 ");
    first->GetButton("Button_1")->Click();
    Run(1);
    EXPECT_EQ(answers, "1");
    // Closing the first dialog must not take along the one that its own callback opened.
    const auto second = UIManager::GetUI<NetErrorCodeWindow>();
    ASSERT_TRUE(second);
    EXPECT_EQ(second->GetText("Text_title")->GetText(), "Next");
    second->GetButton("Button_0")->Click();  // has no callback
    Run(1);
    EXPECT_FALSE(UIManager::GetUI<NetErrorCodeWindow>());

    const NetErrorCodeWindow::Rewards rewards{
        MakePtr<UserRewardData>(UserRewardData{UserRewardType::Coin, 250, ""}),
        MakePtr<UserRewardData>(UserRewardData{UserRewardType::Debris, 20, ""})};
    const auto third = NetErrorCodeWindow::OpenWindow("Rewards", rewards, {"Ok"});
    Run(1);
    EXPECT_EQ(ShownParts(*third, parts), "GoodsScrollView Button_0 ");
    EXPECT_EQ(third->GetItems().size(), 2u);
    UIManager::CloseUIWindow(third);
    Run(1);
    // The test still holds the window, so it can see that closing has emptied the item list.
    EXPECT_THAT(third->GetItems(), IsEmpty());
    EXPECT_THAT(errors, IsEmpty());

    // The longer the text, the smaller the font: 5 characters give 61, 45 give 58 and 2000 give
    // 24.
    EXPECT_EQ(NetErrorCodeWindow::GetFontSize("short"), 61);
    EXPECT_EQ(NetErrorCodeWindow::GetFontSize(std::string(45, 'x')), 58);
    EXPECT_EQ(NetErrorCodeWindow::GetFontSize(std::string(2000, 'x')), 24);
}

TEST_F(NetworkWindowsTest, ATapChoosesTheServer) {
    std::vector<Ptr<SelectNetworkData>> servers;
    for (const char* name : {"This machine", "Test server"}) {
        servers.push_back(MakePtr<SelectNetworkData>());
        servers.back()->m_description = name;
    }
    std::vector<std::string> chosen;
    const auto window = UIManager::OpenUIWindow<SelectNetworkWindow>();
    window->Init(servers,
                 [&](const Ptr<SelectNetworkData>& server) { chosen.push_back(server->m_description); });
    // The second Init must replace the rows of the first. If it added to them, there would be four
    // rows instead of two.
    window->Init(servers,
                 [&](const Ptr<SelectNetworkData>& server) { chosen.push_back(server->m_description); });
    Run(1);
    const auto rows = window->GetGameObject("Content")->GetChildren();
    ASSERT_EQ(rows.size(), 2u);
    // Rows follow the order of the servers, so the second one stands for "Test server".
    rows[1]->GetComponent<Button>()->Click();
    EXPECT_THAT(chosen, ElementsAre("Test server"));
    EXPECT_THAT(errors, IsEmpty());
}
