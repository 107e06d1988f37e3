/*
 * Shows the length of the list and, when the button is pressed, logs each event's kind in list
 * order.
 */
#include "devtools/console/AnimCountDebuger.h"

#include "base/Logger.h"
#include "engine/gui/Gui.h"
#include "game/model/fight/FightEvents.h"

void AnimCountDebuger::OnGUI() {
    Gui::Label(Concat("动画队列 ： ", animList.size()));
    if (!Gui::Button("print")) return;
    for (const Ptr<FightAnimEvent>& event : animList)
        Logger::Log(EnumName(event->effectType));
}
