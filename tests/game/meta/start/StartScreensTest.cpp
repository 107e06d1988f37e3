/*
 * Checks what the player sees before the login: the progress window of the update, the dialog for
 * a new package, and the timing of the logo screens. The first two tests open the window directly
 * and feed it states, while the last enters the logo status and lets Run move the clock. The flow
 * manager and the SDK manager are shared by the whole process, so a test that changes them has to
 * put them into a known state itself.
 */
#include "base/MainThread.h"
#include "framework/resources/HotupdateFlowItem.h"
#include "framework/util/json/JsonWriter.h"
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/meta/start/HotUpdateStatus.h"
#include "game/meta/start/HotUpdateWindow.h"
#include "game/meta/start/LogoStatus.h"
#include "platform/sdk/SDKInterfaceDefine.h"
#include "tests/game/flow/FlowFixture.h"

class StartScreensTest : public FlowFixture {};

TEST_F(StartScreensTest, ShowsHowFarTheUpdateIs) {
    const Ref<HotUpdateWindow> window = UIManager::OpenUIWindow<HotUpdateWindow>();
    // Compares the percentage, the message and the retry button together. The expected message is
    // looked up by its key, so a changed wording in the language table doesn't break the test.
    const auto shows = [&](const char* percentage, const char* key, bool canRetry) {
        EXPECT_EQ(window->GetText("Text_Progress")->GetText(), percentage) << key;
        EXPECT_EQ(window->GetText("Text_Content")->GetText(),
                  LanguageManager::GetContentByKey(std::string("UI/HotUpdateWindow/") + key));
        EXPECT_EQ(window->GetGameObject("Button_Retry")->IsActive(), canRetry) << key;
    };
    // An empty error text means that the search is still going on, so there is nothing to retry.
    // Any error text brings up the button, while the progress stays at 60.0%.
    window->UpdateRequestServerListStatus(nullptr, "");
    shows("60.0%", "SearchIP", false);
    window->UpdateRequestServerListStatus(nullptr, "no region");
    shows("60.0%", "SearchIP", true);
    EXPECT_EQ(window->GetText("txt_Retry")->GetText(),
              LanguageManager::GetContentByKey("UI/HotUpdateWindow/ReTry"));
    const std::string connecting = window->GetText("Text_Connecting")->GetText();
    EXPECT_EQ(connecting, LanguageManager::GetContentByKey("UI/HotUpdateWindow/NoConnection"));
    const HotupdateFlowItem update;
    // With a flow item and no error the window has a connection to tell of. An error with the same
    // item brings back the text for no connection.
    window->UpdateRequestServerListStatus(&update, "");
    EXPECT_NE(window->GetText("Text_Connecting")->GetText(), connecting);
    window->UpdateRequestServerListStatus(&update, "no channel");
    EXPECT_EQ(window->GetText("Text_Connecting")->GetText(), connecting);
    // The two numbers are the loaded and the total count: 7 of 10 gives 70.0%.
    window->UpdatePreloadState(7, 10);
    shows("70.0%", "Preload", false);
    using enum HotUpdateStatusEnum;
    window->UpdateUIState(HotUpdateStatusInfo::GetUpdateInfo(Updating, 0.25f));
    shows("25.0%", "Updating", false);
    window->UpdateUIState(HotUpdateStatusInfo::GetUpdateInfo(Md5FileDownLoadFail, 0.1f));
    shows("10.0%", "Md5FileDownLoadFail", true);
    // The same button serves both cases, so its label has to change from the retry text to the
    // update text.
    window->UpdateUIState(HotUpdateStatusInfo::GetUpdateInfo(NeedUpdateApplication, 0));
    EXPECT_EQ(window->GetText("txt_Retry")->GetText(),
              LanguageManager::GetContentByKey("UI/HotUpdateWindow/Update"));
}

TEST_F(StartScreensTest, ThePackageDialogTellsASizeOnlyWhenTheHostHasOne) {
    using Define = SDKInterfaceDefine;
    SDKManagerNew::Dispose();  // its reply object may have gone with the scene of an earlier test
    SDKManagerNew::Init();
    // Plays the host's answer as JSON. The reply is only handled when the calls queued for the
    // main thread run, so without RunMainThreadCalls the dialog would still show its old text. The
    // size is in bytes: 52428800 / 1024 / 1024 = 50, shown as "50M".
    const auto replyWithSize = [&] {
        JsonValue reply;
        reply.Set(Define::ModuleName, Define::ModuleName_Other);
        reply.Set(Define::FunctionName, Define::Other_FunctionName_GetAPKSize);
        reply.Set("Size", "52428800");
        SDKManagerNew::OnHostReply(JsonWriter::Write(reply));
        RunMainThreadCalls();
    };
    const auto shown = [] {
        return UIManager::GetUI<NetErrorCodeWindow>()->GetText("Text_content")->GetText();
    };
    const Ref<HotUpdateWindow> window = UIManager::OpenUIWindow<HotUpdateWindow>();
    SimpleFlowManager& flow = GamePrepareFlowController::GetFlowManager();
    // The update item is made the current one by hand, just for the press of the button, and taken
    // out again so that the shared flow isn't left with an item that never ran.
    flow.CurrentRunFlowItem = flow.GetFlowItem<HotupdateFlowItem>();
    window->UpdateUIState(HotUpdateStatusInfo::GetUpdateInfo(HotUpdateStatusEnum::NeedUpdateApplication, 0));
    window->OnButton_Retry();
    flow.CurrentRunFlowItem = nullptr;
    RunMainThreadCalls();  // the desktop answers without a size
    EXPECT_THAT(shown(), testing::EndsWith(LanguageManager::GetContentByKey("UI/HotUpdateWindow/Unknown")));
    replyWithSize();
    EXPECT_THAT(shown(), testing::EndsWith("50M"));

    UIManager::CloseUIWindow(UIManager::GetUI<NetErrorCodeWindow>(), false);
    // A size may arrive after its dialog was closed and another one opened in the same window
    // class. The late reply must leave the new dialog's message alone.
    NetErrorCodeWindow::OpenWindow("Title", std::string("Another message"), std::vector<std::string>{"Ok"});
    replyWithSize();
    EXPECT_EQ(shown(), "Another message");
}

TEST_F(StartScreensTest, KeepsTheTimesOfTheLogos) {
    for (const char* noFileServer : {"http://127.0.0.1", "DownloadRegionServerList"})
        watch.Allow(noFileServer);
    ApplicationStatusManager::EnterStatus<LogoStatus>(false);
    // The times add up from entering the status: nothing at 3.9 seconds, the logo at 4.2, gone at
    // 6.4, the health notice at 7.4, still the logo status at 9.3 and the update status at 10.4. A
    // changed step shifts all the checks after it.
    Run(3.9f);
    EXPECT_FALSE(IsOpen("LogoVarnetWindow"));
    Run(0.3f);
    EXPECT_TRUE(IsOpen("LogoVarnetWindow"));
    Run(2.2f);  // 6.4 seconds: the sign has gone
    EXPECT_FALSE(IsOpen("LogoVarnetWindow"));
    Run(1);
    EXPECT_TRUE(IsOpen("HealthyWindow"));
    Run(1.9f);  // the update begins at 9.5 seconds, behind a fade of half a second
    EXPECT_EQ(Current(), "LogoStatus");
    Run(1.1f);
    EXPECT_EQ(Current(), "HotUpdateStatus");
    EXPECT_TRUE(IsOpen("HotUpdateWindow"));
}
