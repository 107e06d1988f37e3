#include "engine/ui/controls/ScrollRect.h"

#include <algorithm>
#include <cmath>

#include "base/GameTime.h"
#include "engine/ui/controls/TemplateMethods.h"
#include "engine/ui/layout/Layout.h"

namespace {

// What is pulled beyond the end follows less and less, and never by more than the view's size.
float Stretched(float beyond, float viewSize) {
    if (viewSize <= 0) return 0;
    return (1 - 1 / (std::abs(beyond) * 0.55f / viewSize + 1)) * viewSize * (beyond < 0 ? -1.0f : 1.0f);
}

// How far a range has to move so that it covers the view again, or lies at its beginning when it is smaller.
float Overhang(float contentMin, float contentMax, float viewMin, float viewMax, bool beginsAtMax) {
    if (contentMax - contentMin <= viewMax - viewMin)
        return beginsAtMax ? viewMax - contentMax : viewMin - contentMin;
    if (contentMin > viewMin) return viewMin - contentMin;
    if (contentMax < viewMax) return viewMax - contentMax;
    return 0;
}

}  // namespace

RectTransform& ScrollRect::GetViewport() const {
    return viewport ? *viewport : RectTransform::Of(*GetGameObject());
}

// The content's rectangle in the space of the viewport.
Rect ScrollRect::GetContentRect() const {
    GameObject& view = *GetViewport().GetGameObject();
    Vector2 low(INFINITY, INFINITY), high(-INFINITY, -INFINITY);
    for (const Vector3& corner : content->GetWorldCorners()) {
        Vector2 point(view.WorldToLocal(corner));
        low = glm::min(low, point);
        high = glm::max(high, point);
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

// What has to be added to the move so that the content does not leave the view.
Vector2 ScrollRect::GetOverhang(Vector2 move) const {
    if (movement == ScrollMovement::Unrestricted) return {0, 0};
    Rect shown = GetContentRect(), view = GetViewport().GetRect();
    Vector2 overhang(0, 0);
    if (horizontal)
        overhang.x = Overhang(shown.x + move.x, shown.Right() + move.x, view.x, view.Right(), false);
    if (vertical) overhang.y = Overhang(shown.y + move.y, shown.Top() + move.y, view.y, view.Top(), true);
    return overhang;
}

void ScrollRect::SetContentAnchoredPosition(Vector2 position) {
    if (content) content->SetAnchoredPosition(position);
}

void ScrollRect::Move(Vector2 position) {
    Vector2 now = content->GetAnchoredPosition();
    if (!horizontal) position.x = now.x;
    if (!vertical) position.y = now.y;
    if (position != now) SetContentAnchoredPosition(position);
}

Vector2 ScrollRect::GetNormalizedPosition() const {
    if (!content) return {0, 0};
    Rect shown = GetContentRect(), view = GetViewport().GetRect();
    Vector2 spare(shown.width - view.width, shown.height - view.height);
    Vector2 before(view.x - shown.x, view.y - shown.y);
    // A list that fits is at its beginning: left and top.
    return {spare.x > 0.01f ? before.x / spare.x : 0, spare.y > 0.01f ? before.y / spare.y : 1};
}

void ScrollRect::SetNormalizedPosition(int axis, float position) {
    if (!content) return;
    Layout::Run();  // the content may have been filled in this very frame
    Rect shown = GetContentRect(), view = GetViewport().GetRect();
    float spare = axis == 0 ? shown.width - view.width : shown.height - view.height;
    if (spare <= 0) return;
    float start = axis == 0 ? view.x - shown.x : view.y - shown.y;
    Vector2 target = content->GetAnchoredPosition();
    target[axis] += start - position * spare;
    velocity[axis] = 0;
    SetContentAnchoredPosition(target);
}

void ScrollRect::OnBeginDrag(const PointerEventData& data) {
    if (!content) return;
    isDragging = true;
    dragPointer = data.pointer;
    velocity = {0, 0};
    // The content stays under the finger, also for the way it took to tell a drag from a tap.
    dragStart = GetViewport().FromScreenPoint(data.pressPosition);
    contentStart = content->GetAnchoredPosition();
}

void ScrollRect::OnDrag(const PointerEventData& data) {
    if (!isDragging || !content || data.pointer != dragPointer) return;
    Vector2 target = contentStart + GetViewport().FromScreenPoint(data.position) - dragStart;
    Vector2 overhang = GetOverhang(target - content->GetAnchoredPosition());
    target += overhang;
    if (movement == ScrollMovement::Elastic)
        for (int axis = 0; axis < 2; ++axis)
            if (overhang[axis] != 0) target[axis] -= Stretched(overhang[axis], GetViewport().GetSize()[axis]);
    Move(target);
}

void ScrollRect::OnEndDrag(const PointerEventData& data) {
    if (data.pointer == dragPointer) isDragging = false;
}

void ScrollRect::OnScroll(const PointerEventData& data) {
    if (!content) return;
    // The wheel turns a list that only goes sideways, too.
    Vector2 steps = data.scroll;
    if (horizontal && !vertical && steps.x == 0) steps.x = steps.y;
    Vector2 way(steps.x, -steps.y);
    way *= scrollSensitivity;
    velocity = {0, 0};
    Move(content->GetAnchoredPosition() + way + GetOverhang(way));
}

void ScrollRect::WhenEnabled() {
    Layout::OnSettled += {this, &ScrollRect::WatchSizes};
    if (content) lastContentPosition = content->GetAnchoredPosition();
}

void ScrollRect::WhenDisabled() {
    Layout::OnSettled -= {this, &ScrollRect::WatchSizes};
    isDragging = false;
    velocity = {0, 0};
}

void ScrollRect::WatchSizes() {
    Vector2 view = GetViewport().GetSize();
    Vector2 size = content ? content->GetSize() : Vector2(0, 0);
    if (view == knownViewSize && size == knownContentSize) return;
    knownViewSize = view;
    knownContentSize = size;
    Rebuild();
}

void ScrollRect::LateFrame() {
    if (!content) return;
    float seconds = GameTime::GetUnscaledDeltaTime();
    Vector2 position = content->GetAnchoredPosition();
    if (isDragging && seconds > 0) {
        // The speed at the release is that of the last few frames.
        Vector2 speed = (position - lastContentPosition) / seconds;
        velocity += (speed - velocity) * std::min(seconds * 10, 1.0f);
    } else if (seconds > 0) {
        Vector2 overhang = GetOverhang({0, 0});
        Vector2 target = position;
        for (int axis = 0; axis < 2; ++axis) {
            if (std::abs(overhang[axis]) > 0.01f && movement == ScrollMovement::Elastic) {
                velocity[axis] = 0;
                float way = 1 - std::exp(-seconds / std::max(elasticity, 0.001f));
                target[axis] += std::abs(overhang[axis]) < 0.5f ? overhang[axis] : overhang[axis] * way;
            } else if (velocity[axis] != 0) {
                velocity[axis] *= inertia ? std::pow(decelerationRate, seconds) : 0;
                if (std::abs(velocity[axis]) < 1) velocity[axis] = 0;
                target[axis] += velocity[axis] * seconds;
            }
        }
        if (movement == ScrollMovement::Clamped) target += GetOverhang(target - position);
        Move(target);
    }
    lastContentPosition = content->GetAnchoredPosition();
    ReportPosition();
}

void ScrollRect::ReportPosition() {
    Vector2 position = GetNormalizedPosition();
    if (position == reportedPosition) return;
    reportedPosition = position;
    Ref<ScrollRect> self = this;  // a listener may destroy it
    onValueChanged(position);
    if (self) TemplateMethods::Call(*this, valueMethod, position);
}
