#include "engine/ui/controls/Button.h"

#include "engine/ui/controls/TemplateMethods.h"

void Button::Click() {
    if (!IsUsable()) return;
    // A handler may destroy the button; the name is still needed then.
    const std::string method = clickMethod;
    Ref<Button> self = this;
    onClick();
    if (self) TemplateMethods::Call(*this, method);
}
