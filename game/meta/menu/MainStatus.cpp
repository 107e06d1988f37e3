#include "game/meta/menu/MainStatus.h"

#include <algorithm>

#include "base/MemoryReserve.h"
#include "base/PlainText.h"
#include "engine/input/Keyboard.h"
#include "framework/core/ApplicationStatusManager.h"
#include "framework/data/language/LanguageManager.h"
#include "framework/data/tables/DataGenerateManager.h"
#include "framework/resources/MemoryInfo.h"
#include "framework/ui/UIManager.h"
#include "framework/ui/UISystemEvent.h"
#include "framework/ui/audio/AudioGroupSystem.h"
#include "framework/ui/camera/CameraFade.h"
#include "framework/ui/dialogs/WaitingAnimWindowWindow.h"
#include "framework/util/ApplicationCallbacks.h"
#include "framework/util/Platform.h"
#include "framework/util/time/Timer.h"
#include "game/dialogs/GeneralDialogWindow.h"
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/fight/FightStatus.h"
#include "game/fight/show/ShowManager.h"
#include "game/flow/LoginGameController.h"
#include "game/flow/run/GameFlowController.h"
#include "game/flow/run/GameStatus.h"
#include "game/flow/run/MapNodeIntoRoomSystem.h"
#include "game/flow/services/AnnouncementController.h"
#include "game/flow/services/RealNameManager.h"
#include "game/meta/account/ModifyNicknameWindow.h"
#include "game/meta/collection/CollectWindow.h"
#include "game/meta/menu/MainMenuWindow.h"
#include "game/meta/progress/AchievementInformWindow.h"
#include "game/meta/progress/DailyTaskWindow.h"
#include "game/meta/start/LoginStatus.h"
#include "game/model/map/MapDataUtils.h"
#include "game/model/player/Player.h"
#include "game/model/player/PlayerMirror.h"
#include "game/model/records/CollectionRecords.h"
#include "game/model/records/ProgressRecords.h"
#include "game/model/rows/CardRows.h"
#include "game/model/rows/FightRows.h"
#include "game/model/rows/ProgressRows.h"
#include "game/model/run/GameTempData.h"
#include "game/model/run/RunMirror.h"
#include "game/run/bar/GamePlayerStateWindow.h"
#include "game/run/changes/ShowEffectWindow.h"
#include "game/run/end/AskResurgenceWindow.h"
#include "game/run/end/LoseWindow.h"
#include "game/run/end/UnlockHintWindowWindow.h"
#include "game/run/event/EventStatus.h"
#include "game/run/guide/GuideSyetem.h"
#include "game/run/setup/PendingUnlocks.h"
#include "game/run/setup/StartAnimWindow.h"
#include "network/JsonMessageProcessingController.h"
#include "platform/sdk/AchievementService.h"
#include "platform/sdk/SDKManager.h"

namespace {

constexpr float c_menuLoadedAfter = 3;

// A run leaves holes in the heap, and so does the loading of the menu's pictures.
void TidyTheHeap() {
    if (!MainStatus::GetIfCurrent()) return;  // the next screen is being loaded already
    MemoryInfo::gc_Collect();
    MemoryReserve::Fetch(32);  // for the next screen
}

bool HasNoName() {
    return Player::user->nickName.empty();
}

// The opening story and its run are over then, even if the player has not settled on a name yet.
bool HasFinishedRun() {
    const Ptr<StatisticsData>& statistics = Player::GetUserData()->statisticsData;
    return statistics && statistics->totalGameNumber > 0;
}

// --- The platform's achievements have one entry for each stage.

void ReportAchievement(const std::string& key, int stage, double progress) {
    AchievementService::ReportProgress(Concat(key, "_", stage), progress);
}

void ReportAllAchievements(const Ptr<AskAchivemenDatas2Client>& e) {
    if (!AchievementService::IsSignedIn()) return;
    for (const Ptr<PlayerAchievementData>& data : e->achievementDatas) {
        const auto& goals = DataGenerateManager<AchievementDataGenerate>::GetData(data->key)->m_Time;
        for (size_t stage = 0; stage < goals.size(); ++stage)
            ReportAchievement(
                data->key, int(stage),
                goals[stage] > 0 ? std::min(100.0, data->progress * 100.0 / goals[stage]) : 100);
    }
}

void ReportStage(const Ptr<AchievementAction2Client>& e) {
    if (AchievementService::IsSignedIn()) ReportAchievement(e->data->key, e->completeStateIndex, 100);
}

}  // namespace

