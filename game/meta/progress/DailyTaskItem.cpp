/*
 * Fills one row of the task list and turns its buttons into requests to the server. Init sets the
 * texts, icon and listeners, after which the window supplies the progress and the permission to
 * reset. Three flags (claimed, complete, may reset) decide which buttons show, and each setter
 * ends in UpdateButtons to keep them in step. Claim and reset leave the row as it is; the window
 * acts on the answer.
 */
#include "game/meta/progress/DailyTaskItem.h"

#include "base/PlainText.h"
#include "framework/ui/Window.h"
#include "game/meta/progress/DailyTaskWindow.h"
#include "game/model/player/PlayerRecords.h"
#include "game/model/records/ProgressRecords.h"
#include "game/model/records/SendRecord.h"
#include "game/model/rows/ProgressRows.h"

namespace {

constexpr float c_appearTime = 0.3f;
// The parts of a new task fade in from left to right, after these delays.
constexpr std::pair<const char*, float> c_fadingParts[] = {{"Text_Name", 0.f},   {"Text_Content", 0.1f},
                                                           {"Image_Coin", 0.2f}, {"Button_Get_Cant", 0.4f},
                                                           {"Button_Get", 0.4f}, {"Text_Progress", 0.6f}};

std::string Describe(const DailyTaskDataGenerate& row) {
    // Chapter, level and layer count from 0 in the table and from 1 in the text, so a stored 2 is
    // shown as 3.
    const std::pair<const char*, std::string> placeholders[] = {
        {"{Chapter}", std::to_string(row.m_Chapter + 1)},
        {"{Difficulty}", Localize(Concat("Game/Data/DefficultyTitle/", int(row.m_Difficulty)))},
        {"{Level}", std::to_string(row.m_level + 1)},
        {"{Layer}", std::to_string(row.m_Layer + 1)}};
    std::string text = Localize(row.m_Describe);
    for (const auto& [placeholder, value] : placeholders)
        text = PlainText::Replace(text, placeholder, value);
    return text;
}

std::string GetAwardIcon(const DailyTaskDataGenerate& row) {
    const auto type = static_cast<UserRewardType>(int(row.m_AwardType));  // has the same first values
    return UserRewardData::GetRewardTypeIcon(type, row.m_CardPackageID);
}

}  // namespace

void DailyTaskItem::Init(const Ref<DailyTaskWindow>& window, const Ptr<DailyTaskDataGenerate>& row,
                         bool isClaimed, bool isNewTask) {
    win = window;
    // Set before the calls below, since GetTitle and UpdateButtons read it.
    data = row;
    RemoveAllListener();  // a replaced task is set up in place
    reply.Attach(*this);
    AddOnClickListener("Button_Get", {this, &DailyTaskItem::Claim});
    AddOnClickListener("Button_Reset", [this] { SendRecord(DailyTaskReset2Server{data->m_key}); });
    ShowNewMark(isNewTask);
    // Progress and the reset permission still belong to the row's former task at this point. The
    // caller has to follow with SetProgress and UpdateResetButton, as ShowTask does.
    SetGet(isClaimed);
    SetText("Text_Name", GetTitle());
    SetText("Text_Content", Describe(*row));
    SetText("Text_Coin", std::to_string(row->m_AwardNumber));
    SetImageSprite("Image_Coin", GetAwardIcon(*row));
}

// Growth tasks share one title, which takes the number at the end of their key.
std::string DailyTaskItem::MakeTitle(const DailyTaskDataGenerate& row) {
    if (row.m_key.find("Growth") == std::string::npos) return Localize(row.m_Name);
    // A key that ends in "Growth_12" puts "12" in the title. Without an underscore, rfind gives
    // npos, adding 1 wraps to 0, and the whole key is used.
    return Localize(row.m_Name, {row.m_key.substr(row.m_key.rfind('_') + 1)});
}

void DailyTaskItem::ShowNewMark(bool isNewTask) {
    // A fade still running for the former task would overwrite the alpha values set below.
    CleanAnim();
    SetActive("Image_NewTask", isNewTask);
    for (const auto& [part, delay] : c_fadingParts) {
        // A pooled row may have been closed in the middle of its fade.
        for (const Ref<Graphic>& graphic : GetGameObject(part)->GetComponentsBelow<Graphic>(true))
            graphic->SetAlpha(isNewTask ? 0 : 1);
        // The parts are already invisible during their delay. The last one, the progress text,
        // starts at 0.6 seconds and is fully visible at 0.9.
        if (isNewTask)
            AddAnimData(AnimSystem::TguiAlpha(GetGameObject(part), 0.f, 1,
                                              {.time = c_appearTime, .delayTime = delay}));
    }
    if (isNewTask)
        AddAnimData(AnimSystem::Scale(GetGameObject("Image_NewTask"), Vector3(0), Vector3(1),
                                      {.time = c_appearTime, .interp = InterpType::OutBack}));
}

void DailyTaskItem::SetProgress(int now) {
    SetText("Text_Progress", Concat(now, "/", data->m_MaxCount));
    isCompleteProgress = now >= data->m_MaxCount;
    // A count of 3 out of 4 fills 0.75. A complete task takes the fixed 1, so a count above the
    // maximum doesn't overfill and a maximum of 0 isn't divided by.
    SetImageFillAmount("Fill", isCompleteProgress ? 1 : float(now) / float(data->m_MaxCount));
    UpdateButtons();
}

void DailyTaskItem::SetGet(bool isClaimed) {
    isGet = isClaimed;
    UpdateButtons();
}

void DailyTaskItem::UpdateButtons() {
    // Exactly one of these two buttons shows at a time.
    SetActive("Button_Get", CanClaim());
    SetActive("Button_Get_Cant", !CanClaim());
    // It would throw away a reward that is due.
    SetActive("Button_Reset", canReset && data->m_IsDailyTask && !CanClaim());
}

void DailyTaskItem::UpdateResetButton(bool isAllowed) {
    canReset = isAllowed;
    UpdateButtons();
}

void DailyTaskItem::Claim() {
    // A further tap is dropped while an answer is due. If the claim is refused, the window calls
    // EndClaim, which frees the button again.
    if (!CanClaim() || reply.IsRunning()) return;
    reply.Start();
    SendRecord(GetDaliyTaskAward2Service{data->m_key});
}
