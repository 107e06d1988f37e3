#pragma once

#include <vector>

#include "base/Ptr.h"
#include "engine/scene/Component.h"

class Material;
class TextMesh;

// Fades the meshes and 3D texts that it lists in over one second, each time its object is enabled.
class CardItemTool_TextAlphaAnim : public Component {
    void WhenStarted() override;
    void WhenEnabled() override { SetAlpha(0); }
    void WhenDisabled() override { SetAlpha(0); }
    void LateFrame() override;
    void SetAlpha(float value);

    std::vector<Ref<GameObject>> gos;
    std::vector<Ref<TextMesh>> texts;
    std::vector<Ptr<Material>> materials;
    float alpha = 0;

    BOOST_DESCRIBE_CLASS(CardItemTool_TextAlphaAnim, (Component), (), (), (gos, texts))
};
