#include "game/meta/progress/RankItem.h"

#include "framework/ui/Window.h"
#include "game/meta/progress/RankWindow.h"
#include "game/model/player/PlayerRecords.h"

std::string RankItem::GetMedal(int place, const std::string& otherwise) {
    constexpr const char* medals[] = {"Gold", "Silver", "Bronze"};
    return place >= 1 && place <= std::ssize(medals) ? medals[place - 1] : otherwise;
}

void RankItem::InitItem(const Ptr<RankUserData>& entry, int number, const Ref<RankWindow>& window) {
    rankUserData = entry;
    index = number;
    for (const char* part : {"index", "name", "score", "mode"})
        SetActive(part, bool(entry));
    for (const char* part : {"Chain", "Chain2"})
        SetActive(part, number % RankWindow::c_rankNum == 1);
    SetActive("Light", entry && window && window->selfData && entry->rank == window->selfData->rank);
    SetImageSprite("IndexBg", "CLT_UI_Rank" + GetMedal(entry ? number : 0, "Normal"));
    if (!entry) return;
    SetText("index", std::to_string(number));
    GetText("name")->SetText(entry->userNickName);  // as typed: SetText would turn "\n" into a line break
    SetText("score", std::to_string(entry->score));
    SetTextByLanguagePath("mode", "UI/RankWindow/" + EnumName(entry->gamePlayMode));
    SetTextByLanguagePath("diff", "UI/SelectDifficultyWindow/" + EnumName(entry->difficulty));
}