// --- Set up once

template <class... Records>
void MainStatus::ShowChangesOf() {
    (GlobalEvent::AddTypeEvent<Records>([this](const Ptr<Records>& e) { showEffectWindow->AddQueueData(e); }),
     ...);
}

void MainStatus::OnCreate() {
    PlayerMirror::Init();
    RunMirror::Init();
    PlayerMirror::OnNewCard += &CollectWindow::ReSetNewPlayer;
    ShowChangesOf<UserCoinChange2Client, UserDebrisChange2Client, UserCardPackage2Client,
                  UserGeneralUnlockCard2Client, UserCardLevelUp2Client, UserCardRemove2Client>();
    GlobalEvent::AddTypeEvent<AskAchivemenDatas2Client>(&ReportAllAchievements);
    GlobalEvent::AddTypeEvent<AchievementAction2Client>(&ReportStage);
    GlobalEvent::AddTypeEvent<NewGameStart2Client>({this, &MainStatus::OnNewGameStart});
    GlobalEvent::AddTypeEvent<GameOverData2Client>({this, &MainStatus::OnGameOver});
    GlobalEvent::AddTypeEvent<GameData2Client>({this, &MainStatus::OnGameData});
    GlobalEvent::AddTypeEvent<ErrorMessage>([this] {
        GoOnWithoutRun();
        LeaveEndedRun();
    });

    showEffectWindow = ShowEffectWindow::GetOrOpen();
    AchievementInformWindow::OpenWindow();
    AnnouncementController::OnAnnouncementMessage += {this, &MainStatus::OnAnnouncement};
    // Their listeners must be there before a run starts.
    ApplicationStatusManager::CreateStatus<GameStatus>();
    ApplicationStatusManager::CreateStatus<EventStatus>();
    ApplicationStatusManager::CreateStatus<FightStatus>();
    ApplicationCallbacks::s_OnApplicationQuit += &MainStatus::OnApplicationQuit;
    LoginGameController::OnUserLogout += {this, &MainStatus::ForgetPlayer};

    Logger::Log("====InitRealName===");
    GlobalEvent::AddTypeEvent<RealNameLimitEvent>({this, &MainStatus::OnRealNameLimit});
}

void MainStatus::OnApplicationQuit() {
    if (Player::user) SDKManager::Log("PlayerLogout", {{"ID", Player::user->userID}});
}

// --- Arriving and leaving

void MainStatus::OnEnterStatus() {
    if (!Player::GetUserData()) return ApplicationStatusManager::EnterStatus<LoginStatus>();
    Logger::Log("主界面Window MainStatus=》OnEnterStatus");
    UISystemEvent::RegisterAllUIEvent(UIEvent::OnClosed, {this, &MainStatus::OnCloseUIEvent});
    RequestModifyName2Server::SendMsg();
    LoseWindow::CloseWindow();
    AskResurgenceWindow::CloseWindow();
    OpenUI<MainMenuWindow>();
    GamePlayerStateWindow::OpenWindow();
    PlayAudioGroup("MainMenu");
    Timer::DelayCallBack(c_menuLoadedAfter, &TidyTheHeap);

    queueData.nextCallBack = {this, &MainStatus::QueueNextWindow};
    FillQueue();
    queueData.Next();
    RegisterGuides();
    GameTempData::GetInstance().isNewLogin = false;
    GameTempData::GetInstance().isNewPlayer = false;
}

void MainStatus::OnExitStatus() {
    isRunWaiting = false;
    runReply.Stop();
    UISystemEvent::RemoveAllUIEvent(UIEvent::OnClosed, {this, &MainStatus::OnCloseUIEvent});
}

void MainStatus::ForgetPlayer() {
    queueData = {};
    isRunWaiting = isOpenRealNameWindow = false;
    runReply.Stop();
}

Ref<MainStatus> MainStatus::GetIfCurrent() {
    if (ApplicationStatusManager::IsSwitching()) return nullptr;
    return dynamic_cast<MainStatus*>(ApplicationStatusManager::GetCurrentAppStatus().Get());
}

void MainStatus::PlayAudioGroup(const std::string& name) {
    if (!name.empty()) currentPlayAudioName = name;
    AudioGroupSystem::Play(currentPlayAudioName, 0.6f);
}

