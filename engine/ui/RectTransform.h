#pragma once

#include <array>

#include "base/Vectors.h"
#include "engine/scene/Component.h"
#include "engine/scene/GameObject.h"

class Camera;

// The rectangle of a UI object. Two anchors, as parts of the parent's rectangle, say what its edges follow;
// where the anchors lie apart, the rectangle stretches with the parent. Size and place answer at once, in the
// same call, also for everything below. The object's local position is that of the pivot, so both ways of
// moving it work side by side. A parent without a rectangle counts as a point.
class RectTransform : public Component {
public:
    // The object's rectangle; an object of the world gets one that keeps its place.
    static RectTransform& Of(GameObject& object);

    // Setting an anchor or the pivot keeps the numbers of the place and the size, and so moves the rectangle.
    Vector2 GetAnchorMin() const { return anchorMin; }
    void SetAnchorMin(Vector2 anchor);
    Vector2 GetAnchorMax() const { return anchorMax; }
    void SetAnchorMax(Vector2 anchor);
    void SetAnchors(Vector2 min, Vector2 max);
    Vector2 GetPivot() const { return pivot; }
    void SetPivot(Vector2 newPivot);

    // How much larger it is than the anchored part of the parent.
    Vector2 GetSizeDelta() const { return sizeDelta; }
    void SetSizeDelta(Vector2 size);
    // Where the pivot is, counted from the anchors.
    Vector2 GetAnchoredPosition() const { return anchoredPosition; }
    void SetAnchoredPosition(Vector2 position);
    // With the depth, which is that of the local position.
    Vector3 GetAnchoredPosition3D() const;
    void SetAnchoredPosition3D(const Vector3& position);
    // The lower left corner counted from the lower left anchor, and the upper right one from the upper right.
    Vector2 GetOffsetMin() const;
    void SetOffsetMin(Vector2 offset);
    Vector2 GetOffsetMax() const;
    void SetOffsetMax(Vector2 offset);

    // In the object's own space, where the pivot is the origin.
    Rect GetRect() const;
    Vector2 GetSize() const { return size; }
    float GetWidth() const { return size.x; }
    float GetHeight() const { return size.y; }
    // Gives it this size whatever the anchors are. The axis is 0 for the width and 1 for the height.
    void SetSize(Vector2 newSize);
    void SetSize(int axis, float length);

    // Covers the parent's rectangle, with a margin on all sides.
    void Stretch(float margin = 0);

    // Lower left, upper left, upper right, lower right.
    std::array<Vector3, 4> GetLocalCorners() const;
    std::array<Vector3, 4> GetWorldCorners() const;

    // A point of the screen in the object's own space, seen through a camera; null means the one that draws
    // it.
    Vector2 FromScreenPoint(Vector2 point, const Camera* camera = nullptr) const;

    // The rectangle above, or null.
    RectTransform* GetParentRect() const;

    // For the engine: the local position was set, and the anchored one follows.
    void FollowLocalPosition();
    // For layout groups and fitters: how many of them run on this object.
    bool HasLayout() const { return layoutCount > 0; }
    void CountLayout(int change) { layoutCount += change; }

private:
    BOOST_DESCRIBE_CLASS(RectTransform, (Component), (), (),
                         (anchorMin, anchorMax, pivot, sizeDelta, anchoredPosition))
    friend class Layout;

    void WhenAttached() override;
    void WhenFieldsSet() override;
    void WhenParentChanged(bool keptWorld) override;

    void Update();
    void UpdateBelow();
    Vector2 FindOrigin() const;

    Vector2 anchorMin{0.5f, 0.5f};
    Vector2 anchorMax{0.5f, 0.5f};
    Vector2 pivot{0.5f, 0.5f};
    Vector2 sizeDelta{100, 100};
    Vector2 anchoredPosition{0, 0};

    Vector2 size{100, 100};  // follows from the parent's
    Vector2 origin{0, 0};  // the point of the anchors from which the pivot is counted, in the parent's space
    int layoutCount = 0;
    bool isPlacing = false;
    bool awaitsLayout = false;
};
