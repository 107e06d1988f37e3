#include "engine/render/LineRenderer.h"

#include "engine/render/Camera.h"
#include "engine/render/SpriteArea.h"

namespace {

Color Mixed(const Color& a, const Color& b, float part) {
    return {a.r + (b.r - a.r) * part, a.g + (b.g - a.g) * part, a.b + (b.b - a.b) * part,
            a.a + (b.a - a.a) * part};
}

Vector3 SafeNormal(const Vector3& direction) {
    const float length = glm::length(direction);
    return length > 1e-6f ? direction / length : Vector3(0, 0, 0);
}

}  // namespace

void LineRenderer::SetPoints(std::vector<Vector3> newPoints) {
    points = std::move(newPoints);
}

void LineRenderer::SetWidth(float start, float end) {
    startWidth = start;
    endWidth = end;
}

void LineRenderer::SetColors(const Color& start, const Color& end) {
    startColor = start;
    endColor = end;
}

// A band always faces the camera, so it is made anew for each picture.
bool LineRenderer::HasChanged(const Camera&) {
    return true;
}

Texture* LineRenderer::GetDrawnTexture() {
    return sprite ? sprite->texture.get() : Texture::GetWhite().get();
}

void LineRenderer::Build(std::vector<Vertex>& corners, const Camera& camera) {
    if (worldSpace) return BuildBand(corners, camera, points);
    std::vector<Vector3> path;
    for (const Vector3& point : points)
        path.push_back(GetGameObject()->LocalToWorld(point));
    BuildBand(corners, camera, path);
}

void LineRenderer::BuildBand(std::vector<Vertex>& corners, const Camera& camera,
                             const std::vector<Vector3>& path) {
    if (path.size() < 2) return;
    const TextureArea area = sprite ? AreaOf(*sprite) : Texture::GetWhite()->GetArea();
    const Vector3 forward = camera.GetGameObject()->GetForward();
    const float last = float(path.size() - 1);
    Look look = GetLook();
    const Color base = look.tint;
    Vertex edge[4];
    for (size_t i = 0; i < path.size(); ++i) {
        const Vector3 along = path[std::min(i + 1, path.size() - 1)] - path[i == 0 ? 0 : i - 1];
        const float part = float(i) / last;
        const Vector3 aside =
            SafeNormal(glm::cross(forward, along)) * ((startWidth + (endWidth - startWidth) * part) / 2);
        const Color color = Mixed(startColor, endColor, part);
        look.tint = {base.r * color.r, base.g * color.g, base.b * color.b, base.a * color.a};
        WriteQuad(edge, {}, area.Part({part, 0, 0, 1}), look);
        edge[0].position = path[i] - aside;
        edge[1].position = path[i] + aside;
        if (i > 0) {
            corners.push_back(edge[1]);
            corners.push_back(edge[0]);
        }
        if (i + 1 == path.size()) break;
        corners.push_back(edge[0]);
        corners.push_back(edge[1]);
    }
}
