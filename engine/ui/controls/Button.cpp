#include "engine/ui/controls/Button.h"

#include "engine/ui/controls/TemplateMethods.h"

void Button::Click() {
    if (!IsUsable()) return;
    Ref<Button> self = this;  // a handler may destroy it
    onClick();
    if (self) TemplateMethods::Call(*this, clickMethod);
}
