#pragma once

#include <vector>

#include "base/Ptr.h"
#include "engine/scene/Component.h"

class Material;
class TextMesh;

// Fades the meshes and 3D texts that it lists in over one second, each time its object is enabled.
class CardItemTool_TextAlphaAnim : public Component {
public:
    std::vector<Ref<GameObject>> gos;  // read once, before its first frame
    std::vector<Ref<TextMesh>> texts;

private:
    void WhenStarted() override;
    void WhenEnabled() override { SetAlpha(0); }
    void WhenDisabled() override { SetAlpha(0); }
    void LateFrame() override;
    void SetAlpha(float value);

    std::vector<Ptr<Material>> materials;
    float alpha = 0;

    BOOST_DESCRIBE_CLASS(CardItemTool_TextAlphaAnim, (Component), (gos, texts), (), ())
};
