/*
 * Runs the developer scenes and the developer GUI in the real client. A test enters a status,
 * works its buttons by object, by pixel or by key, and then checks the scene's fields, the
 * collected log or the network state. Preparations such as options, addresses and network
 * interfaces have to precede the start of the client, so each test starts it itself. Further
 * scenes are entered within the same client, which also shows that the one before is left
 * properly.
 */
#include <SDL.h>
#include <gmock/gmock.h>

#include "base/WholeFile.h"
#include "devtools/console/AnimCountDebuger.h"
#include "devtools/lan/login/LoginService.h"
#include "devtools/lan/services/NetClient.h"
#include "devtools/lan/services/NetServer.h"
#include "devtools/remote/LogService.h"
#include "devtools/scenes/ClipboardTest.h"
#include "devtools/scenes/LoadTestStatus.h"
#include "devtools/scenes/MonsterTest.h"
#include "devtools/scenes/TestIP.h"
#include "devtools/scenes/TestNetworkClient.h"
#include "devtools/scenes/TestNetworkServer.h"
#include "engine/gui/GuiInput.h"
#include "engine/input/Keyboard.h"
#include "engine/scene/FrameLoop.h"
#include "engine/scene/Scene.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/graphics/Text.h"
#include "framework/core/ApplicationStatusManager.h"
#include "framework/data/config/SingleField.h"
#include "framework/data/config/TextResources.h"
#include "framework/data/config/URLManager.h"
#include "framework/data/records/JsonTool.h"
#include "framework/data/records/PersistentFileManager.h"
#include "framework/util/ApplicationCallbacks.h"
#include "framework/util/http/HttpServer.h"
#include "game/cards/hand/CardContainer.h"
#include "game/fight/stage/CharacterViewBase.h"
#include "game/fight/stage/GameSceneManager.h"
#include "game/fight/status/CharacterStatusWindow.h"
#include "game/model/fight/FightCharacterBase.h"
#include "game/model/fight/FightEvents.h"
#include "tests/Folders.h"
#include "tests/play/support/PlayFixture.h"

using namespace SimpleNetManager;

namespace {

class DeveloperScene : public PlayFixture {
protected:
    // Left empty so that a test can change the options and allow errors before the client starts;
    // Start, or the test itself, calls the base version.
    void SetUp() override {}

    void Start(const std::string& status) {
        // The client reads its first status while starting, so this comes before the base SetUp.
        clientOptions.status = status;
        PlayFixture::SetUp();
        ASSERT_TRUE(Reaches(status));
    }
    // A button of the developer GUI, in pixels from the upper left corner.
    static void Click(int x, int y) {
        FrameLoop::Step(0.03f);  // a new window takes a frame to find its size
        // Press and release each get a frame of their own, so the GUI sees the button held before
        // it is let go.
        for (Uint32 type : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP}) {
            SDL_Event event{};
            event.type = type;
            event.button.button = SDL_BUTTON_LEFT;
            event.button.x = x;
            event.button.y = y;
            GuiInput::HandleEvent(event);
            FrameLoop::Step(0.03f);
        }
    }
    // The key stays down for several frames, so a scene that asks for it once a frame can't miss
    // it.
    static void Hit(Key key) {
        Keyboard::Press(key);
        Run(0.1f);
        Keyboard::Release(key);
    }
    // Compares whole lines and looks through everything collected so far, so a line logged before
    // the call counts too.
    static bool Logs(const std::string& text) {
        return RunUntil([&] {
            return std::ranges::any_of(TarvoRemoteConsole::LogService::GetLogDatas(),
                                       [&](const auto& line) { return line.condition == text; });
        });
    }
};

