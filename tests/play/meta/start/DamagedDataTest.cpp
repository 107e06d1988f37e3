/*
 * Starts the client on a data folder in a bad state and checks that it can still be played.
 * DamagedData puts broken files there, and FullDevice blocks the places where the client wants to
 * write. Both need the folder prepared before the client starts, one by holding back SetUp and the
 * other by working in its constructor.
 */
#include "base/WholeFile.h"
#include "engine/scene/FrameLoop.h"
#include "framework/data/config/SingleField.h"
#include "framework/data/records/JsonTool.h"
#include "game/meta/start/LoginWindow.h"
#include "network/NetworkManager.h"
#include "tests/play/meta/account/AccountFixture.h"

// A start with what an earlier one left behind in a bad state.
class DamagedData : public PlayFixture {
protected:
    // Left empty so that the test can write its files first and then call PlayFixture::SetUp
    // itself.
    void SetUp() override {}
};

TEST_F(DamagedData, TheGameStartsAndClearsUp) {
    errors.Allow("The stored value of TargetFPS is damaged");
    const OrderedMap<std::string, SingleField> settings{{"TargetFPS", SingleField(std::string("5x"))}};
    WriteWholeFile(clientOptions.dataFolder + "/Record/GameSettingData.json",
                   JsonTool::Dictionary2Json(settings));
    const std::string abandoned = clientOptions.dataFolder + "/Resources/map.99999999-1.tmp";
    WriteWholeFile(abandoned, "half of it");
    const std::string device = clientOptions.dataFolder + "/device";
    const std::string zeros(32, '\0');  // left behind by a power failure; such guests would share an account
    WriteWholeFile(device, zeros);

    PlayFixture::SetUp();
    EXPECT_FALSE(ReadWholeFile(abandoned));
    SignIn();
    // Allow merely tolerates the report; the count proves that it was made.
    EXPECT_GT(errors.Count("TargetFPS"), 0);
    EXPECT_NE(ReadWholeFile(device), zeros);
}

// Nothing new can be stored, as on a full device: the identifier and the records have no room.
class FullDevice : public AccountFixture {
protected:
    FullDevice() {
        // A folder can't be written as a file, and a file can't hold other files, so both writes
        // fail without filling a disk.
        std::filesystem::create_directories(clientOptions.dataFolder + "/device");
        WriteWholeFile(clientOptions.dataFolder + "/Record", "a file where the folder should be");
        errors.Allow("Can't ");
    }
};

TEST_F(FullDevice, LetsInAnAccountButNoGuestWhoWouldBeLost) {
    ASSERT_TRUE(Reaches("LoginStatus"));
    ASSERT_TRUE(RunUntil(&NetworkManager::IsConnect));
    const Ref<LoginWindow> login = WaitFor<LoginWindow>();
    Tap(login->GetItems().at(0)->GetGameObject());
    // A guest without a stored identifier could not come back to the account, so the login is
    // refused. A name and password can be typed again.
    EXPECT_TRUE(ShowsHint("UI/Public/LoginFail"));
    SavePicture("full_device.png");
    Run(3);

    Tap(login->GetItems().at(1)->GetGameObject());
    TypeInto(login->GetInputField("InputField_Account"), "wanderer");
    TypeInto(login->GetInputField("InputField_Pw"), "lantern");
    Tap(login->GetGameObject("Button_Confirm"));
    ASSERT_TRUE(Reaches("MainStatus"));
    CloseDailyTasks();

    const int rate = FrameLoop::GetTargetFrameRate();
    Tap(OpenOptions()->GetGameObject("Btn_FPS"));
    // The choice must take effect even though it can't be saved.
    EXPECT_NE(FrameLoop::GetTargetFrameRate(), rate);
}
