#include "game/fight/stage/EffectTint.h"

#include "engine/anim/SkeletonPlayer.h"
#include "game/fight/stage/CharacterViewBase.h"

// Every frame, so that this tint comes back when another one ends.
void EffectTint::LateFrame() {
    if (!figure)
        if (const auto view = GetGameObject()->GetComponentAbove<CharacterViewBase>())
            figure = view->GetFigure();
    if (figure) figure->SetShade(tint, grey);
}

void EffectTint::WhenDisabled() {
    if (figure) figure->SetShade(Color(), 0);
    figure = nullptr;
}
