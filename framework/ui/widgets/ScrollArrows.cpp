/*
 * Drives a window's two scroll arrows: one call starts an arrow's endless to-and-fro move, the
 * other sets both visible or hidden from the list's current position.
 */
#include "framework/ui/widgets/ScrollArrows.h"

#include "framework/ui/Window.h"

void ScrollArrows::Bob(UIBase& window, const std::string& arrow, const Vector3& from, const Vector3& to) {
    window.AddAnimData(
        AnimSystem::TguiMove(window.GetGameObject(arrow), from, to, {.repeatType = RepeatType::PingPang}));
}

void ScrollArrows::Show(UIBase& window, const std::string& scrollView) {
    constexpr float margin = 0.01f;
    const bool canScroll =
        window.GetRectTransform("Content")->GetSize().y > window.GetRectTransform(scrollView)->GetSize().y;
    const float position = window.GetScrollRect(scrollView)->GetVerticalNormalizedPosition();
    // The position falls towards 0 at the bottom, so at 0.005 the down arrow is already hidden;
    // the margin absorbs small inaccuracies at either end.
    window.SetActive("Image_arrowDown", canScroll && position >= margin);
    window.SetActive("Image_arrowUp", canScroll && position <= 1 - margin);
}
