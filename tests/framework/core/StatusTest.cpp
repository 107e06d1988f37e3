/*
 * Checks how the application moves from one status to the next and who closes the windows on the
 * way. Test statuses and windows write what happens to them into s_steps, and the tests compare
 * that list with the expected order. A normal switch waits behind a fade, so frames have to pass
 * before its steps appear, while a forced one without a fade acts within the call. The manager's
 * state outlives a single test, so tests bring it to a known status or take the steps away.
 */
#include "framework/core/ApplicationStatusManager.h"

#include "framework/core/ApplicationManager.h"
#include "tests/framework/ui/UIFixture.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// Shared by the classes and tests below. TakeSteps returns the list and empties it, so each check
// sees what happened since the last one.
static std::vector<std::string> s_steps;

class StatusWindow : public UIWindowBase {
public:
    void OnClose() override { s_steps.push_back("window closed"); }
    void RemoveAllListener() override {
        // The exchange clears the flag, so closing fails once and a later attempt succeeds.
        if (std::exchange(failsToClose, false)) throw Error("broken close");
        UIWindowBase::RemoveAllListener();
    }

    bool failsToClose = false;
};
BOOST_DESCRIBE_STRUCT(StatusWindow, (UIWindowBase), ())

class FirstStatus : public IApplicationStatus {
public:
    void OnCreate() override { s_steps.push_back("first made"); }
    void EnterStatusTestData() override { s_steps.push_back("first test data"); }
    void OnEnterStatus() override {
        s_steps.push_back("first entered");
        OpenUI<StatusWindow>();
    }
    void OnExitStatus() override {
        s_steps.push_back("first left");
        // Thrown on purpose: a status that fails to leave must not stop the next one from being
        // entered.
        throw Error("broken exit");
    }
};
BOOST_DESCRIBE_STRUCT(FirstStatus, (IApplicationStatus), ())

class SecondStatus : public IApplicationStatus {
public:
    void OnEnterStatus() override { s_steps.push_back("second entered"); }
};
BOOST_DESCRIBE_STRUCT(SecondStatus, (IApplicationStatus), ())

class StatusTest : public UIFixture {
protected:
    void SetUp() override {
        UIFixture::SetUp();
        AddTemplate<StatusWindow>(3);
        Types::Register<FirstStatus>();
        Types::Register<SecondStatus>();
    }
    static std::vector<std::string> TakeSteps() { return std::exchange(s_steps, {}); }
};

// Statuses live as long as the process, so this is one story.
TEST_F(StatusTest, SwitchesBehindTheFade) {
    using Manager = ApplicationStatusManager;
    // Kept in a variable because the same callback has to be taken off again at the end.
    const CallBack<IApplicationStatus&> note = [](IApplicationStatus& status) {
        s_steps.push_back("changed to " + ClassName(typeid(status)));
    };
    Manager::OnStatusChangeCallBack += note;

    Manager::EnterStatus("NoSuchStatus");
    EXPECT_EQ(errors.size(), 1u);
    EXPECT_FALSE(Manager::GetCurrentAppStatus());

    Manager::EnterStatus<FirstStatus>();  // the first one needs no fade
    EXPECT_THAT(TakeSteps(), ElementsAre("first made", "first entered", "changed to FirstStatus"));
    EXPECT_EQ(ApplicationManager::currentStatus, "FirstStatus");
    const Ref<FirstStatus> first = Manager::GetStatus<FirstStatus>();
    EXPECT_TRUE(first->IsUIOpen<StatusWindow>());
    // Entering the current status again does nothing.
    Manager::EnterStatus<FirstStatus>();
    EXPECT_THAT(s_steps, IsEmpty());

    Manager::EnterStatus<SecondStatus>();
    Frames(1);
    // After one frame the screen isn't covered yet, so the old status still holds, but input is
    // blocked already.
    EXPECT_EQ(Manager::GetCurrentAppStatusName(), "FirstStatus");
    EXPECT_FALSE(PointerInput::GetEnabled());
    Frames(2);
    EXPECT_TRUE(PointerInput::GetEnabled());
    EXPECT_THAT(TakeSteps(),
                ElementsAre("window closed", "first left", "second entered", "changed to SecondStatus"));
    // The message names the status being entered, not the one whose exit failed.
    EXPECT_THAT(errors.back(), HasSubstr("OnExitStatus Exception SecondStatus broken exit"));
    EXPECT_EQ(first->GetUIListCount(), 0);

    // Forcing enters even the current status again, and false leaves out the fade, so no frame is
    // needed.
    Manager::ForceEnterStatus<SecondStatus>(false);
    EXPECT_THAT(TakeSteps(), ElementsAre("second entered", "changed to SecondStatus"));
    Manager::EnterTestModel<FirstStatus>();
    // The test data come before the entry. No change is announced and the current status stays the
    // same. "first made" is missing since the status exists already.
    EXPECT_THAT(TakeSteps(), ElementsAre("first test data", "first entered"));
    EXPECT_EQ(Manager::GetCurrentAppStatusName(), "SecondStatus");
    Manager::OnStatusChangeCallBack -= note;
}

