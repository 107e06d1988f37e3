#include "engine/render/MeshRenderer.h"

#include <cmath>

#include "engine/render/SpriteArea.h"
#include "engine/scene/GameObject.h"

namespace {

constexpr int c_strips = 24;

// A page lies like one on a table, x across it, z up along it and y lifting it off. It lies on the right of
// its spine at 0 degrees and on the left at 180. The curl lets its free edge lag behind: the sheet is bent
// about its spine by an angle that grows towards that edge.
Vector3 BentPoint(float along, float up, float width, float degrees, float curl) {
    const float turn = glm::radians(degrees);
    // Strongest in the middle of the turn: a page at rest lies flat. Paper is never quite stiff.
    const float lag = (0.35f + curl) * std::sin(turn) * 1.2f;
    const int steps = 8;
    float x = 0, lift = 0;
    for (int i = 0; i < steps; ++i) {
        const float angle = turn - lag * (along * (float(i) + 0.5f) / steps);
        x += std::cos(angle) * along * width / steps;
        lift += std::sin(angle) * along * width / steps;
    }
    return {x, lift, up};
}

}  // namespace

void MeshRenderer::SetSize(Vector2 newSize) {
    size = newSize;
    MarkChanged();
}

void MeshRenderer::SetSprite(const Ptr<Sprite>& newSprite) {
    sprite = newSprite;
    MarkChanged();
}

void MeshRenderer::SetBent(bool isBent) {
    bent = isBent;
    MarkChanged();
}

Texture* MeshRenderer::GetDrawnTexture() {
    if (GetSharedMaterial() && GetSharedMaterial()->GetTexture())
        return GetSharedMaterial()->GetTexture().get();
    return sprite ? sprite->texture.get() : Texture::GetWhite().get();
}

void MeshRenderer::Build(std::vector<Vertex>& corners, const Camera&) {
    Texture* texture = GetDrawnTexture();
    const bool isOwnPicture = sprite && texture == sprite->texture.get();
    const TextureArea area = isOwnPicture ? AreaOf(*sprite) : texture->GetArea();
    if (bent) return BuildSheet(corners, area, GetLook());
    corners.resize(4);
    WriteQuad(corners.data(), {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y}, area, GetLook());
}

bool MeshRenderer::HasChanged(const Camera&) {
    return bent && GetGameObject()->GetLocalPosition().z != depthInBook;
}

void MeshRenderer::BuildSheet(std::vector<Vertex>& corners, const TextureArea& area, const Look& look) {
    const Ptr<Material>& material = GetSharedMaterial();
    const float degrees = material ? material->GetFloat("_Angle") : 0;
    const float curl = material ? material->GetFloat("_WarpPos") : 0;
    const float lower = -pivot.y * size.y, upper = lower + size.y;
    depthInBook = GetGameObject()->GetLocalPosition().z;
    // Turning over carries a page as far above the spine as it lay below it: so the one turned last lies on
    // top.
    const float risen =
        depthInBook * (1 - std::cos(glm::radians(degrees))) / GetGameObject()->GetLocalScale().y;
    const Vector3 spine(-pivot.x * size.x, risen, 0);
    corners.resize(c_strips * 4);
    for (int strip = 0; strip < c_strips; ++strip) {
        const float from = float(strip) / c_strips, to = float(strip + 1) / c_strips;
        Vertex* quad = &corners[size_t(strip) * 4];
        const Vector3 start = BentPoint(from, lower, size.x, degrees, curl);
        const Vector3 end = BentPoint(to, lower, size.x, degrees, curl);
        // The steeper a strip stands, the less light falls on it.
        Look lit = look;
        const float light = 0.62f + 0.38f * std::abs(end.x - start.x) / (size.x / c_strips);
        lit.tint = {look.tint.r * light, look.tint.g * light, look.tint.b * light, look.tint.a};
        WriteQuad(quad, {}, area.Part({from, 0, to - from, 1}), lit);
        quad[0].position = spine + start;
        quad[1].position = spine + Vector3(start.x, start.y, upper);
        quad[2].position = spine + Vector3(end.x, end.y, upper);
        quad[3].position = spine + end;
    }
}
