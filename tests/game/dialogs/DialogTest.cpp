/*
 * Opens dialog windows as a player would, clicks their buttons and steps frames, then compares
 * window status, texts and what the callbacks wrote down. SetUp enters an empty status in English,
 * and windows are opened either through that status or through their own static functions. Logged
 * errors gather in errors, which many tests expect to be empty at the end. Hooks such as IsConnect
 * and OnDialogShow are static and outlive a test, so whoever sets one puts it back to null.
 */
#include "app/RegisterAllTypes.h"
#include "framework/core/ApplicationStatusManager.h"
#include "framework/ui/audio/AudioPlayManager.h"
#include "framework/ui/dialogs/CommenDialogSystem.h"
#include "framework/ui/dialogs/MiniHintWindow.h"
#include "framework/ui/dialogs/WaitingAnimWindowWindow.h"
#include "game/dialogs/ConfirmedWindow.h"
#include "game/dialogs/GeneralDialogWindow.h"
#include "game/dialogs/GoodItem.h"
#include "game/dialogs/NetErrorCodeWindow.h"
#include "tests/ErrorWatch.h"
#include "tests/framework/ui/UIFixture.h"

using testing::ElementsAre;
using testing::IsEmpty;

// A status with no behaviour of its own, so that windows open and close without the game's flow
// acting in between.
class DialogStatus : public IApplicationStatus {};
BOOST_DESCRIBE_STRUCT(DialogStatus, (IApplicationStatus), ())

// The windows as players get them: from the packed templates, in the packed languages.
class DialogTest : public UIFixture {
protected:
    void SetUp() override {
        UIFixture::SetUp();
        RegisterAllTypes();
        AudioPlayManager::Init();
        // The type belongs to this test alone, so it is registered here by hand, before the status
        // is entered.
        Types::Register<DialogStatus>();
        ApplicationStatusManager::EnterStatus<DialogStatus>(false);
        // Tests compare English sentences such as "Buy this for 100 Coins?", so the language is
        // fixed.
        LanguageManager::SetLanguage(AppLanguage::English);
    }
    void TearDown() override {
        // Closes the windows while the UI that the base fixture set up is still there.
        ApplicationStatusManager::GetCurrentAppStatus()->CloseAllUI(false);
        UIFixture::TearDown();
    }
    static IApplicationStatus& Status() { return *ApplicationStatusManager::GetCurrentAppStatus(); }
    static bool IsShown(UIBase& element, const std::string& part) {
        return element.GetGameObject(part)->IsActive();
    }

    // Takes the messages a test provokes on purpose. An allowed message still lands in errors, as
    // the dialogue test shows by expecting it there.
    ErrorWatch watch;
};

