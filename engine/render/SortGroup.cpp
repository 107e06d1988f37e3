/*
 * Calls DrawList::MarkOld whenever a group is switched on or off.
 */
#include "engine/render/SortGroup.h"

#include "engine/render/DrawList.h"

void SortGroup::WhenEnabled() {
    DrawList::MarkOld();
}

void SortGroup::WhenDisabled() {
    DrawList::MarkOld();
}