void MainStatus::OnUpdate() {
    if (Platform::IsAuthoring()) {
        if (Keyboard::WentDown(Key::E)) LoginGameController::Logout();
        if (Keyboard::WentDown(Key::P)) WaitingAnimWindowWindow::Open("");
        if (Keyboard::WentDown(Key::L)) WaitingAnimWindowWindow::Close();
    }
    if (Keyboard::WentUp(Key::Escape)) {
        Logger::Warning("退出调用");
        SDKManager::QuitApplication();
    }
    // A reconnection has brought it.
    if (runReply.IsRunning() && Player::GetGameData()) EnterWaitingRun();
}

// --- The start and the end of a run

void MainStatus::OnNewGameStart(const Ptr<NewGameStart2Client>& e) {
    if (!Player::user) return;
    Logger::Log(Concat("OnNewGameStart==>>e.code:", e->code));
    if (e->code == 0 && !e->gameData) Logger::Error("A run has started without its data.");
    if (e->code != 0 || !e->gameData) {
        GoOnWithoutRun();
        return LeaveEndedRun();
    }
    Logger::Log("OnNewGameStart==>>");
    Player::SetGameData(e->gameData);
    if (ApplicationCallbacks::GetAppMode() == AppMode::Developing)
        statistics.Walk(e->gameData->mapRuntimeData->mapNodes);
    // The opening story is told to its end first.
    isRunWaiting = bool(UIManager::GetUI<StartAnimWindow>());
    if (isRunWaiting) return;
    runReply.Stop();
    ApplicationStatusManager::ForceEnterStatus<GameStatus>();
}

// A restart that the server refuses would leave the player on the last screen of the run that has ended.
void MainStatus::LeaveEndedRun() {
    const bool isSignedIn = bool(UIManager::GetUI<GamePlayerStateWindow>());
    if (isSignedIn && !Player::GetGameData() && !UIManager::GetUI<LoseWindow>())
        ApplicationStatusManager::EnterStatus<MainStatus>();
}

// In a fight the show ends it, and goes on from there. False when there is nothing to wait for.
bool MainStatus::EndFight(bool isWon) {
    if (!ApplicationStatusManager::IsCurrent<FightStatus>()) return false;
    ShowManager& show = ShowManager::GetInsatnece();
    if (show.isFightEnd || (show.willFightEnd && !isWon)) return false;
    if (!isWon) Logger::Log("ShowManager.Insatnece.GameEnd(FightResult.PlayerFailure)");
    show.GameEnd(isWon ? FightResult::PlayerWin : FightResult::PlayerFailure);
    return true;
}

void MainStatus::OnGameOver(const Ptr<GameOverData2Client>& e) {
    SDKManager::Log(e->passAllLevel ? "GamePass" : "GameGiveUp");
    AskResurgenceWindow::CloseWindow();
    Logger::Warning("战斗结算");
    if (!Player::GetGameData()) {
        Logger::Error("A run has ended, but there is none.");
        return;
    }
    Player::GetGameData()->settlementData = e->settlementData;
    GameTempData::GetInstance().passAllLevel = e->passAllLevel;
    GameFlowController::SetTaget(GameFlowTargetType::GameOver);
    if (!EndFight(e->passAllLevel)) GameFlowController::GoToTaget();
}

// --- What pops up after arriving

void MainStatus::FillQueue() {
    const GameTempData& temp = GameTempData::GetInstance();
    const bool needsName = temp.isNewPlayer || HasNoName();
    if (needsName) nameWhenQueued = Player::user->nickName;
    if (temp.isNewPlayer || (HasNoName() && !HasFinishedRun())) queueData.Add(c_StartAnim);
    for (const auto& announcement : AnnouncementController::GetMessageCache())
        queueData.Add(announcement);
    AnnouncementController::ClearCache();
    QueueUnlockNotices();
    if (needsName) queueData.Add(c_nickName);
    if (temp.isNewLogin || !temp.newDailyTaskInfoList.empty()) queueData.Add(NewDailyTasks());
}

void MainStatus::QueueUnlockNotices() {
    const PendingUnlocks::List unlocked = PendingUnlocks::Read();
    bool isAnyNew = false;
    for (const Ptr<GameUnlockData>& data : unlocked) {
        if (!data || std::exchange(data->isShowWindow, true)) continue;
        if (data->IsEqual(GameUnlockData())) continue;  // the first chapter is open from the start
        queueData.Add(data);
        isAnyNew = true;
    }
    if (!isAnyNew) return;
    queueData.Add(MysteryShopInform);
    PendingUnlocks::Save(unlocked);
}

