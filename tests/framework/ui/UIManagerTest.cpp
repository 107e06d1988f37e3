/*
 * Follows windows through opening, hiding, closing and destruction, and checks the order in which
 * hooks, system events and callbacks come. All of them write into one shared list, s_steps: hooks
 * in square brackets, events by their bare names, callbacks with the window's status at that
 * moment. Two static switches on the test window set the length of its animations and make its
 * hooks and animations throw. They outlive a test, so SetUp puts them back before any window is
 * made.
 */
#include "framework/ui/UIManager.h"

#include "framework/ui/UIStackManager.h"
#include "framework/ui/UISystemEvent.h"
#include "tests/framework/ui/UIFixture.h"

using testing::ElementsAre;
using testing::ElementsAreArray;
using testing::HasSubstr;
using testing::IsEmpty;
using Status = UIWindowBase::WindowStatus;

// Shared by all tests here. Windows destroyed in TearDown still write into it, which is why SetUp
// clears it last.
static std::vector<std::string> s_steps;

// Writes down what happens to it.
class OrderWindow : public UIWindowBase {
public:
    // With 0 the animation ends within the call that starts it, so a test can look at the result
    // without running frames. With 1 it takes four of the fixture's frames of 0.25 seconds.
    inline static float s_animTime = 0;  // 0 takes the animations of the base
    inline static bool s_isBroken = false;

    void OnInit() override { Note("[OnInit]"); }
    void OnOpen() override { Note("[OnOpen]"); }
    void OnClose() override { Note("[OnClose]"); }
    void OnHide() override { Note("[OnHide]"); }
    void OnShow() override { Note("[OnShow]"); }
    void OnRefresh() override { Note("[OnRefresh]"); }
    void OnUIDestroy() override { Note("[OnUIDestroy]"); }
    void OnCompleteEnterAnim() override { Note("[OnCompleteEnterAnim]"); }
    void OnCompleteExitAnim() override { Note("[OnCompleteExitAnim]"); }
    // Writes its step directly instead of through Note, so it never throws, even for a broken
    // window. The call to the base is what really ends the listeners.
    void RemoveAllListener() override {
        s_steps.push_back("[RemoveAllListener]");
        UIWindowBase::RemoveAllListener();
    }
    Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override {
        if (s_animTime > 0) {
            const Ptr<AnimData> tween =
                AnimSystem::Scale(GetGameObject(), {}, {1, 1, 1}, {.time = s_animTime});
            // The routine rests here until the tween has ended. The window may have been closed,
            // opened again or destroyed in the meantime.
            co_await AnimSystem::WaitEnd(tween);
        }
        // Throws before animComplete is called, so the manager has to finish the opening or
        // closing without it.
        if (s_isBroken) throw Error("broken animation");
        animComplete(this, callBack, objs);
    }
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override {
        // Both ways share one body. What follows is decided by the animComplete that is handed in,
        // not by the animation.
        return EnterAnim(animComplete, callBack, objs);
    }

private:
    static void Note(const char* step) {
        // The step is written before the throw, so a broken hook still shows that it was called.
        s_steps.push_back(step);
        if (s_isBroken) throw Error("broken hook");
    }
};
BOOST_DESCRIBE_STRUCT(OrderWindow, (UIWindowBase), ())

class UnknownWindow : public UIWindowBase {};

