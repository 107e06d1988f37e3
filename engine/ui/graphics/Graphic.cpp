#include "engine/ui/graphics/Graphic.h"

#include "engine/ui/RectTransform.h"

RectTransform* Graphic::GetRectTransform() const {
    return GetGameObject()->GetRect();
}

Rect Graphic::GetLocalRect() const {
    const RectTransform* rect = GetRectTransform();
    return rect ? rect->GetRect() : Rect{};
}

bool Graphic::HasChanged(const Camera&) {
    const Rect rect = GetLocalRect();
    if (rect == builtRect) return false;
    builtRect = rect;
    return true;
}