TEST_F(DeveloperScene, MonstersComeInGroups) {
    Start("MonsterTestStatus");
    const Ref<MonsterTest> scene = WaitFor<MonsterTest>();
    // Going back from the first group must stay at 0 and not turn negative; the next tap then
    // leads to 1.
    Tap(scene->GetGameObject("Button_Last"));
    EXPECT_EQ(scene->GetNowRandomKey(), 0);
    Tap(scene->GetGameObject("Button_Next"));
    EXPECT_EQ(scene->GetInputField("inputField")->GetText(), "1");
    // The typed number takes effect with the load button, which is why the key is read only after
    // that tap.
    scene->GetInputField("inputField")->SetText("3");
    Tap(scene->GetGameObject("Button_Load"));
    EXPECT_EQ(scene->GetNowRandomKey(), 3);
    ASSERT_FALSE(scene->characterList.empty());
    Tap(scene->GetGameObject("Button_Effect"));
    EXPECT_TRUE(scene->characterList[0]->GetGameObject()->FindBelow("EFX_Buff_Defense_1"));
    Tap(scene->GetGameObject("Button_Talk"));
    SavePicture("monsters.png");
    Tap(scene->GetGameObject("Button_Clear"));
    Run(4);
    // One check for two things: neither the status window nor the stage may be left.
    EXPECT_FALSE(UIManager::GetUI<CharacterStatusWindow>() || GameSceneManager::GetScence());
}

TEST_F(DeveloperScene, CardsClipboardAndPools) {
    Start("CardTestStatus");
    SavePicture("cards.png");
    // Switched off first, so that the check below can only pass if the clicks have switched it on
    // again.
    CardContainer::GetInstance()->SetCanDrawCard(false);
    Click(50, 170);
    Click(50, 50);
    EXPECT_TRUE(CardContainer::GetInstance()->GetCanDrawCard());

    ApplicationStatusManager::EnterStatus("ClipboardTestStatus", false);
    const Ref<ClipboardTest> clipboard = WaitFor<ClipboardTest>();
    Tap(clipboard->GetGameObject("Button_Copy"));
    Tap(clipboard->GetGameObject("Button_Paste"));
    EXPECT_EQ(clipboard->GetText("text")->GetText(), "1111111111");

    ApplicationStatusManager::EnterStatus<LoadTestStatus>(false);
    Run(1);
    SavePicture("pools.png");
    // A reference to the live list, so its size follows each click.
    const auto& figures = ApplicationStatusManager::GetStatus<LoadTestStatus>()->list;
    // Each pair is the height of a button and the number of figures out after its click. Taking
    // one away at 350 leaves an empty list at 0; 170 and 260 add one each, 80 leaves the two
    // alone, and 350 then leaves one.
    for (const auto& [y, count] : {std::pair(350, 0u), {170, 1u}, {260, 2u}, {80, 2u}, {350, 1u}}) {
        Click(150, y);
        EXPECT_EQ(figures.size(), count) << y;
    }
    // Held before the switch, because the list belongs to the status being left, which has to put
    // its remaining figure away.
    const Ref<GameObject> figure = figures[0];
    ApplicationStatusManager::EnterStatus("ClipboardTestStatus", false);
    EXPECT_FALSE(figure->IsActive());
}

TEST_F(DeveloperScene, TheQueueOverlayPrintsItsEvents) {
    Start("ClipboardTestStatus");
    AnimCountDebuger::animList = {MakePtr<FightAnimEvent>()};
    // The overlay draws only while it is hooked into the GUI callback, and needs the frame below
    // before it can be clicked.
    ApplicationCallbacks::s_OnApplicationOnGUI += &AnimCountDebuger::OnGUI;
    FrameLoop::Step(0.03f);
    Click(960, 43);
    // The click has to print the queued event as the bare name of its effect type.
    EXPECT_TRUE(Logs(EnumName(AnimCountDebuger::animList[0]->effectType)));
}

TEST_F(DeveloperScene, WebRequests) {
    errors.Allow("获取失败");  // nothing need listen at the address of the settings
    errors.Allow("Failed to connect");
    Start("TestHttpStatus");
    EXPECT_TRUE(Logs("Post :"));

    ApplicationStatusManager::EnterStatus("TestIPStatus", false);
    Run(1);
    const Ref<TestIP> scene = Scene::FindComponent<TestIP>();
    SavePicture("ip.png");
    Click(900, 80);
    // An empty text would pass the wait below, since it doesn't begin with "Start" either. This
    // makes sure that the request has begun.
    ASSERT_FALSE(scene->showDetail.empty());
    // Logged while the request is under way, to see that the scene collects log lines with their
    // kind in front.
    Logger::Warning("seen");
    ASSERT_TRUE(RunUntil([&] { return !scene->showDetail.starts_with("Start"); }));
    Run(0.1f);
    EXPECT_THAT(scene->showDetail, testing::HasSubstr("country_code"));
    EXPECT_THAT(scene->logStr, testing::HasSubstr("[Warning]seen\n"));
    Click(900, 165);
    EXPECT_EQ(scene->showDetail, "");
}