class UIManagerTest : public UIFixture {
protected:
    void SetUp() override {
        UIFixture::SetUp();
        OrderWindow::s_animTime = 0;
        OrderWindow::s_isBroken = false;
        // Three copies, as OpensTheSameNameTwice has three windows at the same time.
        AddTemplate<OrderWindow>(3);
        // Every event gets its own note, kept in the map because the removal in TearDown needs the
        // same function again. The lambda copies the event, as the loop variable is gone by the
        // time it is called.
        for (const auto& event : EnumOf<UIEvent>().GetMembers())
            UISystemEvent::RegisterAllUIEvent(
                static_cast<UIEvent>(event.number),
                notes[event.number] = [=] { s_steps.push_back(event.name); });
        s_steps.clear();
    }
    void TearDown() override {
        // The events are shared by all windows, so the notes must go before this fixture does. The
        // base then destroys the windows that are left.
        for (const auto& [event, note] : notes)
            UISystemEvent::RemoveAllUIEvent(static_cast<UIEvent>(event), note);
        UIFixture::TearDown();
    }
    static Ref<UIWindowBase> Open(const UICallBack& callback = nullptr) {
        return UIManager::OpenUIWindow("OrderWindow", callback);
    }
    // Hands over the steps and leaves the list empty, so each check sees just what happened since
    // the last one.
    static std::vector<std::string> TakeSteps() { return std::exchange(s_steps, {}); }

    std::map<int64_t, UICallBack> notes;
    // Writing the status shows whether it was changed before the callback came.
    const UICallBack callback = [](const Ref<UIWindowBase>& ui) {
        s_steps.push_back("callback " + EnumName(ui->windowStatus));
    };
};

