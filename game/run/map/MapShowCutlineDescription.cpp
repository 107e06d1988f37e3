/*
 * Fills the legend's pop-up for a room type and scales it in and out while its backdrop fades.
 */
#include "game/run/map/MapShowCutlineDescription.h"

#include "framework/ui/Window.h"
#include "game/run/map/MapWindow.h"

static constexpr float c_animTime = 0.35f;

void MapShowCutlineDescription::Init(MapItemType type) {
    MapWindow::SetMapItemIcon(*this, Image_CutlineIcon->GetComponent<Image>(), type);
    // The texts are found by the enumerator's name, so renaming one needs new language keys.
    SetTextByLanguagePath("Text_Name", "UI/MapWindow/Name_" + EnumName(type));
    Text_ShowDescription->GetComponent<Text>()->SetText(
        Localize("UI/MapWindow/Description_" + EnumName(type)));
}

void MapShowCutlineDescription::Show() {
    // A Hide that is still running would otherwise deactivate the pop-up at its end.
    CleanAnim();
    GetGameObject()->SetActive(true);
    AddAnimData(AnimSystem::Scale(m_root, Vector3(0), Vector3(1),
                                  {.time = c_animTime, .interp = InterpType::OutBack}));
    AddAnimData(AnimSystem::TguiAlpha(m_bg, 0.f, 1, {.time = c_animTime}));
}

void MapShowCutlineDescription::Hide() {
    CleanAnim();
    // With no start value the animation goes on from the current size, so closing during the
    // opening doesn't jump.
    AddAnimData(AnimSystem::Scale(m_root, std::nullopt, Vector3(0), {.time = c_animTime}));
    AddAnimData(AnimSystem::TguiAlpha(m_bg, std::nullopt, 0, {.time = c_animTime, .callBack = [this] {
                                                                  GetGameObject()->SetActive(false);
                                                              }}));
}
