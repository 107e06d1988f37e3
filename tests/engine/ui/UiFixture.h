/*
 * Gives UI tests a scene with a screen rectangle of 1920 x 1080 and helpers to put rectangles into
 * it and read their local places. The stream operators let failed comparisons print their numbers.
 */
#pragma once

#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/Layout.h"
#include "tests/engine/scene/SceneFixture.h"

// A scene with a rectangle of the design's size to put things into.
class UiFixture : public SceneFixture {
protected:
    UiFixture() : screen(&Add("Screen", nullptr)) { screen->SetSizeDelta({1920, 1080}); }

    // Without a parent the object is created at the top, as the screen itself is.
    static RectTransform& Add(const std::string& name, RectTransform* parent, Vector2 size = {100, 100}) {
        Ref<GameObject> object = GameObject::Create(name, parent ? parent->GetGameObject() : nullptr);
        RectTransform& rect = RectTransform::Of(*object);
        rect.SetSizeDelta(size);
        return rect;
    }
    static Vector2 LocalOf(const RectTransform& rect) {
        return Vector2(rect.GetGameObject()->GetLocalPosition());
    }

    RectTransform* screen;
};

inline std::ostream& operator<<(std::ostream& out, const Rect& rect) {
    return out << rect.x << "," << rect.y << " " << rect.width << "x" << rect.height;
}
namespace glm {
// These stand in glm because argument-dependent lookup searches the namespace of the printed type.
inline std::ostream& operator<<(std::ostream& out, const vec2& v) {
    return out << "(" << v.x << "," << v.y << ")";
}
inline std::ostream& operator<<(std::ostream& out, const vec3& v) {
    return out << "(" << v.x << "," << v.y << "," << v.z << ")";
}
}  // namespace glm
