#include "engine/ui/graphics/Mask.h"

#include "engine/render/DrawList.h"

void Mask::WhenEnabled() {
    DrawList::MarkOld();
}

void Mask::WhenDisabled() {
    DrawList::MarkOld();
}
