#pragma once

#include <string>

#include "framework/util/input/InputOperationEventProxy.h"

// What the player does in a fight, as input events, so that the developer tools can record and replay it.
// Whoever raises one reuses the same object, so listeners must not keep it.

// Raises the event under its class name.
template <class Event>
void RaiseFightInput(const Ptr<Event>& event) {
    InputOperationEventProxy::DispatchInputOperationEvent(event, ClassName<Event>());
}

// A card was dropped on the field.
struct PutCardEvent : IInputOperationEventBase {
    int cardID = 0;
    int targetID = 0;  // -1: no target
};
BOOST_DESCRIBE_STRUCT(PutCardEvent, (IInputOperationEventBase), (cardID, targetID))

// The pointer was released on a 3D card.
struct ClickCardEvent : IInputOperationEventBase {
    int cardID = 0;
    std::string cardKey;
};
BOOST_DESCRIBE_STRUCT(ClickCardEvent, (IInputOperationEventBase), (cardID, cardKey))

// A card of the hand is held up to be read.
struct PressCardEvent : IInputOperationEventBase {
    int cardID = 0;
    int targetID = 0;
};
BOOST_DESCRIBE_STRUCT(PressCardEvent, (IInputOperationEventBase), (cardID, targetID))

// A long press on a flat card opened its details.
struct CardLongPressEvent : IInputOperationEventBase {};
BOOST_DESCRIBE_STRUCT(CardLongPressEvent, (IInputOperationEventBase), ())

struct ClickMonsterEvent : IInputOperationEventBase {};
BOOST_DESCRIBE_STRUCT(ClickMonsterEvent, (IInputOperationEventBase), ())

struct ClickPetEvent : IInputOperationEventBase {};
BOOST_DESCRIBE_STRUCT(ClickPetEvent, (IInputOperationEventBase), ())

// The player ended the turn.
struct FightEndEvent : IInputOperationEventBase {};
BOOST_DESCRIBE_STRUCT(FightEndEvent, (IInputOperationEventBase), ())

struct PressBuffIconEvent : IInputOperationEventBase {};
BOOST_DESCRIBE_STRUCT(PressBuffIconEvent, (IInputOperationEventBase), ())