TEST_F(UIManagerTest, TellsEachStepInOrder) {
    const std::vector<std::string> opening = {"OnOpen",
                                              "[OnOpen]",
                                              "OnOpened",
                                              "OnStartEnterAnim",
                                              "OnCompleteEnterAnim",
                                              "[OnCompleteEnterAnim]",
                                              "callback Open"};
    std::vector<std::string> first = opening;
    // OnInit belongs to the first opening. A window that was closed and is opened again goes
    // through the other steps alone.
    first.insert(first.begin(), {"OnInit", "[OnInit]"});
    const Ref<UIWindowBase> ui = Open(callback);
    EXPECT_THAT(TakeSteps(), ElementsAreArray(first));
    EXPECT_EQ(ui->windowStatus, Status::Open);

    UIManager::HideUI(ui);
    EXPECT_FALSE(ui->GetGameObject()->IsActive());
    EXPECT_EQ(ui->windowStatus, Status::Hide);
    UIManager::ShowUI("OrderWindow");
    ui->Refresh();
    EXPECT_THAT(TakeSteps(),
                ElementsAre("OnHide", "[OnHide]", "OnShow", "[OnShow]", "OnRefresh", "[OnRefresh]"));

    UIManager::CloseUIWindow(ui, true, callback);
    // The listeners go first, so the window hears nothing during its exit animation. The callback
    // already sees Close, although OnClose comes after it.
    EXPECT_THAT(TakeSteps(),
                ElementsAre("[RemoveAllListener]", "OnStartExitAnim", "OnCompleteExitAnim",
                            "[OnCompleteExitAnim]", "callback Close", "OnClose", "[OnClose]", "OnClosed"));
    EXPECT_FALSE(ui->GetGameObject()->IsActive());
    // A closed window is kept, not destroyed, and the next opening takes the same object.
    EXPECT_EQ(Open(callback), ui);
    EXPECT_THAT(TakeSteps(), ElementsAreArray(opening));

    UIManager::CloseUIWindow("OrderWindow", false);
    // Without the animation its two events, its hook and the callback's place between them fall
    // away.
    EXPECT_THAT(TakeSteps(), ElementsAre("[RemoveAllListener]", "OnClose", "[OnClose]", "OnClosed"));
    UIManager::DestroyUI(ui);
    EXPECT_THAT(TakeSteps(), ElementsAre("OnDestroy", "[RemoveAllListener]", "[OnUIDestroy]"));
    EXPECT_FALSE(UIManager::GetHideUI("OrderWindow"));
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(UIManagerTest, OpensTheSameNameTwice) {
    const Ref<UIWindowBase> first = Open();
    const Ref<UIWindowBase> second = Open();
    // A name stands for the window opened last. Once that one is closed, the name means the
    // earlier one again.
    EXPECT_EQ(UIManager::GetUI<OrderWindow>(), second);
    EXPECT_EQ(second->GetUIEventKey(), "OrderWindow@1");
    EXPECT_EQ(UIManager::GetUIWindowByEventKey("OrderWindow@0"), first);
    UIManager::CloseUIWindow<OrderWindow>();
    EXPECT_EQ(UIManager::GetUI("OrderWindow"), first);
    // The window is closed already, and closing it through its reference throws, while a name that
    // is not open just logs an error.
    EXPECT_THROW(UIManager::CloseUIWindow(second), Error);

    // Kept windows have numbers of their own too.
    const Ref<UIWindowBase> third = UIManager::CreateUIWindow("OrderWindow");
    // Number 0 is open and number 1 is closed but kept, so the new window gets 2.
    EXPECT_EQ(third->GetUIEventKey(), "OrderWindow@2");
    EXPECT_THROW(UIManager::GetUIWindowByEventKey("OrderWindow@7"), Error);
}

// Otherwise a tap on one of them would reach both.
TEST_F(UIManagerTest, AWindowThatIsClosingKeepsItsNumber) {
    OrderWindow::s_animTime = 1;
    const Ref<UIWindowBase> closing = Open();
    // No frame runs after this, so the window is still in its exit animation when the next one
    // opens.
    UIManager::CloseUIWindow(closing);
    EXPECT_NE(Open()->GetUIEventKey(), closing->GetUIEventKey());
}

TEST_F(UIManagerTest, AnimationsOfEarlierOpeningsChangeNothing) {
    OrderWindow::s_animTime = 1;
    const Ref<UIWindowBase> ui = Open(callback);
    EXPECT_EQ(ui->windowStatus, Status::OpenAnim);
    UIManager::CloseUIWindow(ui, false);
    // Eight frames are 2 seconds, well past the end of the 1 second animation. The closed window
    // must not turn to Open when it ends.
    Frames(8);
    EXPECT_EQ(ui->windowStatus, Status::Close);
    EXPECT_FALSE(UIManager::GetIsExits(ui));

    // Opened again while the first opening's animation still runs.
    Open(callback);
    // The first animation has run 0.5 seconds when the second one starts. Three frames later they
    // stand at 1.25 and 0.75: the first is over but must not complete the second opening. Three
    // more bring the second to 1.5, and the steps come once.
    Frames(2);
    UIManager::CloseUIWindow(ui, false);
    Open(callback);
    TakeSteps();
    Frames(3);
    EXPECT_EQ(ui->windowStatus, Status::OpenAnim);
    Frames(3);
    EXPECT_THAT(TakeSteps(), ElementsAre("OnCompleteEnterAnim", "[OnCompleteEnterAnim]", "callback Open"));

    UIManager::CloseUIWindow(ui, true, callback);
    EXPECT_EQ(ui->windowStatus, Status::CloseAnim);
    EXPECT_THROW(UIManager::CloseUIWindow(ui), Error);
    // Destroyed in the middle of its exit animation. The end of that animation must not put the
    // window among the kept ones.
    UIManager::DestroyUI(ui);
    Frames(8);
    EXPECT_FALSE(UIManager::GetHideUI("OrderWindow"));
}

TEST_F(UIManagerTest, AWindowHiddenWhileItEntersStillEnters) {
    OrderWindow::s_animTime = 1;
    for (const bool isShownAgain : {true, false}) {
        const Ref<UIWindowBase> ui = Open(callback);
        UIManager::HideUI(ui);
        if (isShownAgain) UIManager::ShowUI(ui);
        // Six frames are 1.5 seconds, enough for the animation to end. The callback comes in both
        // rounds, but a window that is still hidden keeps the status Hide.
        Frames(6);
        EXPECT_EQ(s_steps.back(), isShownAgain ? "callback Open" : "callback Hide");
        UIManager::CloseUIWindow(ui, false);
    }
}

TEST_F(UIManagerTest, BrokenWindowsStillOpenAndClose) {
    OrderWindow::s_isBroken = true;
    const Ref<UIWindowBase> ui = Open(callback);
    ASSERT_TRUE(ui);
    EXPECT_EQ(ui->windowStatus, Status::Open);
    EXPECT_EQ(s_steps.back(), "callback Open");
    // Each throw is logged with the step it came from and the opening goes on, so one opening
    // gives four errors and still ends in Open.
    EXPECT_THAT(errors, ElementsAre("OrderWindowOnInit Exception: broken hook",
                                    "OrderWindow OnOpen Exception: broken hook",
                                    "OrderWindow EnterAnim Exception: broken animation",
                                    "OrderWindow OnCompleteEnterAnim Exception: broken hook"));
    UIManager::HideUI(ui);
    UIManager::ShowUI(ui);
    EXPECT_TRUE(ui->GetGameObject()->IsActive());
    // Here the exit animation, the hooks and the callback all throw. The window still ends closed
    // and kept for the next opening.
    UIManager::CloseUIWindow(ui, true, [](const Ref<UIWindowBase>&) { throw Error("broken"); });
    EXPECT_EQ(ui->windowStatus, Status::Close);
    EXPECT_EQ(UIManager::GetHideUI("OrderWindow"), ui);
}

TEST_F(UIManagerTest, UnknownWindowsChangeNothing) {
    EXPECT_FALSE(UIManager::OpenUIWindow("NoSuchWindow"));
    EXPECT_FALSE(UIManager::OpenUIWindow<UnknownWindow>());
    // Each failed call logs one error and returns nothing: two for the openings, two more for the
    // closings. No event is sent for them.
    EXPECT_EQ(errors.size(), 2u);
    UIManager::CloseUIWindow("NoSuchWindow");
    UIManager::CloseUIWindow<UnknownWindow>();
    EXPECT_EQ(errors.size(), 4u);
    EXPECT_THAT(s_steps, IsEmpty());
    UIManager::CloseUIWindow("OrderWindow");
    EXPECT_THAT(errors.back(), HasSubstr("CloseUIWindow Error UI ->OrderWindow<-  not Exist!"));
}

TEST_F(UIManagerTest, KeepsTheOrderOfLayersAndStacks) {
    const Ref<UIWindowBase> first = UIManager::CreateUIWindow("OrderWindow");
    const Ref<UIWindowBase> second = UIManager::CreateUIWindow("OrderWindow");
    // The type is set before the opening, as it decides the layer and the stack the window goes
    // to.
    first->m_UIType = second->m_UIType = UIType::Normal;
    Open();
    Open();
    const UILayerManager::UICameraData& data = UIManager::GetUILayerManager()->UICameraList[0];
    EXPECT_EQ(first->GetGameObject()->GetParent(), data.m_NormalLayerParent.Get());
    EXPECT_EQ(first->GetGameObject()->GetSiblingIndex(), 1);  // the last one kept is opened first
    EXPECT_EQ(first->GetRectTransform()->GetSize(), data.m_root->GetRect()->GetSize());
    EXPECT_EQ(UIManager::GetNormalUICount(), 2);

    UIManager::ChangeUICamera(second, "TopCamera");
    // The window hangs in a layer below its camera's root, so the root is two levels up.
    EXPECT_EQ(second->GetGameObject()->GetParent()->GetParent()->GetName(), "Top");
    UIManager::ResetUICamera(second);
    // Coming back puts the window behind its neighbour as the last child. It was at 0 before, as
    // the one opened first.
    EXPECT_EQ(second->GetGameObject()->GetSiblingIndex(), 1);

    // The stack follows the order of opening, not the order of the children. The move to the other
    // camera changed nothing in it, so first, opened last, is the one that closes.
    UIManager::CloseLastUI(UIType::Normal);
    EXPECT_FALSE(UIManager::GetIsExits(first));
    UIManager::DestroyUI(second);
    EXPECT_FALSE(UIManager::GetUIStackManager()->GetLastUI(UIType::Normal));
    // An empty stack is no error for Normal, while the type GameUI throws below.
    UIManager::CloseLastUI(UIType::Normal);
    EXPECT_THROW(UIManager::CloseLastUI(UIType::GameUI), Error);
    EXPECT_THROW(UIManager::ChangeUICamera(first, "NoCamera"), Error);
}
