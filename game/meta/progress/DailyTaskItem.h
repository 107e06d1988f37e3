#pragma once

#include "framework/ui/UIBase.h"
#include "game/dialogs/ReplyTimeOut.h"

class DailyTaskWindow;
struct DailyTaskDataGenerate;

// One task: what to do, its reward and its progress, with the buttons that claim and replace it. Both only
// ask the server; the window changes the row when the answer comes.
class DailyTaskItem : public UIBase {
public:
    Ptr<DailyTaskDataGenerate> data;
    Ref<DailyTaskWindow> win;

    using UIBase::Init;
    void Init(const Ref<DailyTaskWindow>& window, const Ptr<DailyTaskDataGenerate>& row, bool isClaimed,
              bool isNewTask);
    void SetProgress(int now);
    void SetGet(bool isClaimed);
    void UpdateResetButton(bool isAllowed);
    std::string GetTitle() { return MakeTitle(*data); }
    // The claim that was due has been refused.
    void EndClaim() { reply.Stop(); }

private:
    static std::string MakeTitle(const DailyTaskDataGenerate& row);
    void ShowNewMark(bool isNewTask);
    void UpdateButtons();
    bool CanClaim() const { return !isGet && isCompleteProgress; }
    void Claim();

    ReplyTimeOut reply;  // to a claim; a second one would be refused
    bool isGet = false;
    bool isCompleteProgress = false;
    bool canReset = false;  // the player has a replacement left today
};
BOOST_DESCRIBE_STRUCT(DailyTaskItem, (UIBase), ())
