#include "devtools/scenes/CardTest.h"

#include "engine/gui/Gui.h"
#include "engine/scene/Scene.h"
#include "framework/resources/GameObjectManager.h"
#include "game/cards/hand/CardContainer.h"

void CardTest::StartGame() {
    // In the game, the logo screen makes it.
    if (!Scene::Find("CardContainer")) GameObjectManager::CreateGameObjectByPool("CardContainer");
    CardContainer::GetInstance()->Init();
}

void CardTest::GuiFrame() {
    if (Gui::Button(Rect{10, 10, 100, 100}, "ReStart")) {
        CardContainer::GetInstance()->Relese();
        StartGame();
    }
    if (Gui::Button(Rect{10, 120, 100, 100}, "Draw")) CardContainer::GetInstance()->DrawCard(nullptr);
}
