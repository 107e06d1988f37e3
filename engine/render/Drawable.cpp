#include "engine/render/Drawable.h"

#include <algorithm>

#include "base/Logger.h"
#include "engine/render/ColorMath.h"
#include "engine/render/DrawList.h"
#include "engine/scene/GameObject.h"

Drawable::~Drawable() {
    DrawList::MarkOld();
}

void Drawable::WhenAttached() {
    DrawList::MarkOld();
}

void Drawable::SetColor(const Color& newColor) {
    if (color == newColor) return;
    color = newColor;
    MarkChanged();
}

void Drawable::SetAlpha(float alpha) {
    SetColor({color.r, color.g, color.b, alpha});
}

void Drawable::SetShade(const Color& tint, float grey) {
    if (shadeTint == tint && shadeGrey == grey) return;
    shadeTint = tint;
    shadeGrey = grey;
    MarkChanged();
}

void Drawable::SetMaterial(const Ptr<Material>& newMaterial) {
    material = newMaterial;
    hasOwnMaterial = false;
    MarkChanged();
}

const Ptr<Material>& Drawable::GetMaterial() {
    if (!hasOwnMaterial) {
        material = material ? MakePtr<Material>(*material) : MakePtr<Material>();
        hasOwnMaterial = true;
    }
    return material;
}

bool Drawable::HasChanged(const Camera&) {
    return false;
}

Look Drawable::GetLook() const {
    Look look;
    look.tint = Product(color, shadeTint);
    look.grey = shadeGrey;
    if (!material) return look;
    look.tint = Product(look.tint, material->GetTint());
    look.tint.a *= material->GetFloat("_TexAlpha");
    look.added = material->GetAdded();
    look.grey = std::max(shadeGrey, material->GetGrey());
    look.additive = material->GetAdditive();
    return look;
}

const std::vector<Vertex>& Drawable::GetWorldCorners(const Camera& camera) {
    // Both only count up. Building anew in each period keeps the pictures on the card, or brings them back.
    const int version =
        (material ? material->GetVersion() : 0) + (GetDrawnTexture() ? Texture::GetPeriod() : 0);
    // Asked first, and so always: it remembers what it has seen.
    const bool isNew = HasChanged(camera) || isChanged || builtVersion != version;
    if (isNew) {
        isChanged = false;
        builtVersion = version;
        localCorners.clear();
        try {
            Build(localCorners, camera);
        } catch (...) {  // it is missing, but the others are drawn
            localCorners.clear();
            Logger::Exception("Drawing " + GetGameObject()->GetName() + ": " + CurrentErrorText());
        }
    }
    if (IsBuiltInWorld()) return localCorners;
    const uint32_t placeVersion = GetGameObject()->GetWorldVersion();
    if (!isNew && placedVersion == placeVersion) return worldCorners;
    placedVersion = placeVersion;
    const Matrix& world = GetGameObject()->GetWorldMatrix();
    worldCorners = localCorners;
    for (Vertex& corner : worldCorners)
        corner.position = Vector3(world * Vector4(corner.position, 1));
    return worldCorners;
}
