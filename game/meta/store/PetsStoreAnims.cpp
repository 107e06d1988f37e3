// How the pets store unfolds: the pet rises in the middle, the list slides out to the left, and the board
// with the skills swings round on the right.
#include "framework/ui/Window.h"
#include "framework/ui/camera/CameraFade.h"
#include "game/meta/store/PetsItem.h"
#include "game/meta/store/PetsStoreWindow.h"

namespace {

// In these pairs the first place is the folded one. Opening moves from the first to the second,
// closing moves back.
constexpr Vector3 c_listIn{-500, -60, 0}, c_listOut{-800, -60, 0};
constexpr Vector3 c_petLow{0, -500, 0}, c_petPlace{-280, -15, 0};
constexpr Vector3 c_framesIn{-250, 52, 0}, c_framesOut{-445, 52, 0};
// The board turns in two halves that meet at 90 degrees. There it is seen edge-on, so its front
// and back can be swapped unnoticed.
constexpr Vector3 c_boardClosed{0, 145, 0}, c_boardEdgeOn{0, 90, 0}, c_boardOpen{0, 0, 0};
constexpr Vector3 c_petNear{1.2f, 1.2f, 1.2f};
constexpr float c_halfTurnTime = 0.2f;
constexpr float c_foldTime = 0.5f;
constexpr float c_fadeTime = 0.3f;

}  // namespace

Routine PetsStoreWindow::EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    // The list stays inactive until the pet has arrived, and ExitAnim reads that to tell whether
    // there is anything to fold.
    SetActive("Left", false);
    ShowBack(true);
    GetGameObject("Right")->SetLocalEulerAngles(c_boardClosed);
    AudioPlayManager::PlaySFX2D("UI_WoodFall");
    const Ref<GameObject> middle = GetGameObject("Middle");
    AnimSystem::StopAnim(middle);
    AnimSystem::Scale(middle, c_petNear, Vector3(1), {.interp = InterpType::OutQuad});
    AnimSystem::TguiMove(middle, c_petLow, c_petPlace, {.interp = InterpType::OutBack, .callBack = [=, this] {
                                                            // The window may have begun to close while the pet
                                                            // was rising. Unfolding would then work against
                                                            // ExitAnim, so it is left out, but completion is
                                                            // reported either way.
                                                            if (windowStatus == WindowStatus::OpenAnim) {
                                                                OpenLeft();
                                                                OpenRight();
                                                            }
                                                            animComplete(this, callBack, objs);
                                                        }});
    co_return;
}

Routine PetsStoreWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    AudioPlayManager::PlaySFX2D("UI_WoodFall", 1, 0.2f, 1.5f);
    // Whoever leaves at once finds nothing unfolded yet.
    if (GetGameObject("Left")->IsActiveSelf()) {
        CloseRight();
        CloseLeft();
    }
    // The board needs 0.2 + 0.2 = 0.4 seconds to turn over, so it is done before the pet sinks at
    // 0.5.
    Timer::DelayCallBack(this, c_foldTime, [this] {
        const Ref<GameObject> middle = GetGameObject("Middle");
        AnimSystem::Scale(middle, Vector3(1), c_petNear, {.interp = InterpType::InQuad});
        AnimSystem::TguiMove(middle, c_petPlace, c_petLow, {.interp = InterpType::InBack});
        CameraFade::FadeInToOut(c_fadeTime, 0, c_fadeTime);
    });
    // The window counts as closed after 0.5 + 0.3 = 0.8 seconds, when the first part of the camera
    // fade is over.
    Timer::DelayCallBack(this, c_foldTime + c_fadeTime, [=, this] { animComplete(this, callBack, objs); });
    co_return;
}

void PetsStoreWindow::SelectAnim(const Ref<PetsItem>& item) {
    CloseLeft();
    CloseRight();
    // At 0.52 seconds the board has shown its back for a while, so the texts and buttons change
    // out of sight before both sides open again.
    Timer::DelayCallBack(this, 0.52f, [this, item] {
        // OnClose clears the selection, so null means that the window was closed during the delay
        // and there is nothing left to fill.
        if (!currentSelectItem) return;
        OnSelectItem(item);
        OpenLeft();
        OpenRight();
    });
}

