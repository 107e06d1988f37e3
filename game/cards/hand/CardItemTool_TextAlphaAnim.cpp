/*
 * Keeps one alpha value that climbs by the frame time and is written to materials and texts alike.
 */
#include "game/cards/hand/CardItemTool_TextAlphaAnim.h"

#include <algorithm>

#include "base/GameTime.h"
#include "engine/assets/Material.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/TextMesh.h"
#include "engine/scene/GameObject.h"

void CardItemTool_TextAlphaAnim::WhenStarted() {
    // The materials are cached here, so an object added to the list later would not fade.
    for (const Ref<GameObject>& object : gos)
        materials.push_back(object->GetComponent<MeshRenderer>()->GetMaterial());
    SetAlpha(0);
}

void CardItemTool_TextAlphaAnim::LateFrame() {
    // The cap makes the last step land on exactly 1, after which nothing more is written.
    if (alpha < 1) SetAlpha(std::min(alpha + GameTime::GetDeltaTime(), 1.0f));
}

void CardItemTool_TextAlphaAnim::SetAlpha(float value) {
    alpha = value;
    for (const Ptr<Material>& material : materials)
        material->SetFloat("_TexAlpha", alpha);
    for (const Ref<TextMesh>& text : texts)
        if (text) text->SetAlpha(alpha);
}
