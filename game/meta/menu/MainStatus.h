#pragma once

#include "framework/core/IApplicationStatus.h"
#include "game/dialogs/ReplyTimeOut.h"
#include "game/flow/MapWalkStatistics.h"
#include "game/flow/services/RealNameLimitEvent.h"
#include "game/meta/menu/EventQueueData.h"
#include "game/model/records/LoginRecords.h"
#include "game/model/records/RunRecords.h"

class ShowEffectWindow;
struct DebrisUnlockCardDataGenerate;
struct PetDataGenerate;

// The main menu. On each arrival it lines up what the player has to see: the opening story, announcements,
// unlocks, the choice of a name, daily tasks. Beyond that it answers for the whole process to the start and
// the end of a run, and passes on what the player gains to the window that shows it.
//
// Each section of its private part has a source file of its own.
class MainStatus : public IApplicationStatus {
public:
    EventQueueData queueData;

    // Null while another status is current, or this one is being left.
    static Ref<MainStatus> GetIfCurrent();
    // Whether a run is entered when the opening story has ended.
    bool HasRunWaiting() const { return isRunWaiting; }
    // Drops what was lined up for the account that has signed out.
    void ForgetPlayer();

    // Fades over to that group of sounds. Without a name: the last one again.
    void PlayAudioGroup(const std::string& name);

    void OnCreate() override;
    void OnEnterStatus() override;
    void OnExitStatus() override;
    void OnUpdate() override;

private:
    static constexpr const char* c_StartAnim = "StartAnim1";
    static constexpr const char* MysteryShopInform = "MysteryShopInform";
    static constexpr const char* c_nickName = "nickName";

    template <class... Records>
    void ShowChangesOf();
    static void OnApplicationQuit();

    // --- How a run starts and ends (MainRuns.cpp)
    void OnNewGameStart(const Ptr<NewGameStart2Client>& e);
    static void LeaveEndedRun();
    void OnGameOver(const Ptr<GameOverData2Client>& e);
    static bool EndFight(bool isWon);
    Ref<UIWindowBase> StartIntro();
    void AskForFirstRun();
    void OnGameData(const Ptr<GameData2Client>& e);
    void EnterWaitingRun();
    void GoOnWithoutRun();

    // --- What pops up after arriving (MainPopUps.cpp)
    void FillQueue();
    void QueueUnlockNotices();
    void QueueNextWindow(const EventQueueData::QueueData& item);
    // The window; null if there is nothing to show.
    Ref<UIWindowBase> Show(const std::string& name);
    Ref<UIWindowBase> Show(const Ptr<AnnouncementContent2Client>& announcement);
    Ref<UIWindowBase> Show(const Ptr<GameUnlockData>& unlocked);
    Ref<UIWindowBase> Show(const NewDailyTasks& tasks);
    Ref<UIWindowBase> ShowNotice(const std::string& titleKey, const std::string& content);
    static Ref<UIWindowBase> ShowAnnouncementContent(const Ptr<AnnouncementContent2Client>& announcement);
    void OnCloseUIEvent(const Ref<UIWindowBase>& window);
    void OnAnnouncement(const Ptr<AnnouncementContent2Client>& e);

    // --- Guides (MainGuides.cpp)
    void RegisterGuides();
    void RegisterPetGuide();
    void RegisterCardLevelGuide();

    // --- Limits on play time (MainPlayTime.cpp)
    void OnRealNameLimit(const Ptr<RealNameLimitEvent>& e);
    void CloseRealNameLimit(RealNameLimitType type, bool isOk);

    Ref<ShowEffectWindow> showEffectWindow;
    std::string currentPlayAudioName;
    Ref<UIWindowBase> shownWindow;  // the queue goes on when it closes
    bool isRunWaiting = false;      // behind the opening story; the server may not have answered yet
    ReplyTimeOut runReply;          // runs when the story ended before the answer
    std::string nameWhenQueued;     // of a new player, when the opening story and the name window were queued
    Ptr<PetDataGenerate> firstPetData;  // the rows whose prices the guides wait for
    Ptr<DebrisUnlockCardDataGenerate> debrisUnlockCardDataGenerate;
    bool isOpenRealNameWindow = false;
    MapWalkStatistics statistics;
};
BOOST_DESCRIBE_STRUCT(MainStatus, (IApplicationStatus), ())
