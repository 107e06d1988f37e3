/*
 * Keeps a number inside a range and shows it by moving the anchors of the fill and the handle.
 * Follow turns a pointer position into a share of the way and passes the result to SetValue, which
 * fits it, redraws and then tells the listeners. SetValueQuietly does the same without the
 * telling.
 */
#include "engine/ui/controls/Slider.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/controls/TemplateMethods.h"

namespace {

int AxisOf(SliderDirection direction) {
    return direction == SliderDirection::LeftToRight || direction == SliderDirection::RightToLeft ? 0 : 1;
}
bool IsReversed(SliderDirection direction) {
    return direction == SliderDirection::RightToLeft || direction == SliderDirection::TopToBottom;
}

void SetAnchors(RectTransform& rect, int axis, float min, float max) {
    Vector2 low = rect.GetAnchorMin(), high = rect.GetAnchorMax();
    low[axis] = min;
    high[axis] = max;
    rect.SetAnchors(low, high);
}

}  // namespace

float Slider::Fit(float wanted) const {
    // The ends may be given in either order, but std::clamp needs the lower one first.
    float fitted = std::clamp(wanted, std::min(minValue, maxValue), std::max(minValue, maxValue));
    return wholeNumbers ? std::round(fitted) : fitted;
}

void Slider::SetValue(float newValue) {
    newValue = Fit(newValue);
    if (newValue == value) return;
    SetValueQuietly(newValue);
    // A listener may destroy the slider, so this reference is checked before the fields are used
    // again.
    Ref<Slider> self = this;
    onValueChanged(value);
    if (self) TemplateMethods::Call(*this, valueMethod, {value, 0});
}

void Slider::SetValueQuietly(float newValue) {
    value = Fit(newValue);
    ShowValue();
}

void Slider::SetRange(float min, float max) {
    minValue = min;
    maxValue = max;
    SetValue(value);
    // SetValue returns early when the old value still fits, yet its place changes: 5 lies at 0.5
    // in 0 to 10, but at 0.25 in 0 to 20.
    ShowValue();
}

void Slider::SetWholeNumbers(bool whole) {
    wholeNumbers = whole;
    SetValue(value);
}

float Slider::GetNormalizedValue() const {
    return minValue == maxValue ? 0 : (value - minValue) / (maxValue - minValue);
}

void Slider::ShowState() {
    Selectable::ShowState();
    ShowValue();
}

void Slider::ShowValue() {
    int axis = AxisOf(direction);
    float part = GetNormalizedValue();
    bool isReversed = IsReversed(direction);
    float place = isReversed ? 1 - part : part;
    // When reversed, the fill hangs on the far end: a share of 0.3 gives place 0.7 and a fill from
    // 0.7 to 1.
    if (fill) SetAnchors(*fill, axis, isReversed ? place : 0, isReversed ? 1 : place);
    if (handle) SetAnchors(*handle, axis, place, place);
}

void Slider::OnPointerDown(const PointerEventData& data) {
    Selectable::OnPointerDown(data);
    Follow(data);
}
void Slider::OnDrag(const PointerEventData& data) {
    Follow(data);
}

void Slider::Follow(const PointerEventData& data) {
    if (!IsUsable()) return;
    RectTransform* way = handle ? handle->GetParentRect() : fill ? fill->GetParentRect() : nullptr;
    if (!way) way = GetGameObject()->GetRect();
    if (!way) return;
    int axis = AxisOf(direction);
    Rect rect = way->GetRect();
    float start = axis == 0 ? rect.x : rect.y;
    float length = way->GetSize()[axis];
    if (length <= 0) return;
    float part = std::clamp((way->FromScreenPoint(data.position)[axis] - start) / length, 0.0f, 1.0f);
    if (IsReversed(direction)) part = 1 - part;
    SetValue(minValue + (maxValue - minValue) * part);
}
