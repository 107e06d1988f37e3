#include "game/meta/progress/StatisticsWindow.h"

#include <algorithm>

#include "engine/render/Screen.h"
#include "framework/ui/Window.h"
#include "game/meta/account/ModifyNicknameWindow.h"
#include "game/model/player/Player.h"

namespace {

constexpr int c_rowsAPage = 6;
const Vector3 c_rest(0);
const Vector3 c_titleAway(0, 196, 0);
const Vector3 c_arrowsAway(0, -161, 0);

// In the order in which they are shown, after the average level.
constexpr std::pair<const char*, int StatisticsData::*> c_counters[] = {
    {"TotalGameNumber", &StatisticsData::totalGameNumber},
    {"TotalNodesPassedNumber", &StatisticsData::totalNodesPassedNumber},
    {"TotalDefeatedBosses", &StatisticsData::totalDefeatedBosses},
    {"TotalDefeatedEnemiesNumber", &StatisticsData::totalDefeatedEnemiesNumber},
    {"normaTotalVictoriesNumber", &StatisticsData::normaTotalVictoriesNumber},
    {"hardTotalVictoriesNumber", &StatisticsData::hardTotalVictoriesNumber},
    {"HeroTotalVictoriesNumber", &StatisticsData::heroTotalVictoriesNumber},
    {"HighestScore", &StatisticsData::highestScore},
    {"TotalDefeatedLittleBosses", &StatisticsData::totalDefeatedLittleBosses},
    {"normalTopLayer", &StatisticsData::normalTopLayer},
    {"hardTopLayer", &StatisticsData::hardTopLayer},
    {"HeroTopLayer", &StatisticsData::heroTopLayer}};

Vector3 AboveScreen() {
    return {0, Screen::GetHeight(), 0};
}

}  // namespace

void StatisticsWindow::OnOpen() {
    AddOnClickListener("Btn_Return", [this] { Close(); });
    AddOnClickListener("Btn_Left", [this] { SetPageNum(pageNum - 1); });
    AddOnClickListener("Btn_Right", [this] { SetPageNum(pageNum + 1); });
    AddOnClickListener("Btn_ReName", [] {
        ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<ModifyNicknameWindow>();
    });
    while (std::ssize(statisticsItems) < c_rowsAPage)
        statisticsItems.push_back(CreateItem<StatisticsItem>("StatisticsItem", "Content"));
    ReadStatistics();
    SetPageNum(0);
    isOpen = true;
}

void StatisticsWindow::OnClose() {
    CleanUp();
    statisticsItems.clear();
    isOpen = false;
}

void StatisticsWindow::ReadStatistics() {
    oneStatisticDatas.clear();
    const Ptr<StatisticsData> data = Player::GetUserData()->statisticsData;
    if (!data) return;
    oneStatisticDatas.push_back({"AverageLevel", TextForm(data->averageLevel)});
    for (const auto& [key, field] : c_counters)
        oneStatisticDatas.push_back({key, std::to_string((*data).*field)});
    maxPage = (int(oneStatisticDatas.size()) - 1) / c_rowsAPage;
}

void StatisticsWindow::SetPageNum(int page) {
    pageNum = std::clamp(page, 0, maxPage);
    UpdateStatistics(pageNum);
}

void StatisticsWindow::UpdateStatistics(int index) {
    auto entry = size_t(index * c_rowsAPage);
    for (const Ref<StatisticsItem>& row : statisticsItems) {
        if (entry < oneStatisticDatas.size())
            row->InitItem(oneStatisticDatas[entry++]);
        else
            row->InitItem();
    }
    SetText("txt_Page", Concat(index + 1, "/", maxPage + 1));
    SetButtonInteractable("Btn_Left", index > 0);
    SetButtonInteractable("Btn_Right", index < maxPage);
}

// --- Animations

void StatisticsWindow::Slide(const char* part, std::optional<Vector3> from, const Vector3& to, float time,
                             float delay, InterpType interp) {
    AddAnimData(AnimSystem::TguiMove(GetGameObject(part), from, to,
                                     {.time = time, .delayTime = delay, .interp = interp}));
}

Routine StatisticsWindow::EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    AudioPlayManager::PlaySFX2D("UI_Window0");
    Slide("TitleBG", c_titleAway, c_rest, 0.3f, 0.4f, InterpType::OutBack);
    Slide("Scroll View", AboveScreen(), c_rest, 0.5f, 0.4f, InterpType::OutBack);
    Slide("arrows", c_arrowsAway, c_rest, 0.3f, 0.6f, InterpType::Default);
    AddAnimData(AnimSystem::TguiAlpha(GetGameObject(), 0.f, 1,
                                      {.callBack = [=, this] { animComplete(this, callBack, objs); }}));
    co_return;
}

Routine StatisticsWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    AudioPlayManager::PlaySFX2D("UI_WoodFall");
    CleanAnim();
    Slide("arrows", std::nullopt, c_arrowsAway, 0.3f, 0, InterpType::Default);
    Slide("TitleBG", std::nullopt, c_titleAway, 0.5f, 0, InterpType::InBack);
    Slide("Scroll View", std::nullopt, AboveScreen(), 0.5f, 0, InterpType::InBack);
    AnimSystem::TguiAlpha(GetGameObject(), 1.f, 0,
                          {.delayTime = 0.5f, .callBack = [=, this] { animComplete(this, callBack, objs); }});
    co_return;
}
