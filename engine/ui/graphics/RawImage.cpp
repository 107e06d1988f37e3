#include "engine/ui/graphics/RawImage.h"

#include "engine/ui/RectTransform.h"

void RawImage::SetTexture(const Ptr<Texture>& newTexture) {
    texture = newTexture;
    MarkChanged();
}

void RawImage::SetUvRect(const Rect& part) {
    uvRect = part;
    MarkChanged();
}

void RawImage::SetNativeSize() {
    RectTransform* rect = GetRectTransform();
    if (rect && texture)
        rect->SetSize(
            {float(texture->GetWidth()) * uvRect.width, float(texture->GetHeight()) * uvRect.height});
}

Texture* RawImage::GetDrawnTexture() {
    return texture ? texture.get() : Texture::GetWhite().get();
}

void RawImage::Build(std::vector<Vertex>& corners, const Camera&) {
    corners.resize(4);
    WriteQuad(corners.data(), GetLocalRect(), GetDrawnTexture()->GetArea().Part(uvRect), GetLook());
}
