/*
 * Builds one row per difficulty effect from a hidden model and fits the panel's height to the
 * rows. OnOpen has to run before Init, because it fetches the model and the container that Init
 * uses. Both animations move the whole window and report through animComplete once the move has
 * ended.
 */
#include "game/run/story/ShowDifficultyEffectWindow.h"

#include <algorithm>

#include "framework/ui/Window.h"
#include "game/model/run/GameRelicInfo.h"
#include "game/run/story/ShowDifficultyEffectItem.h"

static constexpr size_t c_visibleRows = 3;
static constexpr float c_rowHeight = 172;
static constexpr float c_panelMargin = 190;
static constexpr float c_dropTime = 0.3f;
static constexpr Vector3 c_above{0, 1000, 0};

void ShowDifficultyEffectWindow::OnOpen() {
    AddOnClickListener("Button_Close", [this] { Close(); });
    Content_Obj = GetGameObject("Content");
    Item_Obj = GetGameObject("ShowDifficultyEffectItem");
    Item_Obj->SetActive(false);
}

void ShowDifficultyEffectWindow::Init(const std::vector<Ptr<GameRelicInfo>>& effects) {
    // Each effect has a Guard of its own, so a failure in one row doesn't keep the others from
    // being shown.
    for (const Ptr<GameRelicInfo>& effect : effects)
        Guard("A difficulty effect can't be shown: ", [&] {
            const RelicDataGenerate& relic = *effect->GetData();
            CreateItem<ShowDifficultyEffectItem>(Item_Obj, Content_Obj)->Init(relic);
        });
    SetActive("Arrow", GetItems().size() > c_visibleRows);
    // Two rows give a height of 190 + 172 * 2 = 534. Five are clamped to three, which gives 706,
    // and the arrow appears. An empty list still gets the height of one row.
    const auto rows = float(std::clamp<size_t>(GetItems().size(), 1, c_visibleRows));
    GetRectTransform("Panel")->SetSize(1, c_panelMargin + c_rowHeight * rows);
}

Routine ShowDifficultyEffectWindow::EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    AudioPlayManager::PlaySFX2D("UI_WoodFall");
    const auto end = [=, this] { animComplete(this, callBack, objs); };
    AddAnimData(AnimSystem::TguiMove(GetGameObject(), c_above, Vector3(0),
                                     {.time = c_dropTime, .interp = InterpType::OutBack, .callBack = end}));
    co_return;
}

Routine ShowDifficultyEffectWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    AudioPlayManager::PlaySFX2D("UI_WoodFall", 0.5f, 0.2f, 1.5f);
    // The stored animations go before the exit move starts, so an unfinished drop doesn't compete
    // with it.
    CleanAnim();
    const auto end = [=, this] { animComplete(this, callBack, objs); };
    AnimSystem::TguiMove(GetGameObject(), std::nullopt, c_above,
                         {.time = c_dropTime, .interp = InterpType::InBack, .callBack = end});
    co_return;
}