void MainStatus::QueueNextWindow(const EventQueueData::QueueData& item) {
    bool isShown = false;
    Guard("主界面Window=》 ",
          [&] { isShown = std::visit([this](const auto& content) { return Show(content); }, item); });
    // What can't be shown, or has become pointless, makes room for the next.
    if (!isShown) queueData.Next();
}

bool MainStatus::Show(const std::string& name) {
    // Whoever has chosen a name in the meantime is no new player any more.
    const bool isStillNew = Player::user->nickName == nameWhenQueued;
    if (name == c_StartAnim) return isStillNew && StartIntro();
    if (name == c_nickName) return isStillNew && OpenUI<ModifyNicknameWindow>();
    return ShowNotice("UI/Titles/MysteryShop", Localize("UI/Tips/GoodsUnlock"));
}

bool MainStatus::Show(const NewDailyTasks&) {
    return bool(OpenUI<DailyTaskWindow>());
}

bool MainStatus::Show(const Ptr<GameUnlockData>& unlocked) {
    return ShowNotice(
        "UI/Titles/UnlockLevel",
        Concat(Localize("UI/Tips/UnlockSuccess"), Localize("UI/Tips/Chapter", {unlocked->chapter + 1}), "\n",
               Localize("UI/Tips/ModeType"), Localize("UI/Public/Colon"),
               Localize("UI/Public/GamePlayMode_" + EnumName(unlocked->playModeType)), "\n",
               Localize("UI/Public/Difficuly"), Localize("UI/Public/Colon"),
               Localize(Concat("Game/Data/DefficultyTitle/", int(unlocked->levelDifficuly)))));
}

bool MainStatus::ShowNotice(const std::string& titleKey, const std::string& content) {
    const auto window = OpenUI<UnlockHintWindowWindow>();
    if (!window) return false;
    window->SetData(Localize(titleKey), content);
    return true;
}

bool MainStatus::StartIntro() {
    const auto window = OpenUI<StartAnimWindow>();
    if (!window) return false;
    SDKManager::Log("act_start_cutscene");
    window->InitAnim(c_StartAnim, false);
    isRunWaiting = true;
    // A player who quit in the middle of the first run goes on with it; a new one would replace it.
    if (!Player::GetGameData()) AskForFirstRun();
    return true;
}

void MainStatus::AskForFirstRun() {
    NewGameStart2Server tutorial;
    tutorial.chapter = -1;
    JsonMessageProcessingController::SendMessage(tutorial);
}

// After a reconnection without a run, the request was lost with the old connection.
void MainStatus::OnGameData(const Ptr<GameData2Client>& e) {
    if (isRunWaiting && !e->gameData) AskForFirstRun();
}

// The story has ended. Whoever skips it at once may be quicker than the server.
void MainStatus::EnterWaitingRun() {
    if (const Ptr<GameData>& run = Player::GetGameData()) {
        isRunWaiting = false;
        runReply.Stop();
        CameraFade::FadeOut(0.3f, nullptr, true);  // goes on from the story's black, not from the menu
        return MapNodeIntoRoomSystem::IntoRoom(
            MapDataUtils::GetMapNode(run->mapRuntimeData->currentPlayNode));
    }
    WaitingAnimWindowWindow::Open("");
    runReply.Start({this, &MainStatus::GoOnWithoutRun});
}

void MainStatus::GoOnWithoutRun() {
    if (Player::GetGameData() || !std::exchange(isRunWaiting, false)) return;
    runReply.Stop();
    if (UIManager::GetUI<StartAnimWindow>()) return;  // its end goes on with the queue
    WaitingAnimWindowWindow::Close();
    queueData.Next();
}

bool MainStatus::Show(const Ptr<AnnouncementContent2Client>& announcement) {
    ShowAnnouncementContent(announcement);
    return true;
}

void MainStatus::ShowAnnouncementContent(const Ptr<AnnouncementContent2Client>& announcement) {
    const std::string content = PlainText::Replace(announcement->content, "\\n", "\n");
    Logger::Log("content :" + content);
    const GeneralDialogWindow::ButtonCallBack confirm = [announcement] {
        AnnouncementController::ConfirmMessage(announcement->id, announcement->useTag);
    };
    GeneralDialogWindow::OpenWindow(announcement->titleName, content, {Localize("UI/Public/Ok")}, {confirm},
                                    UserRewardData::RewardDataChange(announcement->rewardDatas));
}

void MainStatus::OnAnnouncement(const Ptr<AnnouncementContent2Client>& e) {
    if (!GameTempData::GetInstance().isNewLogin && GetIfCurrent())
        ShowAnnouncementContent(e);
    else
        AnnouncementController::AddCache(e);
}

