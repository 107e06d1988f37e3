/*
 * Records where the object has been and draws a band through those points. LateFrame ages the
 * points, drops the old ones and adds the present one after enough movement or when none is left.
 * Build goes from the oldest point to the object itself and widens the band at right angles to the
 * camera's view.
 */
#include "engine/render/TrailRenderer.h"

#include <algorithm>

#include "base/GameTime.h"
#include "engine/render/Camera.h"
#include "engine/render/ColorMath.h"
#include "engine/render/SpriteArea.h"

namespace {

// Neighbours in the same place, or a movement straight along the view, give no direction; the zero
// vector then narrows the band to nothing there instead of dividing by zero.
Vector3 SafeNormal(const Vector3& direction) {
    const float length = glm::length(direction);
    return length > 1e-6f ? direction / length : Vector3(0, 0, 0);
}

}  // namespace

void TrailRenderer::LateFrame() {
    const float passed = GameTime::GetDeltaTime();
    for (Step& step : trail)
        step.age += passed;
    std::erase_if(trail, [this](const Step& step) { return step.age > time; });
    const Vector3 position = GetGameObject()->GetPosition();
    if (trail.empty() || glm::distance(trail.back().position, position) >= leastDistance)
        trail.push_back({position, 0});
}

Texture* TrailRenderer::GetDrawnTexture() {
    return sprite && sprite->texture ? sprite->texture.get() : Texture::GetWhite().get();
}

void TrailRenderer::Build(std::vector<Vertex>& corners, const Camera& camera) {
    const TextureArea area = sprite && sprite->texture ? AreaOf(*sprite) : Texture::GetWhite()->GetArea();
    const Vector3 forward = camera.GetGameObject()->GetForward();
    const Look whole = GetLook();
    // The last point is where the object is now.
    const size_t last = trail.size();
    const auto pointAt = [&](size_t i) {
        return i < last ? trail[i].position : GetGameObject()->GetPosition();
    };
    Vertex edge[4];
    for (size_t i = 0; last > 0 && i <= last; ++i) {
        const Vector3 point = pointAt(i),
                      along = pointAt(std::min(i + 1, last)) - pointAt(i == 0 ? 0 : i - 1);
        const float part = float(i) / float(last);
        const Vector3 aside =
            SafeNormal(glm::cross(forward, along)) * ((startWidth + (endWidth - startWidth) * part) / 2);
        Look look = whole;
        look.tint = Product(whole.tint, Mixed(startColor, endColor, part));
        WriteQuad(edge, {}, area.Part({part, 0, 0, 1}), look);
        edge[0].position = point - aside;
        edge[1].position = point + aside;
        // An inner point closes one quad and opens the next: two steps and the object give 2 + 4 +
        // 2 corners, which are two quads. Closing reverses the order because a quad goes up its
        // left side and down its right.
        if (i > 0) corners.insert(corners.end(), {edge[1], edge[0]});
        if (i < last) corners.insert(corners.end(), {edge[0], edge[1]});
    }
}
