#include "engine/ui/graphics/RectMask.h"

#include "engine/render/DrawList.h"

void RectMask::WhenEnabled() {
    DrawList::MarkOld();
}

void RectMask::WhenDisabled() {
    DrawList::MarkOld();
}
