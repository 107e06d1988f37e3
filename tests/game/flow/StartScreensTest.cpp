/*
 * Checks the two screens before the menu: the update window, by handing it states directly, and
 * the logo screen, by letting time pass and looking which window is open. The update test needs no
 * status, while the logo test enters LogoStatus and follows it into HotUpdateStatus.
 */
#include "game/flow/HotUpdateStatus.h"
#include "game/flow/LogoStatus.h"
#include "game/meta/start/HotUpdateWindow.h"
#include "tests/game/flow/FlowFixture.h"

class StartScreensTest : public FlowFixture {};

TEST_F(StartScreensTest, ShowsHowFarTheUpdateIs) {
    const Ref<HotUpdateWindow> window = UIManager::OpenUIWindow<HotUpdateWindow>();
    // Compares the three things that a state sets together: percentage, text and whether the
    // player can retry.
    const auto shows = [&](const char* percentage, const char* key, bool canRetry) {
        EXPECT_EQ(window->GetText("Text_Progress")->GetText(), percentage) << key;
        EXPECT_EQ(window->GetText("Text_Content")->GetText(),
                  LanguageManager::GetContentByKey(std::string("UI/HotUpdateWindow/") + key));
        EXPECT_EQ(window->GetGameObject("Button_Retry")->IsActive(), canRetry) << key;
    };
    // An empty error means that the search is still going on. With an error the percentage and
    // text stay, and the retry button appears.
    window->UpdateRequestServerListStatus(nullptr, "");
    shows("60.0%", "SearchIP", false);
    window->UpdateRequestServerListStatus(nullptr, "no region");
    shows("60.0%", "SearchIP", true);
    EXPECT_EQ(window->GetText("txt_Retry")->GetText(),
              LanguageManager::GetContentByKey("UI/HotUpdateWindow/ReTry"));
    // Seven of ten is shown as 70.0%, and the retry button from the failure is hidden again.
    window->UpdatePreloadState(7, 10);
    shows("70.0%", "Preload", false);
    using enum HotUpdateStatusEnum;
    window->UpdateUIState(HotUpdateStatusInfo::GetUpdateInfo(Updating, 0.25f));
    shows("25.0%", "Updating", false);
    window->UpdateUIState(HotUpdateStatusInfo::GetUpdateInfo(Md5FileDownLoadFail, 0.1f));
    shows("10.0%", "Md5FileDownLoadFail", true);
    // The same button now carries the label Update instead of ReTry.
    window->UpdateUIState(HotUpdateStatusInfo::GetUpdateInfo(NeedUpdateApplication, 0));
    EXPECT_EQ(window->GetText("txt_Retry")->GetText(),
              LanguageManager::GetContentByKey("UI/HotUpdateWindow/Update"));
}

TEST_F(StartScreensTest, KeepsTheTimesOfTheLogos) {
    // Nothing answers the requests for the server list, and their errors are expected.
    for (const char* noFileServer : {"http://127.0.0.1", "DownloadRegionServerList"})
        watch.Allow(noFileServer);
    ApplicationStatusManager::EnterStatus<LogoStatus>(false);
    // The runs add up: 3.9 seconds here, then 4.2, so the sign must appear between the two.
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
    // 10.4 seconds in all, past the 9.5 and the half second of fading. At 9.3 the status had not
    // changed yet.
    Run(1.1f);
    EXPECT_EQ(Current(), "HotUpdateStatus");
    EXPECT_TRUE(IsOpen("HotUpdateWindow"));
}
