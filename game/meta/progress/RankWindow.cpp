#include "game/meta/progress/RankWindow.h"

#include "engine/render/Screen.h"
#include "framework/ui/Window.h"
#include "framework/ui/camera/CameraFade.h"
#include "game/meta/progress/RankItem.h"
#include "game/meta/progress/RankRewardItem.h"
#include "game/model/records/LoginRecords.h"
#include "game/model/records/ProgressRecords.h"
#include "game/model/records/SendRecord.h"
#include "game/run/bar/GamePlayerStateWindow.h"

namespace {

constexpr size_t c_rewardSlots = 4;

// A part that drops in from above, and is pulled up again.
struct HangingPart {
    const char* name;
    Vector3 above;
    Vector3 rest;
    float time;
    float enterDelay;
    float exitDelay;
};

// In the order in which they arrive.
std::vector<HangingPart> GetHangingParts() {
    const Vector3 aboveScreen(0, Screen::GetHeight(), 0);
    const Vector3 planks(0, 29.4f, 0), textOnThem(20, 342, 0);
    return {{"TitleBg", {0, 196, 0}, {0, 0, 0}, 0.3f, 0.4f, 0.1f},
            {"OthersContainer", aboveScreen, planks, 0.5f, 0.5f, 0.1f},
            {"Text_Empty", aboveScreen + textOnThem - planks, textOnThem, 0.5f, 0.5f, 0.1f},
            {"MineBg", aboveScreen, {10.7f, 54, 0}, 0.5f, 0.7f, 0}};
}

// The title hangs where the top bar has the name.
void ShowPlayerName(bool show) {
    if (const auto bar = UIManager::GetUI<GamePlayerStateWindow>()) bar->ShowPlayerName(show);
}

}  // namespace

void RankWindow::OnOpen() {
    isOpen = true;
    reply.Attach(*this);
    AddOnClickListener("Button_up", [this] { SetPageNum(pageNum - 1); });
    AddOnClickListener("Button_down", [this] { SetPageNum(pageNum + 1); });
    AddOnClickListener("Btn_Close", [this] { Close(); });
    AddOnClickListener("Btn_Change", [this] { ChangeRankType(static_cast<RankType>(int(rankType) + 1)); });
    AddEventListener<GetRankData2Client>({this, &RankWindow::OnRankData});
    // After a reconnection the shown page is asked for anew: the answer to the first request may be lost.
    AddEventListener<UserData2Client>([this] { SetPageNum(pageNum); });
    RefreshWindow();
    ChangeRankType(RankType::Weekly);
    ShowPlayerName(false);
}

void RankWindow::OnClose() {
    isOpen = false;
    ShowPlayerName(true);
    CleanUp();
    rankItems.clear();
    rankRewardItems.clear();
}

// --- Asking the server

void RankWindow::ChangeRankType(RankType type) {
    rankType = EnumName(type) == c_AllrankeTypeMax ? RankType::Weekly : type;
    SetPageNum(0);
    ShowTitle();
}

void RankWindow::ShowTitle() {
    SetTextByLanguagePath("Title", "UI/RankWindow/" + EnumName(rankType));
    SetText("Text_clear", rankType == RankType::Weekly ? Localize("UI/RankWindow/RankClear") : "");
}

void RankWindow::SetPageNum(int page) {
    pageNum = std::max(0, std::min(page, maxPage));
    SetActive("waiting", true);
    reply.Start({this, &RankWindow::OnRefused});
    SendRecord(GetRankData2Server{rankType, pageNum});
}

void RankWindow::OnRankData(const Ptr<GetRankData2Client>& e) {
    if (e->code != 0) return OnRefused();
    if (e->page != pageNum || e->rankType != rankType) return;
    reply.Stop();
    shownType = e->rankType;
    rank = e->rank;
    selfData = e->self;
    shownPage = e->page;
    maxPage = e->maxPage;
    rewardDatas = e->rewardDatas;
    RefreshWindow();
}

void RankWindow::OnRefused() {
    reply.Stop();
    pageNum = shownPage;
    rankType = shownType;
    ShowTitle();
    SetActive("waiting", false);
}

// --- Drawing

void RankWindow::RefreshWindow() {
    SetActive("waiting", false);
    SetText("PageNum", Concat(shownPage + 1, "/", maxPage + 1));
    SetButtonInteractable("Button_up", shownPage > 0);
    SetButtonInteractable("Button_down", shownPage < maxPage);
    ShowRows();
    ShowRewards();
    if (selfData)
        ShowOwnPlace();
    else
        Logger::Warning("selfData 是 空");
}

void RankWindow::ShowRows() {
    SetActive("Text_Empty", selfData && rank.empty());
    while (std::ssize(rankItems) < c_rankNum)
        rankItems.push_back(CreateItem<RankItem>("RankItem", "OthersContainer"));
    for (int i = 0; i < c_rankNum; ++i) {
        if (i < std::ssize(rank))
            rankItems[i]->InitItem(rank[i], shownPage * c_rankNum + i + 1, this);
        else
            rankItems[i]->InitItem(nullptr, i, this);
    }
}

void RankWindow::ShowRewards() {
    SetActive("Text_title_Reward", !rewardDatas.empty());
    SetActive("Text_NoReward", selfData && rewardDatas.empty());
    while (rankRewardItems.size() < c_rewardSlots)
        rankRewardItems.push_back(CreateItem<RankRewardItem>("RankRewardItem", "Rewards"));
    for (size_t i = 0; i < c_rewardSlots; ++i)
        rankRewardItems[i]->InitItem(selfData && i < rewardDatas.size() ? rewardDatas[i] : nullptr);
}

void RankWindow::ShowOwnPlace() {
    const int place = selfData->rank;
    SetActive("NoRank", place < 0);
    SetActive("RankBg", place >= 0);
    SetText("Text_score", std::to_string(selfData->score));
    if (place < 0) return;
    SetText("Text_rank", place > c_maxRank ? Concat(c_maxRank, "+") : std::to_string(place));
    SetImageSprite("RankBg", "CLT_UI_RankBG" + RankItem::GetMedal(place, "Gray"));
}

// --- Animations

Routine RankWindow::EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    const std::vector<HangingPart> parts = GetHangingParts();
    for (const HangingPart& part : parts) {
        AnimOptions options{.time = part.time, .delayTime = part.enterDelay, .interp = InterpType::OutBack};
        if (&part == &parts.back()) options.callBack = [=, this] { animComplete(this, callBack, objs); };
        AddAnimData(AnimSystem::TguiMove(GetGameObject(part.name), part.above, part.rest, options));
    }
    for (const float delay : {0.5f, 0.7f})
        AudioPlayManager::PlaySFX2D("UI_WoodFall", 1, delay);
    co_return;
}

Routine RankWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    for (const float delay : {0.6f, 0.2f})
        AudioPlayManager::PlaySFX2D("UI_WoodFall", 1, delay, 1.5f);
    CleanAnim();
    for (const HangingPart& part : GetHangingParts())
        AddAnimData(AnimSystem::TguiMove(
            GetGameObject(part.name), std::nullopt, part.above,
            {.time = part.time, .delayTime = part.exitDelay, .interp = InterpType::InBack}));
    Timer::DelayCallBack(this, 0.2f, [] { CameraFade::FadeInToOut(0.3f, 0, 0.3f); });
    Timer::DelayCallBack(this, 0.5f, [=, this] { animComplete(this, callBack, objs); });
    co_return;
}
