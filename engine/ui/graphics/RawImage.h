#pragma once

#include "engine/render/Texture.h"
#include "engine/ui/graphics/Graphic.h"

// Any texture in a UI rectangle. When that is the target of an orthographic camera that only this image
// shows, what the camera sees is drawn straight into the rectangle, with its place in the drawing order, its
// masks and colour.
class RawImage : public Graphic {
public:
    const Ptr<Texture>& GetTexture() const { return texture; }
    void SetTexture(const Ptr<Texture>& newTexture);
    // The part that is shown, as fractions from the lower left corner.
    const Rect& GetUvRect() const { return uvRect; }
    void SetUvRect(const Rect& part);

    void SetNativeSize();

private:
    BOOST_DESCRIBE_CLASS(RawImage, (Graphic), (), (), (texture, uvRect))
    friend class CameraPainter;

    void Build(std::vector<Vertex>& corners, const Camera& camera) override;
    Texture* GetDrawnTexture() override;

    Ptr<Texture> texture;
    Rect uvRect{0, 0, 1, 1};
};
