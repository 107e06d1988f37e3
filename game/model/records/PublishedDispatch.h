#pragma once

#include "game/model/records/MessageClassInterface.h"

// How a record publishes itself. Included only where records are registered or do more than that: everybody
// else would compile the event bus anew for each record class.
template <class T, class Base>
void Published<T, Base>::DispatchMessage() {
    GlobalEvent::DispatchTypeEvent<T>(std::static_pointer_cast<T>(this->shared_from_this()));
}
