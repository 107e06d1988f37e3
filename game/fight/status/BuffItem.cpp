/*
 * Keeps one buff icon in step with its buff. The first UpdateItem loads the table row, the picture
 * and the split description; every call then adds a change to the stacks and copies the remaining
 * turns. ReleaseItem undoes this, so that the next UpdateItem starts afresh.
 */
#include "game/fight/status/BuffItem.h"

#include "base/PlainText.h"
#include "framework/ui/Window.h"
#include "game/fight/hud/Pulse.h"
#include "game/model/SafeAdd.h"
#include "game/model/fight/FightCharacterBase.h"
#include "game/model/rows/FightRows.h"

namespace {

// Placeholders in descriptions.
constexpr const char* c_buffCount = "BuffCount";
constexpr const char* c_buffTime = "BuffTime";

void PulsePart(const Ref<GameObject>& part) {
    Pulse(part, 1.3f, 0.5f, 0.5f);
}

}  // namespace

std::string BuffItem::CreatBuffIconName(const BuffDataGenerate& row) {
    // Without an icon of its own, a row with the key Poison gets "CLT_buff_Poison".
    return row.m_Icon.empty() ? "CLT_buff_" + row.m_key : row.m_Icon;
}

void BuffItem::OnInit() {
    go_img = GetGameObject("Img");
    go_time = GetGameObject("Time");
    go_count = GetGameObject("Num");
}

void BuffItem::UpdateItem(const FightBuffInfo& buff, int countChange) {
    if (!isInit) {
        data = DataGenerateManager<BuffDataGenerate>::GetData(buff.key);
        UpdateIcon(CreatBuffIconName(*data));
        const std::string description = Localize(data->m_Description);
        // "Deals |BuffCount| damage" becomes three pieces, and GetDescription swaps the middle one
        // for the number. The pieces are views into the local description, hence the copy into
        // strings.
        const std::vector<std::string_view> pieces = PlainText::Split(description, '|');
        descriptionArray.assign(pieces.begin(), pieces.end());
        AnimSystem::TguiAlpha(GetGameObject(), 0, 1, {.time = 0.5f});
        isInit = true;
    }
    // Takes a change, not a total: calls with 3 and then -1 leave 2. The turns are simply
    // replaced.
    count = SafeAdd(count, countChange);
    time = buff.time;
    go_count->SetActive(data->m_NumberChange);  // a buff that doesn't stack would always say 1
    SetText("Num", std::to_string(count));
    SetActive("TimeBg", data->m_ShowTime);
    SetText("Time", std::to_string(time));
}

void BuffItem::ReleaseItem() {
    isInit = false;
    data = nullptr;
    ClearNum();
    AnimSystem::StopAnim(GetGameObject());
    // A pulse stopped halfway would leave its part enlarged, so the scale goes back to 1.
    for (const Ref<GameObject>& part : {go_img, go_time, go_count}) {
        AnimSystem::StopAnim(part);
        part->SetLocalScale(Vector3(1));
    }
}

std::string BuffItem::GetDescription() const {
    std::string l_description = Localize(data->m_Name) + ":\n";
    for (const std::string& piece : descriptionArray)
        l_description += piece == c_buffCount  ? std::to_string(count)
                         : piece == c_buffTime ? std::to_string(time)
                                               : piece;
    return l_description;
}

void BuffItem::Trigger() {
    PulsePart(go_img);
}

void BuffItem::TimeChange() {
    PulsePart(go_time);
}

void BuffItem::CountChange() {
    PulsePart(go_count);
}
