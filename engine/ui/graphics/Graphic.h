#pragma once

#include "engine/render/Drawable.h"

class RectTransform;

// The base of what is seen in a UI rectangle. A graphic also catches the pointer inside its rectangle, unless
// told not to, however clear its colour is.
class Graphic : public Drawable {
public:
    RectTransform* GetRectTransform() const;

    bool GetRaycastTarget() const { return raycastTarget; }
    void SetRaycastTarget(bool isTarget) { raycastTarget = isTarget; }
    // Whether masks cut it off.
    bool GetMaskable() const { return maskable; }
    void SetMaskable(bool isMaskable) { maskable = isMaskable; }

    // Shown where the masks around it are not.
    virtual bool IsDrawnOutsideMask() const { return false; }

protected:
    // The rectangle in the object's own space.
    Rect GetLocalRect() const;
    bool HasChanged(const Camera& camera) override;

private:
    BOOST_DESCRIBE_CLASS(Graphic, (Drawable), (), (), (raycastTarget, maskable))
    friend class CameraPainter;
    friend class HitTest;

    bool raycastTarget = true;
    bool maskable = true;
    Rect builtRect;
};
