#pragma once

#include "engine/render/Renderer.h"
#include "engine/render/text/TextLayout.h"

// A text in the world, such as on a 3D card. Its rectangle is given in world units around the object; the
// font size counts in UI units, 108 of them to a world unit.
class TextMesh : public Renderer, public TextSettings {
public:
    Vector2 GetSize() const { return size; }
    void SetSize(Vector2 newSize);

private:
    BOOST_DESCRIBE_CLASS(TextMesh, (Renderer, TextSettings), (), (), (size))

    void Build(std::vector<Vertex>& corners, const Camera& camera) override;
    bool HasChanged(const Camera& camera) override;
    void WhenSettingChanged() override { MarkChanged(); }

    Vector2 size{2, 1};
    TextShape shape;
    int builtGlyphs = 0;
    float builtPixels = 0;
};