void PetsStoreWindow::OpenLeft() {
    const Ref<GameObject> list = GetGameObject("Left");
    list->SetActive(true);
    // A closing move still under way would go on pulling the list in.
    AnimSystem::StopAnim(list);
    AnimSystem::TguiMove(list, c_listIn, c_listOut, {.interp = InterpType::OutQuad});
}

void PetsStoreWindow::CloseLeft() {
    const Ref<GameObject> list = GetGameObject("Left");
    AnimSystem::StopAnim(list);
    // The list is switched off only at the end, so that its way in can be seen.
    AnimSystem::TguiMove(list, c_listOut, c_listIn,
                         {.interp = InterpType::OutQuad, .callBack = [list] { list->SetActive(false); }});
}

void PetsStoreWindow::ShowBack(bool isShown) {
    // The buttons belong to the front, so they are hidden as long as the back shows.
    SetActive("Back", isShown);
    SetActive("Buttons", !isShown);
}

void PetsStoreWindow::OpenRight() {
    const Ref<GameObject> board = GetGameObject("Right");
    // Both frames start folded. The second one slides 0.2 seconds later than the first, and until
    // then it would stand wherever it was last left.
    for (const char* frame : {"Image_Level_Current", "Image_Level_Next"})
        SetAnchoredPosition(frame, c_framesIn.x, c_framesIn.y);
    // Runs when the board is edge-on. The swap to the front has to come before the second half of
    // the turn, which brings it into view.
    const auto showFront = [this, board] {
        ShowBack(false);
        AnimSystem::Rotate(board, c_boardEdgeOn, c_boardOpen,
                           {.time = c_halfTurnTime, .interp = InterpType::OutBounce, .callBack = [board] {
                                // Settles the board at exactly 0 after the bounce, the angle from
                                // which CloseRight sets out.
                                board->SetLocalEulerAngles(c_boardOpen);
                            }});
        AnimSystem::TguiMove(GetGameObject("Image_Level_Current"), c_framesIn, c_framesOut,
                             {.time = 0.35f, .interp = InterpType::OutQuad});
        AnimSystem::TguiMove(GetGameObject("Image_Level_Next"), c_framesIn, c_framesOut,
                             {.time = 0.4f, .delayTime = c_halfTurnTime, .interp = InterpType::OutQuad});
    };
    AnimSystem::StopAnim(board);
    AnimSystem::Rotate(board, c_boardClosed, c_boardEdgeOn,
                       {.time = c_halfTurnTime, .interp = InterpType::InQuad, .callBack = showFront});
}

void PetsStoreWindow::CloseRight() {
    const Ref<GameObject> board = GetGameObject("Right");
    for (const char* frame : {"Image_Level_Current", "Image_Level_Next"})
        AnimSystem::TguiMove(GetGameObject(frame), c_framesOut, c_framesIn,
                             {.time = 0.25f, .interp = InterpType::InQuad});
    // The mirror image of showFront: the back takes over at 90 degrees, then the board turns on to
    // 145.
    const auto showBack = [this, board] {
        ShowBack(true);
        AnimSystem::Rotate(board, c_boardEdgeOn, c_boardClosed,
                           {.time = c_halfTurnTime, .interp = InterpType::OutQuad, .callBack = [this] {
                                // Starts at about 0.4 seconds and is kept for 0.5, so in
                                // SelectAnim it plays across the change of pet at 0.52.
                                PlayEffect("EFX_UI_Pet_Switching", "Middle", c_foldTime);
                            }});
    };
    AnimSystem::StopAnim(board);
    AnimSystem::Rotate(board, c_boardOpen, c_boardEdgeOn,
                       {.time = c_halfTurnTime, .interp = InterpType::InQuad, .callBack = showBack});
}
