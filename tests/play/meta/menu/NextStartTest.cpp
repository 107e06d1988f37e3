// Two processes, one after the other, on the same data folder.

#include "app/Client.h"
#include "engine/scene/FrameLoop.h"
#include "engine/ui/controls/Dropdown.h"
#include "tests/OwnProcess.h"
#include "tests/play/meta/account/AccountFixture.h"

// The tests of this class bear the DISABLED_ prefix, so a normal pass over all tests skips them.
// NextStart at the end of the file starts each by its full name in a process of its own.
// NEXT_START_PLAYER has to be set by then, because getenv gives null for a variable that doesn't
// exist.
class StartedClient : public AccountFixture {
protected:
    StartedClient() {
        // This must come before the assignment: remove throws on a folder with content, and an
        // empty one would be deleted, so afterwards it would hit the shared folder.
        std::filesystem::remove(clientOptions.dataFolder);
        clientOptions.dataFolder = std::getenv("NEXT_START_PLAYER");
        // As an option, the language would replace the stored one.
        clientOptions.language.reset();
        // With an English system, Chinese in the second process can only come from the stored
        // choice.
        SetSystemLanguage(AppLanguage::English);
    }
    // Keeps the folder.
    void TearDown() override { Client::End(); }

    // The drag starts 150 to the right of the slider's point and ends on it, which gives a volume
    // near 0.5.
    static void DragToMiddle(const Ref<GameObject>& slider) {
        Drag(ScreenPoint(slider) + Vector2(150, 0), ScreenPoint(slider));
    }
    static void ChooseLanguage(const Ref<OptionWindow>& options, const std::string& name) {
        const Ref<GameObject> list = options->GetGameObject("Dropdown_Language");
        Tap(list);
        SavePicture("languages.png");
        // The row is found by the text it shows, not by its place in the list. A name that no row
        // shows taps nothing and is noticed only by the expectations that follow.
        for (const Ref<Button>& row : list->GetComponentsBelow<Button>(false))
            if (row && Shows(row->GetGameObject(), name)) Tap(row->GetGameObject());
    }
};

TEST_F(StartedClient, DISABLED_ChangesTheOptionsAndQuits) {
    SignIn();
    Ref<OptionWindow> options = OpenOptions();
    DragToMiddle(options->GetGameObject("Slider_Music"));
    // The volume is kept as measured, because the comparison after unmuting is exact while the
    // drag meets 0.5 only roughly.
    const float volume = AudioPlayManager::GetMusicVolume();
    EXPECT_NEAR(volume, 0.5f, 0.05f);

    // A channel that is off remembers its volume, also while the window is closed.
    Tap(options->GetGameObject("Btn_Music"));
    Tap(options->GetGameObject("Btn_close"));
    Run(1);
    options = OpenOptions();
    EXPECT_EQ(AudioPlayManager::GetMusicVolume(), 0);
    Tap(options->GetGameObject("Btn_MusicClose"));
    EXPECT_EQ(AudioPlayManager::GetMusicVolume(), volume);

    // The next process looks for the results of these two taps: a sound volume of 0 and a target
    // of 30 frames.
    Tap(options->GetGameObject("Btn_SFX"));
    Tap(options->GetGameObject("Btn_FPS"));
    ChooseLanguage(options, "简体中文");
    EXPECT_TRUE(ShowsHint("UI/Tips/NeedReboot"));
    // The choice is stored but takes effect with the next start, so the running client is still
    // English.
    EXPECT_EQ(LanguageManager::GetCurrentLanguage(), AppLanguage::English);
    Tap(options->GetGameObject("Button_Quit"));
}

TEST_F(StartedClient, DISABLED_FindsThemKept) {
    SignIn();
    // The exact volume is known only to the first process, hence the tolerance.
    EXPECT_NEAR(AudioPlayManager::GetMusicVolume(), 0.5f, 0.05f);
    EXPECT_EQ(AudioPlayManager::GetSFXVolume(), 0);
    EXPECT_EQ(FrameLoop::GetTargetFrameRate(), 30);
    EXPECT_EQ(LanguageManager::GetCurrentLanguage(), AppLanguage::ChineseSimplified);

    const Ref<OptionWindow> options = OpenOptions();
    SavePicture("options_kept.png");
    EXPECT_NEAR(options->GetSlider("Slider_Music")->GetValue(), 0.5f, 0.05f);
    EXPECT_TRUE(options->GetGameObject("Img_IsLimFPS")->IsActive());
    EXPECT_TRUE(Shows(options->GetGameObject("Dropdown_Language"), "简体中文"));
    Tap(options->GetGameObject("Btn_SFXClose"));
    // Sound was muted at full volume, so 1 shows that the volume behind the mute was stored too,
    // and not just the 0.
    EXPECT_EQ(AudioPlayManager::GetSFXVolume(), 1);
}

TEST(NextStart, KeepsVolumeFrameRateAndLanguage) {
    const std::string player = FreshFolder("next_start");
    setenv("NEXT_START_PLAYER", player.c_str(), 1);
    // The child processes find the folder through the environment, so it is set before they start.
    // The second one reads what the first has left, so it starts only after the first has ended
    // well. ASSERT leaves the test on a failure, and the folder then stays on disk.
    ASSERT_TRUE(WaitForOwnProcess(StartOwnProcess("StartedClient.DISABLED_ChangesTheOptionsAndQuits")));
    ASSERT_TRUE(WaitForOwnProcess(StartOwnProcess("StartedClient.DISABLED_FindsThemKept")));
    std::filesystem::remove_all(player);
}
