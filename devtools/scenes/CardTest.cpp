/*
 * Runs the shared CardContainer from two buttons; a restart releases the present one before
 * StartGame creates and initializes the next.
 */
#include "devtools/scenes/CardTest.h"

#include "engine/gui/Gui.h"
#include "game/cards/hand/CardContainer.h"

void CardTest::StartGame() {
    CardContainer::Create();
    CardContainer::GetInstance()->Init();
}

void CardTest::GuiFrame() {
    if (Gui::Button(Rect{10, 10, 100, 100}, "ReStart")) {
        CardContainer::GetInstance()->Relese();
        StartGame();
    }
    if (Gui::Button(Rect{10, 120, 100, 100}, "Draw")) CardContainer::GetInstance()->DrawCard(nullptr);
}
