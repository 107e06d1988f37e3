/*
 * Drops a board with two given texts in from above the screen while the mask darkens, and lifts it
 * out again once its button closes it. Both animations start their tweens and return at once; the
 * end is reported from the callback of the board's move, not of the fade.
 */
#include "game/run/end/UnlockHintWindowWindow.h"

#include "framework/ui/Window.h"

static const Vector3 c_aboveScreen(0, 1000, 0);
static constexpr float c_dropTime = 0.3f;
static constexpr float c_maskAlpha = 0.7f;

void UnlockHintWindowWindow::SetData(const std::string& title, const std::string& content) {
    SetText("Text_Title", title);
    SetText("Text_unlock", content);
}

void UnlockHintWindowWindow::OnOpen() {
    AddOnClickListener("Button_OK", [this] { Close(); });
}

Routine UnlockHintWindowWindow::EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    AudioPlayManager::PlaySFX2D("UI_WoodFall");
    AnimSystem::TguiAlpha(m_bgMask, 0, c_maskAlpha, {.time = c_dropTime});
    AnimSystem::TguiMove(m_uiRoot, c_aboveScreen, Vector3(0),
                         {.time = c_dropTime, .interp = InterpType::OutBack, .callBack = [=, this] {
                              animComplete(this, callBack, objs);
                          }});
    co_return;
}

Routine UnlockHintWindowWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    AudioPlayManager::PlaySFX2D("UI_WoodFall", 0.3f, 0, 1.5f);
    // The entrance may still be running, and two tweens must not move the same board.
    AnimSystem::StopAnim(m_uiRoot);
    AnimSystem::TguiAlpha(m_bgMask, c_maskAlpha, 0, {.time = c_dropTime});
    // No start is given, since the stop above can leave the board anywhere on its way.
    AnimSystem::TguiMove(m_uiRoot, std::nullopt, c_aboveScreen,
                         {.time = c_dropTime, .interp = InterpType::InBack, .callBack = [=, this] {
                              animComplete(this, callBack, objs);
                          }});
    co_return;
}
