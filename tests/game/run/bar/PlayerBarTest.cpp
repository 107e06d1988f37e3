#include "game/model/records/CollectionRecords.h"
#include "tests/game/meta/menu/MenuFixture.h"

// Statuses are only told apart by their names here; none is entered.
struct SomeFight : IApplicationStatus {};
BOOST_DESCRIBE_STRUCT(SomeFight, (IApplicationStatus), ())
struct SomeMenu : IApplicationStatus {};
BOOST_DESCRIBE_STRUCT(SomeMenu, (IApplicationStatus), ())

class PlayerBarTest : public MenuFixture {
protected:
    void SetUp() override {
        MenuFixture::SetUp();
        if (!Types::Find("FightStatus")) Types::Register<SomeFight>("FightStatus");
        if (!Types::Find("MainStatus")) Types::Register<SomeMenu>("MainStatus");
    }
    static GamePlayerStateWindow& GetBar() { return *GamePlayerStateWindow::Instance; }
    static std::string GetLabel(const std::string& text) { return GetBar().GetText(text)->GetText(); }
    static bool IsShown(const std::string& part) { return GetBar().GetGameObject(part)->IsActive(); }
    static void Enter(const std::string& name) {
        const auto next = Types::Find<IApplicationStatus>(name)->Create<IApplicationStatus>();
        ApplicationStatusManager::OnStatusChangeCallBack(*next);
    }
};

TEST_F(PlayerBarTest, OpensOnceAndIsATargetOnlyWhileItIsOpen) {
    EXPECT_EQ(GamePlayerStateWindow::GetUIPos_Coin(), Vector3(0));
    GamePlayerStateWindow::UpdateUI();
    GamePlayerStateWindow::OpenWindow();
    const Ref<GamePlayerStateWindow> first = GamePlayerStateWindow::Instance;
    GamePlayerStateWindow::OpenWindow();
    EXPECT_EQ(GamePlayerStateWindow::Instance, first);
    EXPECT_GT(GamePlayerStateWindow::GetUIPos_Coin().x, 0);

    GamePlayerStateWindow::CloseWinow();
    Run(0.1f);
    EXPECT_EQ(GamePlayerStateWindow::GetUIPos_Coin(), Vector3(0));
    GamePlayerStateWindow::OpenWindow();
    const auto& handlers = GlobalEvent::GetEventDispatcher<UserCoinChange2Client>(false).m_CallBack;
    EXPECT_EQ(handlers.Handlers().size(), 1u);
    EXPECT_THAT(errors, testing::IsEmpty());
}

TEST_F(PlayerBarTest, ShowsTheFaceOfTheStatus) {
    GamePlayerStateWindow::OpenWindow();
    Enter("FightStatus");  // no run: nothing to tell, and no error
    StartRun();
    struct {
        const char* status;
        bool isMenu, isLevelShown;
    } cases[] = {{"MainStatus", true, false}, {"QuietStatus", false, true}, {"FightStatus", false, false}};
    for (const auto& expected : cases) {
        Enter(expected.status);
        EXPECT_EQ(IsShown("Top_MainUI"), expected.isMenu) << expected.status;
        EXPECT_EQ(IsShown("Top_GameUI"), !expected.isMenu) << expected.status;
        EXPECT_EQ(IsShown("Button_Option"), !expected.isMenu) << expected.status;
        EXPECT_EQ(IsShown("Text_LevelState"), expected.isLevelShown) << expected.status;
    }
    EXPECT_EQ(GetLabel("Text_Coin"), "1250");
    EXPECT_EQ(GetLabel("Text_HP"), "62/80");
    EXPECT_NE(GetLabel("Text_LevelState").find("1-0"), std::string::npos);
    EXPECT_FALSE(IsShown("Image_Pet_BG"));
}

TEST_F(PlayerBarTest, FollowsTheFightStepByStep) {
    StartRun();
    GamePlayerStateWindow::OpenWindow();
    GetBar().UpdateAllInfo();
    Player::GetGameData()->roleInfo->currentHp = 40;  // the data is already at the end of the show
    GetBar().ChangeHp(-10);
    EXPECT_EQ(GetLabel("Text_HP"), "52/80");
    GetBar().ChangeMaxHp(5);
    EXPECT_EQ(GetLabel("Text_HP"), "52/85");
    EXPECT_NO_THROW(GetBar().ChangePetPower(1)) << "no companion";
}

TEST_F(PlayerBarTest, ListsOnlyAttributesThatThePlayerHas) {
    StartRun();
    Player::GetGameData()->roleInfo->wisdom = 3;
    GamePlayerStateWindow::OpenWindow();
    Click(&GetBar(), "Image_HP_BG");
    int shown = 0;
    for (const Ref<UIBase>& row : GetBar().GetItems())
        if (row->GetGameObject()->IsActive()) {
            ++shown;
            EXPECT_EQ(row->GetText("Num")->GetText(), "3");
        }
    EXPECT_EQ(shown, 1);
}

TEST_F(PlayerBarTest, TheAttributesGoWithTheButtonThatClosesThem) {
    StartRun();
    GamePlayerStateWindow::OpenWindow();
    const std::function<void()> endings[] = {[] { Enter("MainStatus"); }, [] { GetBar().SetAllClose(); }};
    for (const auto& end : endings) {
        Enter("QuietStatus");
        Click(&GetBar(), "Image_HP_BG");
        ASSERT_TRUE(IsShown("PlayerStates"));
        end();
        ASSERT_FALSE(IsShown("PlayerStates"));
    }
}
