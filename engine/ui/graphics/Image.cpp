#include "engine/ui/graphics/Image.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/render/SpriteArea.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/Layout.h"

namespace {

// At this many pixels to a world unit a sprite's pixel is as large as a UI unit.
constexpr float c_designPixels = 108;

Vector2 SizeOf(const Sprite& sprite) {
    return Vector2(sprite.rect.width, sprite.rect.height) * (c_designPixels / sprite.pixelsPerUnit);
}

Rect Part(const Rect& whole, const Rect& part) {
    return {whole.x + whole.width * part.x, whole.y + whole.height * part.y, whole.width * part.width,
            whole.height * part.height};
}

void Append(std::vector<Vertex>& corners, const Rect& place, const TextureArea& area, const Look& look) {
    corners.resize(corners.size() + 4);
    WriteQuad(&corners[corners.size() - 4], place, area, look);
}

// Where the edges lie along one axis: on the rectangle and, as fractions, on the picture.
struct Cuts {
    std::array<float, 4> place;
    std::array<float, 4> picture;
};

Cuts CutsOf(float start, float length, float pixels, float first, float last, float scale) {
    const float edges = (first + last) * scale;
    // A rectangle shorter than its two edges squeezes them.
    const float fit = edges > length && edges > 0 ? scale * length / edges : scale;
    return {{start, start + first * fit, start + length - last * fit, start + length},
            {0, first / pixels, 1 - last / pixels, 1}};
}

void BuildSliced(std::vector<Vertex>& corners, const Rect& rect, const Sprite& sprite, const Look& look) {
    const TextureArea area = AreaOf(sprite);
    const float scale = c_designPixels / sprite.pixelsPerUnit;
    const Vector4& border = sprite.border;
    const Cuts across = CutsOf(rect.x, rect.width, sprite.rect.width, border.x, border.z, scale);
    const Cuts up = CutsOf(rect.y, rect.height, sprite.rect.height, border.y, border.w, scale);
    for (size_t row = 0; row < 3; ++row)
        for (size_t column = 0; column < 3; ++column) {
            const Rect place{across.place[column], up.place[row],
                             across.place[column + 1] - across.place[column],
                             up.place[row + 1] - up.place[row]};
            if (place.width <= 0 || place.height <= 0) continue;
            Append(corners, place,
                   area.Part({across.picture[column], up.picture[row],
                              across.picture[column + 1] - across.picture[column],
                              up.picture[row + 1] - up.picture[row]}),
                   look);
        }
}

// The point of the unit square's edge that lies in that direction, clockwise from the top.
Vector2 EdgePoint(float turn) {
    const float angle = turn * 2 * glm::pi<float>();
    const Vector2 direction(std::sin(angle), std::cos(angle));
    const float reach = 0.5f / std::max(std::abs(direction.x), std::abs(direction.y));
    return Vector2(0.5f, 0.5f) + direction * reach;
}

Vertex CornerAt(Vector2 point, const Rect& rect, const TextureArea& area, const Look& look) {
    Vertex quad[4];
    WriteQuad(quad, Part(rect, {point.x, point.y, 0, 0}), area.Part({point.x, point.y, 0, 0}), look);
    return quad[0];
}

void BuildRadial(std::vector<Vertex>& corners, const Rect& rect, const TextureArea& area, const Look& look,
                 float amount, bool reversed) {
    constexpr std::array<float, 6> stops{0, 0.125f, 0.375f, 0.625f, 0.875f, 1};
    const Vertex center = CornerAt({0.5f, 0.5f}, rect, area, look);
    for (size_t i = 0; i + 1 < stops.size() && stops[i] < amount; ++i) {
        const float sign = reversed ? -1.0f : 1.0f;
        const Vertex from = CornerAt(EdgePoint(sign * stops[i]), rect, area, look);
        const Vertex to = CornerAt(EdgePoint(sign * std::min(stops[i + 1], amount)), rect, area, look);
        corners.insert(corners.end(), {center, from, to, to});
    }
}

Rect FilledPart(FillMethod method, float amount, bool reversed) {
    const float start = reversed ? 1 - amount : 0;
    if (method == FillMethod::Horizontal) return {start, 0, amount, 1};
    return {0, start, 1, amount};
}

Rect WithProportions(const Rect& rect, const Vector2& size) {
    if (size.x <= 0 || size.y <= 0) return rect;
    const float scale = std::min(rect.width / size.x, rect.height / size.y);
    const Vector2 fitted = size * scale;
    return {rect.x + (rect.width - fitted.x) / 2, rect.y + (rect.height - fitted.y) / 2, fitted.x, fitted.y};
}

}  // namespace

void Image::SetSprite(const Ptr<Sprite>& newSprite) {
    if (sprite == newSprite) return;
    sprite = newSprite;
    MarkChanged();
    Layout::Changed(*GetGameObject());
}

void Image::SetOverrideSprite(const Ptr<Sprite>& newSprite) {
    overrideSprite = newSprite;
    MarkChanged();
    Layout::Changed(*GetGameObject());
}

void Image::SetType(ImageType newType) {
    type = newType;
    MarkChanged();
    Layout::Changed(*GetGameObject());
}

void Image::SetFillMethod(FillMethod method) {
    fillMethod = method;
    MarkChanged();
}

void Image::SetFillAmount(float amount) {
    amount = std::clamp(amount, 0.0f, 1.0f);
    if (fillAmount == amount) return;
    fillAmount = amount;
    MarkChanged();
}

void Image::SetFillReversed(bool isReversed) {
    fillReversed = isReversed;
    MarkChanged();
}

void Image::SetPreserveAspect(bool keeps) {
    preserveAspect = keeps;
    MarkChanged();
}

void Image::SetNativeSize() {
    RectTransform* rect = GetRectTransform();
    if (rect && GetShownSprite()) rect->SetSize(SizeOf(*GetShownSprite()));
}

LayoutSize Image::GetLayoutSize(int axis) {
    const Ptr<Sprite>& shown = GetShownSprite();
    if (!shown) return {0, 0, -1};
    const float scale = c_designPixels / shown->pixelsPerUnit;
    const Vector4& border = shown->border;
    const float edges = (axis == 0 ? border.x + border.z : border.y + border.w) * scale;
    return {0, type == ImageType::Sliced ? edges : SizeOf(*shown)[axis], -1};
}

Texture* Image::GetDrawnTexture() {
    const Ptr<Sprite>& shown = GetShownSprite();
    return shown && shown->texture ? shown->texture.get() : Texture::GetWhite().get();
}

void Image::Build(std::vector<Vertex>& corners, const Camera&) {
    const Ptr<Sprite>& shown = GetShownSprite();
    const bool hasPicture = shown && shown->texture;
    const Look look = GetLook();
    Rect rect = GetLocalRect();
    if (type == ImageType::Sliced && hasPicture && shown->HasBorder())
        return BuildSliced(corners, rect, *shown, look);
    const TextureArea area = hasPicture ? AreaOf(*shown) : Texture::GetWhite()->GetArea();
    if (preserveAspect && hasPicture) rect = WithProportions(rect, SizeOf(*shown));
    if (type != ImageType::Filled) return Append(corners, rect, area, look);
    if (fillMethod == FillMethod::Radial)
        return BuildRadial(corners, rect, area, look, fillAmount, fillReversed);
    const Rect part = FilledPart(fillMethod, fillAmount, fillReversed);
    Append(corners, Part(rect, part), area.Part(part), look);
}
