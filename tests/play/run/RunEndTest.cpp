/*
 * Surrenders a run soon after its start, checks the settlement, restarts from it and surrenders
 * again. The test is one chain: the restart is tapped in the settlement window, and the second
 * settlement is compared with the first. The surrender is sent straight as a record, without a tap
 * in the game's windows.
 */
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/flow/run/GameFlowController.h"
#include "game/model/records/SendRecord.h"
#include "game/run/end/AskResurgenceWindow.h"
#include "game/run/end/LoseWindow.h"
#include "game/run/end/UnlockHintWindowWindow.h"
#include "game/run/end/WinWindow.h"
#include "tests/play/support/RunFixture.h"

class RunEnd : public RunFixture {
protected:
    // When its show is over.
    static Ref<LoseWindow> WaitForSettlement() {
        const Ref<LoseWindow> settlement = WaitFor<LoseWindow>();
        Run(2.7f);
        return settlement;
    }
    static bool IsShown(const Ref<UIBase>& window, const std::string& part) {
        return window->GetGameObject(part)->IsActive();
    }
};

TEST_F(RunEnd, AGivenUpRunIsSettledAndCanBeStartedAgain) {
    NewGameStart2Server request;
    request.professionType = ProfessionType::Mage;
    // With 14 passed nodes the score below comes to 140.
    StartRun([](ServerRun& run) { run.Figures().passMapNodeCount = 14; }, request);
    SendRecord(PlayerGiveUpGame2Server());
    Ref<LoseWindow> settlement = WaitForSettlement();
    SavePicture("given_up.png");
    // The client has already let go of the run while the settlement shows.
    EXPECT_FALSE(Player::GetGameData());
    EXPECT_TRUE(IsShown(settlement, "Title_Lose"));
    EXPECT_EQ(settlement->GetText("Text_Score")->GetText(), "140");
    EXPECT_EQ(settlement->GetItems().size(), 2u) << "coins and fragments";
    EXPECT_TRUE(IsInSync());

    Tap(settlement->GetGameObject("Btn_Restart"));
    // The restart has gone through once the client holds a run again.
    ASSERT_TRUE(RunUntil([] { return static_cast<bool>(Player::GetGameData()); }));
    WaitForFade();
    EXPECT_EQ(ClientRun().roleInfo->professionType, ProfessionType::Mage);
    EXPECT_TRUE(IsInSync());

    // The second time nothing is earned, and the server refuses the restart.
    const int lines = settlement->GetGameObject("Details_OBj")->GetChildCount();
    SendRecord(PlayerGiveUpGame2Server());
    settlement = WaitForSettlement();
    // As many detail rows as the first time, so the old ones haven't piled up.
    EXPECT_EQ(settlement->GetGameObject("Details_OBj")->GetChildCount(), lines);
    EXPECT_TRUE(settlement->GetItems().empty());
    EXPECT_FALSE(IsShown(settlement, "Text_GetRewards"));
    server->Script([](ServerScript& script) { script.refuse = "NewGameStart2Server"; });
    Tap(settlement->GetGameObject("Btn_Restart"));
    EXPECT_TRUE(Reaches("MainStatus"));
    EXPECT_TRUE(UIManager::GetUI<NetErrorCodeWindow>());
}
