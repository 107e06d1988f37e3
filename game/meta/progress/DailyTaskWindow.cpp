/*
 * Keeps a list of task rows in step with the tasks in the shared user data. OnOpen registers the
 * listeners and builds the rows from the data at hand, without a request of its own. Later events
 * name a task by key, and their handlers look up its row, its record or both, then change, add,
 * remove or refill a row. Rows get their content through ShowTask, whether they are new or reused.
 * The entry and exit animations roll the list open and shut.
 */
#include "game/meta/progress/DailyTaskWindow.h"

#include <algorithm>

#include "base/PlainText.h"
#include "framework/ui/Window.h"
#include "game/meta/menu/MainMenuWindow.h"
#include "game/meta/progress/DailyTaskItem.h"
#include "game/model/player/Player.h"
#include "game/model/records/LoginRecords.h"
#include "game/model/records/ProgressRecords.h"
#include "game/model/rows/ProgressRows.h"
#include "game/model/run/GameTempData.h"
#include "platform/sdk/SDKManager.h"

namespace {

// The height is the same in both sizes, so just the width changes while the list rolls.
const Vector2 c_rolledUp(161, 796);
const Vector2 c_unrolled(1201, 796);
const Color c_clear{0, 0, 0, 0};
const Color c_shade{0, 0, 0, 0.7f};
constexpr float c_unrollTime = 0.45f;
constexpr float c_fadeTime = 0.3f;

// Finished tasks first, then by key.
bool ComesBefore(const Ptr<DailyTaskInfo>& a, const Ptr<DailyTaskInfo>& b) {
    // Two tasks with the same state go on to the key comparison, which ignores case: "a_2" comes
    // after "A_1".
    if (a->IsFinished() != b->IsFinished()) return a->IsFinished();
    return PlainText::ToLower(a->key) < PlainText::ToLower(b->key);
}

bool CanReset() {
    return Player::GetUserData()->dailyTaskResetTimes > 0;
}

}  // namespace

void DailyTaskWindow::OnOpen() {
    Content_Obj = GetGameObject("Content");
    // AddRow creates its rows from this object, which isn't a task itself and so stays hidden.
    DailyTaskItem_Obj->SetActive(false);
    AddOnClickListener("Button_Close", [this] { Close(); });
    AddEventListener<GetDaliyTaskAward2Client>({this, &DailyTaskWindow::OnClaimed});
    AddEventListener<ChangeTaskCount2Client>({this, &DailyTaskWindow::OnChangeTaskCount});
    AddEventListener<DaliyTaskRemoveTask2Client>({this, &DailyTaskWindow::OnRemoveTask});
    AddEventListener<DaliyTaskAddTask2Client>({this, &DailyTaskWindow::OnAddTask});
    AddEventListener<DailyTaskReset2Client>({this, &DailyTaskWindow::OnResetTask});
    AddEventListener<DailyTaskResetTimesChange2Client>({this, &DailyTaskWindow::UpdateResetButtons});
    AddEventListener<UserData2Client>({this, &DailyTaskWindow::OnNewAccount});
    BuildRows();
}

void DailyTaskWindow::BuildRows() {
    // This is a reference, so sorting below also reorders the player's own list.
    std::vector<Ptr<DailyTaskInfo>>& tasks = Player::GetUserData()->daiyTaskInfos;
    SetActive("Text_Empty", tasks.empty());
    std::sort(tasks.begin(), tasks.end(), ComesBefore);
    for (const Ptr<DailyTaskInfo>& task : tasks)
        AddRow(task);
    GetScrollRect("List")->SetVerticalNormalizedPosition(1);
}

void DailyTaskWindow::OnClose() {
    CleanUp();
    itemList.clear();
    // The marks for new tasks last for one opening: once the list is empty, ShowTask finds nothing
    // new at the next.
    GameTempData::GetInstance().newDailyTaskInfoList.clear();
}

// --- Rows

Ref<DailyTaskItem> DailyTaskWindow::FindRow(const std::string& key) const {
    for (const Ref<DailyTaskItem>& row : itemList)
        if (row->data->m_key == key) return row;
    return nullptr;
}

void DailyTaskWindow::AddRow(const Ptr<DailyTaskInfo>& task) {
    task->Init();  // first: a task without a table row must leave no blank row behind
    itemList.push_back(CreateItem<DailyTaskItem>(DailyTaskItem_Obj, Content_Obj));
    ShowTask(*itemList.back(), task);
    SetActive("Text_Empty", false);
}

void DailyTaskWindow::ShowTask(DailyTaskItem& row, const Ptr<DailyTaskInfo>& task) {
    const bool isNew = std::ranges::count(GameTempData::GetInstance().newDailyTaskInfoList, task) > 0;
    // Init has to come first, since SetProgress reads the maximum from the row's data. The task is
    // passed as unclaimed, because a claimed one loses its row in OnClaimed.
    row.Init(this, task->data, false, isNew);
    row.SetProgress(task->currentCount);
    row.UpdateResetButton(CanReset());
}

