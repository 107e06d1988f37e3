/*
 * Shows one profession as a card, or a "coming soon" card if the key is empty, and passes a tap on
 * to the window. The window in turn calls Fold to narrow or widen the card, between the two sizes
 * that InitItem works out.
 */
#include "game/run/setup/ProfessionInfoItem.h"

#include "engine/ui/layout/AspectRatioFitter.h"
#include "framework/ui/Window.h"
#include "game/model/rows/FightRows.h"
#include "game/run/setup/SelectDifficultyWindow.h"

static constexpr const char* c_comingSoon = "UI/SelectDifficultyWindow/ComingSoon";

void ProfessionInfoItem::InitItem(const std::string& professionKey,
                                  const Ref<SelectDifficultyWindow>& window) {
    key = professionKey;
    selectDifficultyWindow = window;
    UpdateItem();
    const float height = GetRectTransform()->GetParentRect()->GetHeight();
    // The width follows from the height: a ratio of 0.52 and a height of 1000 give (0.52 - 0.02) *
    // 1000 = 500.
    bigSize = {(GetPart<AspectRatioFitter>("Root")->GetAspectRatio() - 0.02f) * height, height};
    smallSize = {0, height};
    GetRectTransform()->SetSizeDelta(bigSize);
    AddOnClickListener("Border", {this, &ProfessionInfoItem::SelectProfession});
}

void ProfessionInfoItem::UpdateItem() {
    data = key.empty() ? nullptr : DataGenerateManager<ProfessionDataGenerate>::GetData(key);
    SetTextByLanguagePath("Name", data ? data->m_Name : c_comingSoon);
    // The key is part of the sprite's name: "Hunter" gives "CLT_ProfessionInfo_Hunter", and a card
    // without data gets "CLT_ProfessionInfo_Lock".
    SetImageSprite("Picture", "CLT_ProfessionInfo_" + (data ? key : "Lock"));
}

void ProfessionInfoItem::SelectProfession() {
    if (key.empty())
        MiniHintWindow::ShowHint(c_comingSoon);
    else
        selectDifficultyWindow->UpdateProfessionInfo(this);
}

void ProfessionInfoItem::Fold(bool isFolded) {
    CleanAnim();
    AddAnimData(AnimSystem::TguiSizeDelta(GetGameObject(), std::nullopt, isFolded ? smallSize : bigSize,
                                          {.time = 0.3f}));
}