TEST_F(StatusTest, TheLatestRequestReplacesAPendingOne) {
    using Manager = ApplicationStatusManager;
    errors.clear();
    // Sets a known start, whatever status an earlier test left.
    Manager::ForceEnterStatus<SecondStatus>(false);
    Manager::EnterStatus<FirstStatus>();
    Frames(1);
    TakeSteps();
    Manager::EnterStatus<FirstStatus>();   // is on its way already
    Manager::EnterStatus<SecondStatus>();  // back again before the screen was covered
    EXPECT_THAT(s_steps, IsEmpty());
    EXPECT_FALSE(PointerInput::GetEnabled());
    Frames(4);
    // The first status was never entered. The second is entered anew, although it was current when
    // the request was made.
    EXPECT_THAT(TakeSteps(), ElementsAre("second entered"));
    EXPECT_TRUE(PointerInput::GetEnabled());

    Manager::EnterStatus<FirstStatus>();
    Manager::ForceEnterStatus<SecondStatus>(false);
    Frames(4);
    // Forcing also drops the pending request. Otherwise the first status would be entered when the
    // fade is done.
    EXPECT_THAT(TakeSteps(), ElementsAre("second entered"));
    EXPECT_TRUE(PointerInput::GetEnabled());
}

TEST_F(StatusTest, OwnsTheWindowsItOpened) {
    FirstStatus status;
    const Ref<UIWindowBase> lower = status.OpenUI("StatusWindow");
    const Ref<UIWindowBase> upper = status.OpenUI("StatusWindow");
    const Ref<UIWindowBase> foreign = UIManager::OpenUIWindow("StatusWindow");
    lower->m_UIType = UIType::PopUp;
    EXPECT_THAT(status.GetUIList(true), ElementsAre(upper, lower));
    // Being a PopUp doesn't make the lower window the top one here.
    EXPECT_EQ(status.GetStatusTopUIWindow(), upper);

    // The search by type finds the foreign window, which this status must not close, so it reports
    // an error and leaves its own two alone.
    status.CloseUI<StatusWindow>();  // the latest open one isn't its own
    EXPECT_TRUE(UIManager::GetIsExits(foreign));
    EXPECT_EQ(errors.size(), 1u);
    EXPECT_FALSE(status.OpenUI("NoSuchWindow"));
    EXPECT_EQ(status.GetUIListCount(), 2);

    // The status still lists this window, and closing the rest must cope with one that is gone.
    UIManager::CloseUIWindow(upper);  // behind its back
    status.CloseAllUI();
    EXPECT_FALSE(UIManager::GetIsExits(lower));
    EXPECT_TRUE(UIManager::GetIsExits(foreign));
}

TEST_F(StatusTest, OneWindowThatFailsToCloseKeepsNoOtherOpen) {
    SecondStatus status;
    // The window opened first is the one that fails. Its error is logged and the other is closed
    // all the same.
    status.OpenUI<StatusWindow>()->failsToClose = true;
    const Ref<StatusWindow> sound = status.OpenUI<StatusWindow>();
    status.CloseAllUI();
    EXPECT_FALSE(UIManager::GetIsExits(sound));
    EXPECT_THAT(errors, ElementsAre(HasSubstr("broken close")));
    // Closing has written steps which would otherwise show up in the next test.
    TakeSteps();
}
