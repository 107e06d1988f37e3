#pragma once

#include <string>

#include "base/Delegate.h"
#include "engine/input/PointerEventData.h"
#include "engine/ui/RectTransform.h"

enum class ScrollMovement { Unrestricted, Elastic, Clamped };
BOOST_DESCRIBE_ENUM(ScrollMovement, Unrestricted, Elastic, Clamped)

// Moves a content rectangle behind a viewport: by dragging, with the wheel, on by its own weight, and back
// when it was pulled too far. Every move goes through one setter, so that a subclass can record it and apply
// it later.
class ScrollRect : public Component,
                   public IBeginDragHandler,
                   public IDragHandler,
                   public IEndDragHandler,
                   public IScrollHandler {
public:
    // With the normalized position, whenever it changes.
    Delegate<void(Vector2)> onValueChanged;

    RectTransform* GetContent() const { return content.Get(); }
    void SetContent(const Ref<RectTransform>& newContent) { content = newContent; }
    // The own rectangle when none is set.
    RectTransform& GetViewport() const;
    bool GetHorizontal() const { return horizontal; }
    void SetHorizontal(bool scrolls) { horizontal = scrolls; }
    bool GetVertical() const { return vertical; }
    void SetVertical(bool scrolls) { vertical = scrolls; }
    void StopMovement() { velocity = {0, 0}; }

    // 0 shows the left or lower end, 1 the right or upper one. Values beyond are taken and pulled back.
    Vector2 GetNormalizedPosition() const;
    float GetHorizontalNormalizedPosition() const { return GetNormalizedPosition().x; }
    float GetVerticalNormalizedPosition() const { return GetNormalizedPosition().y; }
    void SetHorizontalNormalizedPosition(float position) { SetNormalizedPosition(0, position); }
    void SetVerticalNormalizedPosition(float position) { SetNormalizedPosition(1, position); }

    void OnBeginDrag(const PointerEventData& data) override;
    void OnDrag(const PointerEventData& data) override;
    void OnEndDrag(const PointerEventData& data) override;
    void OnScroll(const PointerEventData& data) override;

protected:
    // The one way in which the content moves.
    virtual void SetContentAnchoredPosition(Vector2 position);
    // Before the first frame.
    virtual void Start() {}
    // After a layout step in which viewport or content changed their size.
    virtual void Rebuild() {}

private:
    BOOST_DESCRIBE_CLASS(ScrollRect, (Component), (), (),
                         (content, viewport, horizontal, vertical, movement, elasticity, inertia,
                          decelerationRate, scrollSensitivity, valueMethod))

    void WhenStarted() override { Start(); }
    void WhenEnabled() override;
    void WhenDisabled() override;
    void LateFrame() override;

    void SetNormalizedPosition(int axis, float position);
    void Move(Vector2 position);
    Rect GetContentRect() const;
    Vector2 GetOverhang(Vector2 move) const;
    void WatchSizes();
    void ReportPosition();

    Ref<RectTransform> content;
    Ref<RectTransform> viewport;
    bool horizontal = true;
    bool vertical = true;
    ScrollMovement movement = ScrollMovement::Elastic;
    float elasticity = 0.1f;  // seconds for the way back
    bool inertia = true;
    float decelerationRate = 0.135f;  // what is left of the speed after a second
    float scrollSensitivity = 60;     // UI units a step of the wheel
    std::string valueMethod;          // see TemplateMethods

    bool isDragging = false;
    int dragPointer = 0;
    Vector2 velocity{0, 0};
    Vector2 dragStart{0, 0};
    Vector2 contentStart{0, 0};
    Vector2 lastContentPosition{0, 0};
    Vector2 reportedPosition{0, 0};
    Vector2 knownViewSize{-1, -1};
    Vector2 knownContentSize{-1, -1};
};
