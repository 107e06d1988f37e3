/*
 * Opens and closes the board with two animations side by side, a fade of the mask and a move of
 * the board. Both coroutines return at once; it is the end of the move that reports completion.
 */
#include "game/fight/hud/DroppingWindow.h"

#include "framework/ui/Window.h"

namespace {

constexpr Vector3 c_above{0, 1000, 0};
constexpr Color c_clear{0, 0, 0, 0};
constexpr Color c_dark{0, 0, 0, 0.7f};
constexpr float c_time = 0.3f;

}  // namespace

Routine DroppingWindow::EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    AudioPlayManager::PlaySFX2D("UI_WoodFall");
    AnimSystem::TguiColor(m_bgMask, c_clear, c_dark, {.time = c_time});
    AnimSystem::TguiMove(m_uiRoot, c_above, Vector3(0),
                         {.time = c_time, .interp = InterpType::OutBack, .callBack = [=, this] {
                              // Captured by copy, because the coroutine's parameters are gone by
                              // the time the move ends.
                              animComplete(this, callBack, objs);
                          }});
    co_return;
}

Routine DroppingWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    AudioPlayManager::PlaySFX2D("UI_WoodFall", 0.5f, 0.2f, 1.5f);
    // A close can come while the board is still dropping, and the entry's animations would then
    // pull against these.
    AnimSystem::StopAnim(m_bgMask);
    AnimSystem::StopAnim(m_uiRoot);
    AnimSystem::TguiColor(m_bgMask, c_dark, c_clear, {.time = c_time});
    // Without a start value the board leaves from wherever it is, so a close in mid-drop does not
    // jump.
    AnimSystem::TguiMove(m_uiRoot, std::nullopt, c_above,
                         {.time = c_time, .interp = InterpType::InBack, .callBack = [=, this] {
                              animComplete(this, callBack, objs);
                          }});
    co_return;
}
