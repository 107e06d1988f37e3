#pragma once

#include <string>
#include <vector>

#include "game/model/dialog/DialogContainer.h"
#include "game/model/dialog/MiniGames.h"
#include "game/model/records/RoomRecords.h"

class Run;

// A story event: pages with options, as its dialog script tells them. An option can have an effect, lead to
// another page, and put a fight or a mini-game before it.
class EventRoom {
public:
    explicit EventRoom(Run& run) : run(run) {}

    void Open();
    void Resume();  // from a saved run
    void Receive(const DialogGameSelectItem2Server& request);
    void Receive(const MiniGamePlayerOperate2Server& request);
    void Receive(const MiniGameLeave2Server& request);

    // The inserted fight is won and its reward taken, or the player has fled.
    void EndFight(bool hasFled = false);

private:
    std::string DrawDialog();
    void LoadDialog(const std::string& key);
    void GoTo(int pageID);
    void FillPage(int pageID);
    void StartMiniGame(const ConditionContentItem& option);
    void DealCards(int picks);
    bool TakePicked(const std::string& cardIDs);
    std::string Roll();  // the prize as the client gets it
    void TakeRolled(const std::string& result);

    Run& run;
    Ptr<DialogContainer> dialog;
    int nextPage = -1;          // behind the inserted game
    int pageAfterFleeing = -1;  // the first parameter of an inserted fight
    int pageAfterLosing = -1;
    std::string miniGame;         // the class of its setting
    std::string miniGameContent;  // the setting
    MiniGame_LuckyChooseCardRuntimeData dealt;
    bool hasPlayed = false;
};
