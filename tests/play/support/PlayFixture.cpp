/*
 * Brings up a local server and a client connected to it for each test, then steers the client to
 * its main menu through its own windows. The constructor only fills in options, so they can still
 * change until SetUp turns them into a running server and then a client, which needs the server's
 * URL. TearDown ends the two in the opposite order. The sign-in steps build on Reaches, which runs
 * frames until a status is current, and they throw when the client gets stuck.
 */
#include "tests/play/support/PlayFixture.h"

#include <sndfile.h>

#include <cstdio>
#include <memory>

#include "app/Client.h"
#include "base/GameTime.h"
#include "base/WholeFile.h"
#include "engine/audio/AudioDevice.h"
#include "engine/audio/AudioMixer.h"
#include "engine/scene/FrameLoop.h"
#include "game/meta/progress/DailyTaskWindow.h"
#include "game/meta/start/LoginWindow.h"
#include "game/model/player/Player.h"
#include "network/NetworkManager.h"

// What the player hears from now on, on the test clock. The file is complete when the program ends.
static void RecordSound(const char* file) {
    // Static, so the first test that asks opens the file and later calls return at the next line:
    // one recording spans all tests of the process, and the frame handler is added once.
    static std::unique_ptr<SNDFILE, int (*)(SNDFILE*)> recording(nullptr, &sf_close);
    if (recording) return;
    SF_INFO info{.frames = 0,
                 .samplerate = AudioDevice::MemoryRate,
                 .channels = 2,
                 .format = SF_FORMAT_WAV | SF_FORMAT_FLOAT};
    recording.reset(sf_open(file, SFM_WRITE, &info));
    // There is no handle after a failed open, and with null sf_strerror tells the error of the
    // last attempt to open a file.
    if (!recording) throw Error(std::string(file) + " can't be written: " + sf_strerror(nullptr));
    AudioDevice::UseMemory();
    AudioMixer::HasDevice();
    FrameLoop::At(FrameStep::Services) += [] {
        const std::vector<float> samples = AudioDevice::Render(GameTime::GetUnscaledDeltaTime());
        // sf_write_float counts single samples, not stereo pairs, so the vector's size is passed
        // undivided.
        sf_write_float(recording.get(), samples.data(), sf_count_t(samples.size()));
    };
}

PlayFixture::PlayFixture() {
    serverOptions.contentFolder = ContentFolder();
    serverOptions.seed = 1;

    clientOptions.mode = AppMode::Release;
    clientOptions.isAuthoring = true;  // key E signs out
    clientOptions.openLog = true;
    clientOptions.contentFolder = ContentFolder();
    clientOptions.dataFolder = FreshFolder("player");
    const char* language = std::getenv("PLAY_LANGUAGE");
    clientOptions.language = ParseEnum<AppLanguage>(language ? language : "English");
    // "2400x1080" sets both numbers. Text that doesn't begin with a number leaves the options as
    // they were.
    if (const char* size = std::getenv("PLAY_SIZE"))
        std::sscanf(size, "%dx%d", &clientOptions.width, &clientOptions.height);
}

void PlayFixture::SetUp() {
    server = std::make_unique<LocalServer>(serverOptions);
    server->Start();
    clientOptions.serverTable = server->GetUrl("/GameServerAreaData.txt");
    if (const char* file = std::getenv("PLAY_SOUND")) RecordSound(file);
    const std::string preferences = clientOptions.dataFolder + "/Preferences.json";
    // Has to exist before the client starts. A file that a subclass has already put into the
    // folder is kept.
    if (!std::filesystem::exists(preferences)) WriteWholeFile(preferences, R"({"AppMode": "Developing"})");
    Client::Start(clientOptions);
}

void PlayFixture::TearDown() {
    Client::End();
    Logger::SetEnabled(true);  // a release build is silent
    server.reset();
    // After a failure the player's folder stays, so its files can still be looked at.
    if (!HasFailure()) std::filesystem::remove_all(clientOptions.dataFolder);
}

void PlayFixture::AllowReportsOfACut() {
    for (const char* report : {"socket 未连接！", "Receive Error: ", "Send Error: "})
        errors.Allow(report);
}

bool PlayFixture::Reaches(const std::string& status) {
    const bool isThere =
        RunUntil([&] { return ApplicationStatusManager::GetCurrentAppStatusName() == status; });
    // This time for the fade also runs when the status was never reached.
    Run(1.5f);
    return isThere;
}

void PlayFixture::SignIn() {
    SignInToPopUps();
    CloseDailyTasks();
}

void PlayFixture::CloseDailyTasks() {
    if (!UIManager::GetUI<DailyTaskWindow>()) return;
    Tap(WaitFor<DailyTaskWindow>()->GetGameObject("Button_Close"));
    Run(0.4f);
}

// Needs a signed-in client, because Player::user supplies the ID to look for. The reference points
// into the world's accounts, so don't keep it.
Account& PlayFixture::GetAccount(World& world) {
    for (const Ptr<Account>& account : world.accounts.GetAll())
        if (account->user->userID == Player::user->userID) return *account;
    throw Error("the server doesn't know the client's account");
}

void PlayFixture::SignInToPopUps() {
    // The login screen alone is not enough: the tap below needs a connection too.
    if (!Reaches("LoginStatus") || !RunUntil([] { return NetworkManager::IsConnect(); }))
        throw Error("the client does not reach the server");
    Tap(WaitFor<LoginWindow>()->GetItems().at(0)->GetGameObject());
    if (!Reaches("MainStatus")) throw Error("the guest is not let in");
}
