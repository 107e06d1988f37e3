/*
 * Brings up the client's services without a server, so that tests can hand in records themselves
 * and watch which status and windows follow. Receive dispatches a record directly, Current and
 * IsOpen tell where the client stands, and log keeps each message for CountReports and for tests
 * that read it. SetUp ends with a user but no run; a test that needs a run supplies it afterwards.
 */
#pragma once

#include "app/RegisterAllTypes.h"
#include "framework/core/ApplicationStatusManager.h"
#include "framework/data/config/TextResources.h"
#include "framework/ui/audio/AudioPlayManager.h"
#include "framework/util/ApplicationCallbacks.h"
#include "framework/util/files/Preferences.h"
#include "framework/util/http/HttpClient.h"
#include "game/flow/GamePrepareFlowController.h"
#include "game/model/player/Player.h"
#include "game/model/run/GameTempData.h"
#include "network/NetworkManager.h"
#include "platform/sdk/DesktopHost.h"
#include "platform/sdk/SDKManager.h"
#include "platform/sdk/SDKManagerNew.h"
#include "tests/ErrorWatch.h"
#include "tests/framework/ui/UIFixture.h"

// The client's statuses without a server. Statuses live as long as the process, so a test uses each once.
class FlowFixture : public UIFixture {
protected:
    void SetUp() override {
        UIFixture::SetUp();
        RegisterAllTypes();
        Folders::SetPersistentDataPath(FreshFolder("player"));
        Logger::AddListener(everything);
        // Requests move on only when frames run, so a test decides when their results arrive.
        FrameLoop::At(FrameStep::Requests) = &HttpClient::Update;
        watch.Allow("socket 未连接！");  // there is no server
        AudioPlayManager::Init();
        watch.Allow("创建池不存在GameObject");  // AddTemplate hands the pool objects that it did not make
        // The factory is set before Init, so that the SDK runs on the desktop host, here with a
        // callback that does nothing.
        SDKManagerNew::SetHostFactory([] { return std::make_unique<DesktopHost>([] {}); });
        SDKManager::Init();
        ApplicationCallbacks::SetAppMode(AppMode::Release);
        GamePrepareFlowController::Init({});
        Player::user = MakePtr<User>();
        Player::SetUserData(MakePtr<UserData>());
        Player::SetGameData(nullptr);
    }
    void TearDown() override {
        // Network and requests stop first, while the listener and the UI still exist.
        NetworkManager::Dispose();
        HttpClient::Shutdown();
        // The listener refers to this fixture, so it must be gone before the fixture is destroyed.
        Logger::RemoveListener(everything);
        UIFixture::TearDown();
    }

    template <class T>
    static void Receive(const Ptr<T>& record) {
        record->DispatchMessage();
    }
    static std::string Current() { return ApplicationStatusManager::GetCurrentAppStatusName(); }
    static bool IsOpen(const std::string& window) { return bool(UIManager::GetUI(window)); }

    // How often an event was reported to analytics.
    int CountReports(const std::string& event) const {
        int count = 0;
        // The blank after the name keeps longer names out: "login" does not count "login2". Moving
        // on by one character makes the next search start behind the match just found.
        for (size_t at = 0; (at = log.find("数据上报:" + event + " ", at)) != std::string::npos; ++at)
            ++count;
        return count;
    }

    std::string log;
    ErrorWatch watch;

private:
    Logger::Listener everything = [this](const std::string& text, const std::string&, LogKind) {
        log += text + "\n";
    };
};
