/*
 * Rolls which decorations of a scenery appear, then lets the dependent ones follow.
 */
#include "game/fight/stage/SceneRandom.h"

#include <algorithm>

#include "framework/util/random/EffectRandom.h"
#include "game/fight/stage/GameSceneManager.h"

void SceneRandom::WhenEnabled() {
    if (GameSceneManager::isRefresh) RandomShow();
}

void SceneRandom::RandomShow() {
    // The limit is 1000 * 0.5 = 500, so a draw of 499 shows the decoration and 500 hides it.
    for (const Ref<GameObject>& decoration : decorates)
        decoration->SetActive(EffectRandom::Range(0, c_randomBase) < c_randomBase * c_randomProb);
    // Must come after the rolls, whose results the conditions read.
    for (const Ref<SceneActive>& dependent : GetGameObject()->GetComponentsBelow<SceneActive>())
        dependent->SetActive();
}

void SceneActive::SetActive() {
    GetGameObject()->SetActive(std::ranges::all_of(
        conditions, [](const Ref<GameObject>& condition) { return condition->IsActiveSelf(); }));
}