void MainStatus::OnCloseUIEvent(const Ref<UIWindowBase>& window) {
    // While the whole screen goes, nothing new may open on it.
    if (ApplicationStatusManager::IsSwitching()) return;
    const std::string name = ClassName(typeid(*window));
    if (name == "StartAnimWindow" && isRunWaiting) return EnterWaitingRun();
    static const std::string queueWindows[] = {"GeneralDialogWindow", "UnlockHintWindowWindow",
                                               "ModifyNicknameWindow", "DailyTaskWindow", "StartAnimWindow"};
    if (std::ranges::find(queueWindows, name) != std::end(queueWindows)) queueData.Next();
    if (!Player::GetUserData()->packageInfos.empty())
        GuideSyetem::GetInstance().AddTriggerGuideByStartKey("OpenCardPackage");
}

// --- Guides

void MainStatus::RegisterGuides() {
    GuideSyetem& guides = GuideSyetem::GetInstance();
    UserData& account = *Player::GetUserData();
    guides.AddTriggerGuideByStartKey("FirstGuide");
    if (account.IsHaveFinishTask()) {
        const auto& passed = account.GetNetGuideData()->guidePassData;
        const bool isSecond =
            std::ranges::find(passed, guides.GetConfigKeyByStartKey("GetNewTask")) != passed.end();
        // The tasks may pop up, and the reward be claimed, before the menu is free for the guide.
        const CallBackR<bool> isStillUnclaimed = [] { return Player::GetUserData()->IsHaveFinishTask(); };
        guides.AddTriggerGuideByStartKey(isSecond ? "GetNewTask1" : "GetNewTask", isStillUnclaimed);
    }
    RegisterPetGuide();
    RegisterCardLevelGuide();
}

// Null if the table lacks the row.
template <class Row>
static Ptr<Row> FindRow(const std::string& key) {
    return DataGenerateManager<Row>::GetExistKey(key) ? DataGenerateManager<Row>::GetData(key) : nullptr;
}

void MainStatus::RegisterPetGuide() {
    if (!firstPetData) firstPetData = FindRow<PetDataGenerate>("Pet_01");
    if (!firstPetData) return Logger::Error("获取宠物配置数据失败!!!");
    // Who has found the way to the pets needs no guide.
    const CallBackR<bool> canBuy = [price = firstPetData->m_price] {
        const UserData& account = *Player::GetUserData();
        return account.buyPets.empty() && account.coin >= price;
    };
    if (canBuy()) GuideSyetem::GetInstance().AddTriggerGuideByStartKey("BuyPet", canBuy);
}

void MainStatus::RegisterCardLevelGuide() {
    if (!debrisUnlockCardDataGenerate)
        debrisUnlockCardDataGenerate = FindRow<DebrisUnlockCardDataGenerate>("White");
    if (!debrisUnlockCardDataGenerate) return Logger::Error("获取卡牌升级配置数据失败!!!");
    if (Player::GetUserData()->debris >= debrisUnlockCardDataGenerate->m_LevelUpPrice.at(0))
        GuideSyetem::GetInstance().AddTriggerGuideByStartKey("LevelUpCard");
}

// --- Limits on play time

void MainStatus::OnRealNameLimit(const Ptr<RealNameLimitEvent>& e) {
    Logger::Log("=======OnRealNameLimit " + EnumName(e->realNameLimitType));
    if (isOpenRealNameWindow || e->realNameData.canPlay || e->realNameLimitType == RealNameLimitType::NoLimit)
        return;
    isOpenRealNameWindow = true;
    const RealNameLimitType type = e->realNameLimitType;
    const NetErrorCodeWindow::ButtonCallBack ok = [this, type] { CloseRealNameLimit(type, true); };
    const NetErrorCodeWindow::ButtonCallBack cancel = [this, type] { CloseRealNameLimit(type, false); };
    NetErrorCodeWindow::OpenWindow(Localize("UI/Public/Hint"), e->describ,
                                   {Localize("UI/Public/Ok"), Localize("UI/Public/Cancel")}, {ok, cancel});
}

void MainStatus::CloseRealNameLimit(RealNameLimitType type, bool isOk) {
    using enum RealNameLimitType;
    if (isOk && type == NoRealNameMaxTimeLimit) RealNameManager::GetInstance().StartRealNameAttestation();
    if (!isOk || type == ChildNightLimit || type == ChildTimeLimit) SDKManager::QuitApplication();
    isOpenRealNameWindow = false;
}
