// The monster that the player's cards and pet aim at.

#include "framework/core/ApplicationStatusManager.h"
#include "game/fight/FightStatus.h"
#include "game/fight/show/ShowManager.h"
#include "game/fight/stage/FightScene.h"
#include "game/fight/stage/MonsterViewBase.h"
#include "game/model/fight/FightData.h"

Ptr<FightCharacterBase> ShowManager::GetNowEnemy() const {
    return monsterViewBase ? monsterViewBase->characterData : nullptr;
}

void ShowManager::ChangeNowEnemy(const Ref<MonsterViewBase>& view) {
    // A hidden monster can't be picked; the present target stays.
    if (view && view->characterData->hide) return;
    const Ref<MonsterViewBase> former = std::exchange(monsterViewBase, view);
    if (former && former != view) former->go_select->SetActive(false);
    enemyMiss = !view;
    if (!view) return;
    // The server hears only of a real change. Picking the same monster again just refreshes its
    // marker, and a null view has already returned above without a message.
    if (former != view) ApplicationStatusManager::GetStatus<FightStatus>()->SendTarget(view->characterData);
    // A lone monster needs no marker.
    view->go_select->SetActive(fightScene->fightData->characters.size() > 2);
}

void ShowManager::SetNowEnemy() {
    if (monsterViewBase || !fightScene) return;
    for (const Ref<CharacterViewBase>& view : fightScene->characterList) {
        const FightCharacterBase& character = *view->characterData;
        if (AsMonster(view) && !character.hide && !character.escape && !character.GetIsDie())
            return ChangeNowEnemy(AsMonster(view));
    }
    // This method runs every frame, so without the flag the empty target would be sent again and
    // again while no monster can be picked.
    if (enemyMiss) return;
    ChangeNowEnemy(nullptr);
    ApplicationStatusManager::GetStatus<FightStatus>()->SendTarget(nullptr);
}

void ShowManager::MissNowEnemy(const Ref<MonsterViewBase>& view) {
    if (!view || view != monsterViewBase) return;
    view->go_select->SetActive(false);
    // enemyMiss stays false here, unlike after ChangeNowEnemy(nullptr). The next SetNowEnemy
    // therefore picks another monster or tells the server once that there is none.
    monsterViewBase = nullptr;
}