// Covers a button without a callback, a second opening with less content than the first, and a
// close before the enter animation has run.
TEST_F(DialogTest, GeneralDialogAnswersAndCloses) {
    std::string answers;
    using Window = GeneralDialogWindow;
    // Four labels but two callbacks, the second of them null: buttons need no callback, and the
    // list may be shorter than the labels.
    Ref<Window> window =
        Window::OpenWindow("Title", "Text", {"A", "B", "C", "D"}, {[&] { answers += "A"; }, nullptr});
    Frames(4);
    EXPECT_EQ(window->windowStatus, Window::WindowStatus::Open);
    EXPECT_TRUE(IsShown(*window, "Button_2"));
    EXPECT_FALSE(IsShown(*window, "Content_rewards"));
    window->GetButton("Button_1")->Click();  // without a callback
    Frames(4);
    EXPECT_EQ(window->windowStatus, Window::WindowStatus::Close);

    const Window::Rewards rewards{
        MakePtr<UserRewardData>(UserRewardData{UserRewardType::Coin, 250, ""}),
        MakePtr<UserRewardData>(UserRewardData{UserRewardType::CardPackage, 2, ""})};
    // One label after four: Button_1 from the opening before must be hidden again.
    window = Window::OpenWindow("Title", "Text", {"A"}, {[&] { answers += "A"; }}, rewards);
    EXPECT_FALSE(IsShown(*window, "Button_1"));
    ASSERT_EQ(window->GetItems().size(), 2u);
    EXPECT_EQ(window->GetItems()[0]->GetText("Name")->GetText(), "250");
    window->GetButton("Button_0")->Click();
    Frames(4);
    // Button_0 was clicked once in two openings. The first dialog ended through Button_1, which
    // adds nothing, so there is one "A".
    EXPECT_EQ(answers, "A");

    // Closed before it has entered: it stays closed, and shows nothing of before.
    window = Window::OpenWindow("Title", "Text", {});
    EXPECT_FALSE(IsShown(*window, "Button_0"));
    EXPECT_THAT(window->GetItems(), IsEmpty());
    // No frame has passed since OpenWindow, so the enter animation is still pending. If it
    // finished after the close, it would set the status back to Open.
    Status().CloseUI(window);
    Frames(4);
    EXPECT_EQ(window->windowStatus, Window::WindowStatus::Close);
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(DialogTest, ALongRowOfRewardsOpensAtItsStart) {
    // Nine entries share one reward object. That is enough to make the row longer than its view,
    // so that it can be scrolled at all.
    const NetErrorCodeWindow::Rewards rewards(
        9, MakePtr<UserRewardData>(UserRewardData{UserRewardType::Coin, 250, ""}));
    // The first round leaves the row scrolled to its end, at 1. The second round must find it at 0
    // again, which fails if a position survives from one opening to the next.
    for (int opening = 0; opening < 2; opening++) {
        const Ref<NetErrorCodeWindow> window = NetErrorCodeWindow::OpenWindow("Title", rewards, {"A"});
        Frames(4);
        const Ref<ScrollRect> row = window->GetScrollRect("GoodsScrollView");
        EXPECT_NEAR(row->GetHorizontalNormalizedPosition(), 0, 0.01f);
        row->SetHorizontalNormalizedPosition(1);
        EXPECT_NEAR(row->GetHorizontalNormalizedPosition(), 1, 0.01f);
        window->GetButton("Button_0")->Click();
        Frames(4);
    }
}

// A callback that throws must not keep its window open. This is tried for a general dialog and for
// a confirmation, whose callbacks have different signatures.
TEST_F(DialogTest, AFailingAnswerClosesItsDialog) {
    watch.Allow("broken answer");
    const Ref<UIWindowBase> general =
        GeneralDialogWindow::OpenWindow("Title", "Text", {"A"}, {[] { throw Error("broken answer"); }});
    general->GetButton("Button_0")->Click();
    const Ref<ConfirmedWindow> confirmed = Status().OpenUI<ConfirmedWindow>();
    confirmed->InitWindow("Text", [](const std::string&, bool) { throw Error("broken answer"); });
    confirmed->GetButton("Btn_Confimed_OK")->Click();
    Frames(4);
    EXPECT_EQ(general->windowStatus, UIWindowBase::WindowStatus::Close);
    EXPECT_EQ(confirmed->windowStatus, UIWindowBase::WindowStatus::Close);
}

TEST_F(DialogTest, HintsRiseBesideEachOtherAndAreUsedAgain) {
    MiniHintWindow::ShowHint("UI/Tips/NeedReboot");
    MiniHintWindow::ShowHint2("second");
    const Ref<UIWindowBase> window = UIManager::GetUI("MiniHintWindow");
    // Joins the texts of the active items in child order, each followed by a semicolon. Inactive
    // items, such as the model and finished hints, are left out.
    const auto shown = [&] {
        std::string texts;
        for (GameObject* item : window->GetGameObject("Items")->GetChildren())
            if (item->IsActive()) texts += item->GetComponentBelow<Text>()->GetText() + ";";
        return texts;
    };
    EXPECT_EQ(shown(), "Restart the game to apply this change;second;");
    // Long enough for both hints to rise and disappear. Their objects stay as inactive children.
    Frames(12);
    EXPECT_EQ(shown(), "");
    MiniHintWindow::ShowHint2("third");
    EXPECT_EQ(shown(), "third;");
    // Two items and the model make three. A fourth child would mean that "third" got a new object
    // instead of a finished one.
    EXPECT_EQ(window->GetGameObject("Items")->GetChildCount(), 3);  // with the model

    // Hints go through one shared window, so the next hint has to open it again after everything
    // was closed.
    UIManager::CloseAllUI();
    Frames(2);
    MiniHintWindow::ShowHint2("fourth");
    EXPECT_EQ(UIManager::GetUI("MiniHintWindow")->windowStatus, UIWindowBase::WindowStatus::Open);
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(DialogTest, AsksForThePriceAndTellsTheAnswerWithTheKey) {
    std::vector<std::string> answers;
    // Notes key and answer together, so one comparison covers both the passed key and the button's
    // meaning.
    const ConfirmedWindow::BuyCallBack note = [&](const std::string& key, bool isOk) {
        answers.push_back(key + (isOk ? " yes" : " no"));
    };
    // The window is opened anew for each button, which also shows that the second opening answers
    // once and not for the first one too.
    for (const char* button : {"Btn_Confimed_OK", "Btn_Confimed_Cancel"}) {
        const Ref<ConfirmedWindow> window = Status().OpenUI<ConfirmedWindow>();
        window->InitWindow(PriceType::Coin, 100, note, "CardBag");
        EXPECT_EQ(window->GetText("Confirmed_Content")->GetText(), "Buy this for 100 Coins?");
        window->GetButton(button)->Click();
        Frames(4);
        EXPECT_EQ(window->windowStatus, UIWindowBase::WindowStatus::Close);
    }
    EXPECT_THAT(answers, ElementsAre("CardBag yes", "CardBag no"));
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(DialogTest, WaitsOnlyWhileThereIsAConnection) {
    bool isConnected = true;
    WaitingAnimWindowWindow::IsConnect = [&] { return isConnected; };
    WaitingAnimWindowWindow::Open("first");
    // A second request while the window is up changes nothing: the text stays "first".
    WaitingAnimWindowWindow::Open("second");
    Frames(4);
    const Ref<UIWindowBase> window = UIManager::GetUI("WaitingAnimWindowWindow");
    EXPECT_EQ(window->GetText("Text_Content")->GetText(), "first");
    // Nobody calls Close here. The window asks IsConnect while it is open and closes itself once
    // the answer is false.
    isConnected = false;
    Frames(4);
    EXPECT_EQ(window->windowStatus, UIWindowBase::WindowStatus::Close);
    WaitingAnimWindowWindow::Close();  // nothing is open
    // The function refers to the local isConnected, which is gone after this test.
    WaitingAnimWindowWindow::IsConnect = nullptr;
    EXPECT_THAT(errors, IsEmpty());
}

// Closing in the middle of the fade-in must continue from the alpha reached so far, without a jump
// to full brightness and without two animations pulling at the same label.
TEST_F(DialogTest, AWindowClosedWhileItFadesInFadesOutFromThere) {
    WaitingAnimWindowWindow::IsConnect = [] { return true; };
    WaitingAnimWindowWindow::Open("soon answered");
    const Ref<UIWindowBase> window = UIManager::GetUI("WaitingAnimWindowWindow");
    const Ref<Text> label = window->GetText("Text_Content");
    Run(0.1f);
    float alpha = label->GetAlpha();
    EXPECT_THAT(alpha, testing::AllOf(testing::Gt(0), testing::Lt(0.5f)));
    // Taken while the fade-in runs. If that animation were left alive beside the fade-out, the
    // count would be higher after the close.
    const int tweens = AnimSystem::GetCount();
    WaitingAnimWindowWindow::Close();
    Run(0.01f);
    EXPECT_EQ(AnimSystem::GetCount(), tweens) << "the fade-out replaces the fade-in";
    // Twenty steps of 0.01 seconds give the fade-out 0.2 seconds. Each alpha is compared with the
    // one before, so even a brief flash upwards is caught.
    for (int frame = 0; frame < 20; frame++) {
        Run(0.01f);
        ASSERT_LE(label->GetAlpha(), alpha) << "frame " << frame;
        alpha = label->GetAlpha();
    }
    EXPECT_EQ(alpha, 0);
    EXPECT_EQ(window->windowStatus, UIWindowBase::WindowStatus::Close);
    WaitingAnimWindowWindow::IsConnect = nullptr;
}

TEST_F(DialogTest, WalksThroughADialogue) {
    watch.Allow("CommenDialogSystem");
    std::vector<std::string> steps;
    // Records the order of the rows and checks that each text key of a row exists in the language
    // data.
    CommenDialogSystem::OnDialogShow = [&](const Ptr<CommenDialogConfigDataGenerate>& row) {
        steps.push_back(row->m_key);
        for (const std::string& key : row->m_Multi_content)
            EXPECT_TRUE(LanguageManager::ContainsFullKeyName(key)) << key;
    };
    CommenDialogSystem::OnEnd = [&](const std::string& key) { steps.push_back("end of " + key); };
    // An unknown key is ignored: no error and no step.
    CommenDialogSystem::Start("NoSuchRow");
    EXPECT_THAT(errors, IsEmpty());
    // This row exists but is not a starting point, so one error is logged and the row is not
    // shown. That is why steps begins with StartAnim1.
    CommenDialogSystem::Start("StartAnim2");
    // Takes the errors out, so that the check at the end sees only what comes later.
    EXPECT_THAT(std::exchange(errors, {}),
                ElementsAre("CommenDialogSystem.Start 必须从 StartPoint = true 的点开始"));
    CommenDialogSystem::Start("StartAnim1");
    // Start has shown the first row. Three calls show rows two to four, the fourth ends the
    // dialogue, and the fifth finds the index at -1 and logs the error expected below.
    for (int i = 0; i < 5; i++)
        CommenDialogSystem::Next();
    EXPECT_THAT(steps,
                ElementsAre("StartAnim1", "StartAnim2", "StartAnim3", "StartAnim4", "end of StartAnim1"));
    EXPECT_THAT(errors, ElementsAre("CommenDialogSystem currentIndex 不在范围内：-1"));
    CommenDialogSystem::OnDialogShow = nullptr;
    CommenDialogSystem::OnEnd = nullptr;
}
