/*
 * Draws buttons that take figures from the pool, give them back oldest first and free memory in
 * between. The list holds the figures still in use, and leaving the status returns them all.
 */
#include "devtools/scenes/LoadTestStatus.h"

#include "engine/gui/Gui.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/resources/MemoryManager.h"
#include "framework/util/random/EffectRandom.h"

static const char* const perfabName[] = {"PFB_father_01", "PFB_SnakeKing_01"};

void LoadTestStatus::OnExitStatus() {
    while (!list.empty())
        ReturnOne();
}

void LoadTestStatus::OnGUI() {
    Gui::Window(10, {0, 0, 300, 400}, "LoadTest", [this] { DrawButtons(); });
}

void LoadTestStatus::DrawButtons() {
    if (Gui::Button("卸载资源", true)) MemoryManager::FreeMemory();
    if (Gui::Button("加载预设", true)) CreateOne();
    if (Gui::Button("边卸边加载", true)) {
        MemoryManager::FreeMemory();
        CreateOne();
    }
    // The button is drawn even with an empty list, but ReturnOne needs an element to take.
    if (Gui::Button("摧毁预设", true) && !list.empty()) ReturnOne();
}

void LoadTestStatus::CreateOne() {
    const Ref<GameObject> figure =
        GameObjectManager::CreateGameObjectByPool(perfabName[EffectRandom::Range(0, 2)]);
    // Lined up by count: the first figure stands at x = 0, the second at 1.
    figure->SetPosition({float(list.size()), 0, 0});
    list.push_back(figure);
}

void LoadTestStatus::ReturnOne() {
    GameObjectManager::DestroyGameObjectByPool(list.front());
    list.erase(list.begin());
}
