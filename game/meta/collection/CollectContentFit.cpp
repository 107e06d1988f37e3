/*
 * Waits 0.1 s before it reads the object's width, then sets the cell width once and keeps the
 * height.
 */
#include "game/meta/collection/CollectContentFit.h"

#include "engine/scene/GameObject.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/GridLayoutGroup.h"
#include "framework/util/time/Timer.h"

void CollectContentFit::WhenStarted() {
    constexpr float columns = 5;
    constexpr float gap = 10;
    const Ref<GridLayoutGroup> gridLayout = GetGameObject()->GetComponent<GridLayoutGroup>();
    if (!gridLayout) return;
    Timer::DelayCallBack(this, 0.1f, [this, gridLayout] {
        const float width = GetGameObject()->GetRect()->GetWidth();
        // A width of 1000 gives 1000 / 5 - 10 = 190.
        gridLayout->SetCellSize({width / columns - gap, gridLayout->GetCellSize().y});
    });
}