void DailyTaskWindow::RemoveRow(const Ref<DailyTaskItem>& row) {
    std::erase(itemList, row);
    DestroyItem(row);
    SetActive("Text_Empty", itemList.empty());
}

// Runs when the number of resets left changes, as that number is shared by the rows.
void DailyTaskWindow::UpdateResetButtons() {
    for (const Ref<DailyTaskItem>& row : itemList)
        row->UpdateResetButton(CanReset());
}

// --- Records

// After a reconnection. Answers that were due are lost, so any row may be out of date.
void DailyTaskWindow::OnNewAccount() {
    while (!itemList.empty())
        RemoveRow(itemList.back());
    BuildRows();
}

void DailyTaskWindow::OnClaimed(const Ptr<GetDaliyTaskAward2Client>& e) {
    const Ref<DailyTaskItem> row = FindRow(e->daliyTaskKey);
    if (!row) return;
    // A refused claim keeps its row, and EndClaim lets the player try again.
    if (e->code != 0) return row->EndClaim();
    // Logged before the row is removed, because the title comes from the row.
    SDKManager::Log("UseDailyTaskGetAward", {{"Key", e->daliyTaskKey}, {"Name", row->GetTitle()}});
    RemoveRow(row);
}

void DailyTaskWindow::OnChangeTaskCount(const Ptr<ChangeTaskCount2Client>& e) {
    Logger::Log("OnChangeTaskCount: " + e->daliyTaskKey);
    // Just the key is taken from the event and the count comes from the user data, which therefore
    // has to be updated before this handler runs.
    const Ptr<DailyTaskInfo> task = Player::GetUserData()->GetDailyTaskInfo(e->daliyTaskKey);
    if (!task) return;
    Logger::Log("OnChangeTaskCount:DailyTaskInfo " + task->key);
    if (const Ref<DailyTaskItem> row = FindRow(task->key)) {
        row->SetProgress(task->currentCount);
        Logger::Log(Concat("OnChangeTaskCount:SetProgress ", task->currentCount));
    }
    // The menu is told even if the task has no row here, but not if the user data doesn't know the
    // task.
    GlobalEvent::DispatchEvent(MainMenuWindow::Sign_RedPointUpdate);
}

void DailyTaskWindow::OnRemoveTask(const Ptr<DaliyTaskRemoveTask2Client>& e) {
    // OnClaimed may have removed the row already, so finding none is normal and the menu is still
    // told.
    if (const Ref<DailyTaskItem> row = FindRow(e->daliyTaskKey)) RemoveRow(row);
    GlobalEvent::DispatchEvent(MainMenuWindow::Sign_RedPointUpdate);
}

void DailyTaskWindow::OnAddTask(const Ptr<DaliyTaskAddTask2Client>& e) {
    // The new row goes to the end of the list; tasks are sorted again at the next BuildRows.
    if (const Ptr<DailyTaskInfo> task = Player::GetUserData()->GetDailyTaskInfo(e->daliyTaskKey))
        AddRow(task);
}

void DailyTaskWindow::OnResetTask(const Ptr<DailyTaskReset2Client>& e) {
    // The row of the old task is filled with the new one, so it keeps its place in the list. If
    // either is missing, nothing changes.
    const Ref<DailyTaskItem> row = FindRow(e->oldDaliyTaskKey);
    const Ptr<DailyTaskInfo> task = Player::GetUserData()->GetDailyTaskInfo(e->newDaliyTaskKey);
    if (!row || !task) return;
    // Comes before ShowTask, which hands the task's table row to the item, the same order as in
    // AddRow.
    task->Init();
    ShowTask(*row, task);
}

// --- Animations

Routine DailyTaskWindow::EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    AudioPlayManager::PlaySFX2D("UI_Paper0");
    AddAnimData(AnimSystem::TguiColor(m_bgMask, c_clear, c_shade, {.time = c_fadeTime}));
    // The entry is complete when the list has unrolled after 0.45 seconds, later than the shade,
    // which takes 0.3.
    AddAnimData(AnimSystem::TguiSizeDelta(GetGameObject("Scroll"), c_rolledUp, c_unrolled,
                                          {.time = c_unrollTime,
                                           .interp = InterpType::OutCubic,
                                           .callBack = [=, this] { animComplete(this, callBack, objs); }}));
    // The routine ends at once, and the callback of the size animation reports the real end.
    co_return;
}

Routine DailyTaskWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    // An entry animation still running would drive the same shade and size as the exit.
    CleanAnim();
    AddAnimData(AnimSystem::TguiColor(m_bgMask, c_shade, c_clear, {.time = c_fadeTime}));
    AnimSystem::TguiSizeDelta(
        GetGameObject("Scroll"), std::nullopt, c_rolledUp,
        {.time = c_fadeTime, .callBack = [=, this] { animComplete(this, callBack, objs); }});
    co_return;
}
