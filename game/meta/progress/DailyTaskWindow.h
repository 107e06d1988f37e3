#pragma once

#include "framework/ui/UIWindowBase.h"

class DailyTaskItem;
struct ChangeTaskCount2Client;
struct DailyTaskInfo;
struct DailyTaskReset2Client;
struct DaliyTaskAddTask2Client;
struct DaliyTaskRemoveTask2Client;
struct GetDaliyTaskAward2Client;

// The daily tasks and the growth task, on a scroll that unrolls. PlayerMirror applies the server's changes to
// the account first; the window then redraws the rows concerned from there.
class DailyTaskWindow : public UIWindowBase {
public:
    inline static Vector3 c_animFromPos;  // the button that opened it; the animation doesn't use it

    Ref<GameObject> DailyTaskItem_Obj;  // the model of the rows, from the template

    const std::vector<Ref<DailyTaskItem>>& GetRows() const { return itemList; }
    // Null if no row shows that task.
    Ref<DailyTaskItem> FindRow(const std::string& key) const;

    void OnOpen() override;
    void OnClose() override;
    Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;

private:
    void BuildRows();
    void OnNewAccount();
    void AddRow(const Ptr<DailyTaskInfo>& task);
    void ShowTask(DailyTaskItem& row, const Ptr<DailyTaskInfo>& task);
    void RemoveRow(const Ref<DailyTaskItem>& row);
    void UpdateResetButtons();

    void OnClaimed(const Ptr<GetDaliyTaskAward2Client>& e);
    void OnChangeTaskCount(const Ptr<ChangeTaskCount2Client>& e);
    void OnRemoveTask(const Ptr<DaliyTaskRemoveTask2Client>& e);
    void OnAddTask(const Ptr<DaliyTaskAddTask2Client>& e);
    void OnResetTask(const Ptr<DailyTaskReset2Client>& e);

    Ref<GameObject> Content_Obj;
    std::vector<Ref<DailyTaskItem>> itemList;
};
BOOST_DESCRIBE_STRUCT(DailyTaskWindow, (UIWindowBase), (DailyTaskItem_Obj))
