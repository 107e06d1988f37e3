#pragma once

#include <vector>

#include "engine/assets/Material.h"
#include "engine/render/Vertex.h"
#include "engine/scene/Component.h"

class Camera;

// The base of everything that a camera draws: pictures and texts of the UI, sprites, meshes, lines and
// particles in the world. A subclass writes its quads when something about it has changed; they are kept,
// moved with the object and drawn again as they are.
class Drawable : public Component {
public:
    ~Drawable() override;

    const Color& GetColor() const { return color; }
    void SetColor(const Color& newColor);
    float GetAlpha() const { return color.a; }
    void SetAlpha(float alpha);

    // How a control shows its state: taken together with everything else, so colour and material stay as they
    // are.
    void SetShade(const Color& tint, float grey);

    // A named look, shared by all that use it; null is the normal one.
    const Ptr<Material>& GetSharedMaterial() const { return material; }
    void SetMaterial(const Ptr<Material>& newMaterial);
    // A copy for this one alone, made on the first call: to change its numbers and its picture.
    const Ptr<Material>& GetMaterial();

    // Its quads in the world, as they are drawn now.
    const std::vector<Vertex>& GetWorldCorners(const Camera& camera);

protected:
    Drawable() = default;

    // Appends quads in the object's own space, or in the world for one that says so.
    virtual void Build(std::vector<Vertex>& corners, const Camera& camera) = 0;
    // Asked each frame: whether something changed that no setter saw.
    virtual bool HasChanged(const Camera& camera);
    virtual bool IsBuiltInWorld() const { return false; }
    // The texture of the quads, when it may have a name of its own.
    virtual Texture* GetDrawnTexture() { return nullptr; }
    // How it is drawn beside its quads.
    virtual bool NeedsDepthTest() const { return false; }

    void MarkChanged() { isChanged = true; }
    // Colour and material taken together.
    Look GetLook() const;

private:
    BOOST_DESCRIBE_CLASS(Drawable, (Component), (), (), (color, material))
    friend class CameraPainter;

    void WhenAttached() final;

    Color color;
    Ptr<Material> material;

    Color shadeTint;
    float shadeGrey = 0;
    bool isChanged = true;
    bool hasOwnMaterial = false;
    int builtVersion = 0;
    uint32_t placedVersion = 0;
    std::vector<Vertex> localCorners;
    std::vector<Vertex> worldCorners;
};
