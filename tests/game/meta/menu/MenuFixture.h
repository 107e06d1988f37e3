#pragma once

#include "app/RegisterAllTypes.h"
#include "framework/core/ApplicationStatusManager.h"
#include "framework/ui/audio/AudioPlayManager.h"
#include "framework/ui/camera/CameraFade.h"
#include "game/meta/menu/MainMenuWindow.h"
#include "game/model/ModelHooks.h"
#include "game/model/player/Player.h"
#include "game/run/bar/GamePlayerStateWindow.h"
#include "platform/sdk/DesktopHost.h"
#include "platform/sdk/SDKManager.h"
#include "platform/sdk/SDKManagerNew.h"
#include "tests/ErrorWatch.h"
#include "tests/framework/ui/UIFixture.h"

// A status that only holds the windows that are opened in it.
struct QuietStatus : IApplicationStatus {};
BOOST_DESCRIBE_STRUCT(QuietStatus, (IApplicationStatus), ())

// The main menu and the bar above it for a signed-in player.
class MenuFixture : public UIFixture {
protected:
    void SetUp() override {
        UIFixture::SetUp();
        RegisterAllTypes();
        Player::user = MakePtr<User>();
        Player::user->nickName = "Wanderer";
        Player::SetUserData(MakePtr<UserData>());
        Player::GetUserData()->coin = 1250;
        Player::GetUserData()->debris = 340;
        Player::SetGameData(nullptr);
        AudioPlayManager::Init();
        watch.Allow("创建池不存在GameObject");  // AddTemplate hands the pool objects that it did not make
        SDKManagerNew::SetHostFactory([] { return std::make_unique<DesktopHost>([] {}); });
        SDKManager::Init();
        Types::Register<QuietStatus>();
        ApplicationStatusManager::EnterStatus<QuietStatus>(false);
        status = ApplicationStatusManager::GetCurrentAppStatus();
        errors.clear();
        ModelHooks::SendMessage = [this](const std::string& type, const std::string& content) {
            sent.push_back(type);
            sentContents.push_back(content);
        };
    }
    void TearDown() override {
        ModelHooks::SendMessage = {};
        GamePlayerStateWindow::CloseWinow();
        status->CloseAllUI(false);
        UIFixture::TearDown();
    }

    static void Click(const Ref<UIBase>& window, const std::string& button) {
        const Ref<Button> target = window->GetButton(button);
        ASSERT_TRUE(target->IsUsable()) << button << " can't be pressed";
        target->onClick();
    }
    // A run that stands at the start of its first map.
    static void StartRun() {
        const Ptr<GameData> run = MakePtr<GameData>();
        run->roleInfo = MakePtr<GameRoleInfo>();
        run->roleInfo->currentHp = 62;
        run->roleInfo->maxHp = 80;
        run->roleInfo->money = 99;
        run->mapRuntimeData->mapSettingFile = "MapSetting_0";
        run->mapRuntimeData->randomSeed = 7;
        run->mapRuntimeData->levelBossKey = "Jungle_1";
        Player::SetGameData(run);
    }

    Ref<IApplicationStatus> status;
    std::vector<std::string> sent, sentContents;  // names and JSON of the records sent
    ErrorWatch watch;
};