TEST_F(DeveloperScene, TheDeveloperMenuUploadsAFile) {
    HttpServer receiver;
    // Atomic because the handler and the test's frame loop may run on different threads.
    std::atomic<bool> hasArrived = false;
    receiver.Handle("/upload", [&](const HttpServer::Request& request, HttpServer::Response& response) {
        hasArrived = request.files.at("file").content.find("kept") != std::string::npos;
        response.body = "ok";
    });
    receiver.Start();
    // The upload address has to be in place before the client starts: the file is written, its
    // folder set, and only then are the addresses read.
    const std::string folder = FreshFolder("addresses");
    WriteWholeFile(folder + "/URLConfig.txt", JsonTool::Dictionary2Json(OrderedMap<std::string, SingleField>{
                                                  {"PersistentFileUpLoadURL", receiver.GetUrl("/upload")}}));
    TextResources::SetFolder(folder);
    URLManager::Init();

    clientOptions.mode = AppMode::Developing;
    clientOptions.showMenu = true;
    PlayFixture::SetUp();
    PersistentFileManager::SaveData("note", "kept");
    Run(0.2f);
    SavePicture("menu.png");
    Click(960, 900);
    SavePicture("files.png");
    // The second time, the tip about the first one is open.
    for (int i = 0; i < 2; ++i) {
        // Reset on each round, so that the second upload has to arrive on its own account.
        hasArrived = false;
        Click(960, 95);
        EXPECT_TRUE(RunUntil([&] { return hasArrived.load(); }));
        Run(0.5f);
    }
    SavePicture("tips.png");
}

// Accepts any login and uses the key as the player's ID, which is how the test can tell what the
// client sent.
struct OpenDoor : PlayerLoginHandlerBase {
    uint32_t LoginLogic(const Login2Server& msg, const Ptr<SimpleNetCore::Session>& session,
                        Ptr<SimpleNetManager::Player>& player) override {
        player = MakePtr<SimpleNetManager::Player>(session, msg.key);
        return LoginCode::Success;
    }
};

TEST_F(DeveloperScene, TheLanClientMeetsTheLanServer) {
    // Set before the scene starts, so that its search for servers stays on this machine.
    NetClient::GetDiscoveryServerManager().networkInfos =
        NetUtils::GetAllLocalNetworks(NetworkInterfaceType::Loopback);
    Start("TestNetworkClientStatus");
    // No server has been found yet, so the key for connecting must do nothing.
    Hit(Key::A);
    EXPECT_EQ(NetClient::GetNetManager()->GetConnectState(), SimpleNetCore::NetConnectState::DisConnected);

    const Ref<TestNetworkClient> scene = Scene::FindComponent<TestNetworkClient>();
    GameObject::Create("Server")->AddComponent<TestNetworkServer>();
    // Has to be in place before S is pressed, because a server without a handler admits nobody.
    NetServer::GetServiceManager().Get<LoginService>()->SetPlayerLoginHandler(MakePtr<OpenDoor>());
    // Discovery fills this in; from then on A connects, S logs in and D logs out.
    ASSERT_TRUE(RunUntil([&] { return bool(scene->remoteInfo); }));
    EXPECT_NE(scene->remoteInfo->info.deviceName, "");
    Hit(Key::A);
    ASSERT_TRUE(RunUntil([] { return NetClient::GetNetManager()->IsConnected; }));
    Hit(Key::S);
    ASSERT_TRUE(RunUntil([] { return bool(NetClient::GetPlayer()); }));
    EXPECT_EQ(NetClient::GetPlayer()->playerID, "907138");
    SavePicture("lan.png");
    Hit(Key::D);
    EXPECT_TRUE(RunUntil([] { return !NetClient::GetPlayer(); }));
}

}  // namespace
