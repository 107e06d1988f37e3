#include "game/cards/browser/AllCardBg.h"

#include <algorithm>
#include <cmath>

#include "engine/input/PointerInput.h"
#include "engine/scene/GameObject.h"
#include "game/cards/hand/CardContainer.h"

namespace {

constexpr int c_showNum = 5;  // cards that fit without scrolling
constexpr float c_scrollPerUnit = 0.01f;
// A press is a drag once it moves this far in one frame, or, however slowly, in all.
constexpr float c_dragLimit = 0.04f;
constexpr float c_slowDragLimit = 0.3f;

}  // namespace

void AllCardBg::BegionDrag() {
    isDrag = true;
    pressPosX = lastInputPosX = PointerInput::GetPosition().x;
}

void AllCardBg::EndDrag() {
    isDrag = isDraged = false;
}

void AllCardBg::EachFrame() {
    if (!isDrag) return;
    if (PointerInput::GetTouches().empty()) return EndDrag();  // the release went elsewhere
    const int hiddenCards = CardContainer::GetInstance()->GetManyCardCount() - c_showNum;
    if (hiddenCards <= 0) return;

    const float x = PointerInput::GetPosition().x;
    const float step = (x - std::exchange(lastInputPosX, x)) * c_scrollPerUnit;
    if (std::abs(step) > c_dragLimit || std::abs(x - pressPosX) * c_scrollPerUnit > c_slowDragLimit)
        isDraged = true;

    const float limit = float(hiddenCards) * cardSpacing / 2;
    Vector3 position = content->GetLocalPosition();
    position.x = std::clamp(position.x + step, -limit, limit);
    content->SetLocalPosition(position);
}
