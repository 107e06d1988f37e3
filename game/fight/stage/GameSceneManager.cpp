/*
 * Keeps at most one pooled scenery on the stage: ShowScene returns the old one before it takes the
 * next.
 */
#include "game/fight/stage/GameSceneManager.h"

#include "base/Logger.h"
#include "framework/resources/GameObjectManager.h"

void GameSceneManager::ShowScene(int level) {
    DisposeScene();
    // Level 2 and every other value beyond 0 and 1 share the last scenery.
    const char* name = level == 0 ? "PFB_Jungle_01" : level == 1 ? "PFB_Monster_01" : "PFB_SnowMountain_01";
    scence = GameObjectManager::CreateGameObjectByPool(name);
    scence->SetPosition({0, 0, 0});
    isRefresh = true;
}

void GameSceneManager::DisposeScene() {
    if (!scence) return;
    Logger::Warning("释放场景" + scence->GetName());
    GameObjectManager::DestroyGameObjectByPool(scence);
    scence = nullptr;
}
