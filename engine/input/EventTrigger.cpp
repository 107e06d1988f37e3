#include "engine/input/EventTrigger.h"

void EventTrigger::Call(EventTriggerType type, const PointerEventData& data) {
    // A callback may change the list.
    const std::vector<Entry> entries = triggers;
    for (const Entry& entry : entries)
        if (entry.type == type) entry.callback(data);
}
