#pragma once

#include <string>

#include "base/Delegate.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Selectable.h"

enum class SliderDirection { LeftToRight, RightToLeft, BottomToTop, TopToBottom };
BOOST_DESCRIBE_ENUM(SliderDirection, LeftToRight, RightToLeft, BottomToTop, TopToBottom)

// A value between two ends, shown by a part that is filled and a handle; either may be missing. Both are
// placed by their anchors inside their parents, which span the way from end to end.
class Slider : public Selectable, public IBeginDragHandler, public IDragHandler {
public:
    // Whenever the value changes, also from code.
    Delegate<void(float)> onValueChanged;

    float GetValue() const { return value; }
    void SetValue(float newValue);
    // Without telling anybody.
    void SetValueQuietly(float newValue);
    float GetMinValue() const { return minValue; }
    float GetMaxValue() const { return maxValue; }
    void SetRange(float min, float max);
    bool GetWholeNumbers() const { return wholeNumbers; }
    void SetWholeNumbers(bool whole);
    // From 0 at the first end to 1 at the other.
    float GetNormalizedValue() const;

    void OnPointerDown(const PointerEventData& data) override;
    void OnBeginDrag(const PointerEventData&) override {}
    void OnDrag(const PointerEventData& data) override;

private:
    BOOST_DESCRIBE_CLASS(Slider, (Selectable), (), (),
                         (minValue, maxValue, value, wholeNumbers, direction, fill, handle, valueMethod))

    void ShowState() override;
    void ShowValue();
    void Follow(const PointerEventData& data);
    float Fit(float wanted) const;

    float minValue = 0;
    float maxValue = 1;
    float value = 0;
    bool wholeNumbers = false;
    SliderDirection direction = SliderDirection::LeftToRight;
    Ref<RectTransform> fill;
    Ref<RectTransform> handle;
    std::string valueMethod;  // see TemplateMethods
};
