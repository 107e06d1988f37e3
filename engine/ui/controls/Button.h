#pragma once

#include <string>

#include "base/Delegate.h"
#include "engine/ui/controls/Selectable.h"

// A control that is clicked: pressed and released on the same object.
class Button : public Selectable, public IPointerClickHandler {
public:
    Delegate<void()> onClick;

    // As if the player had clicked it; nothing when it can't be used.
    void Click();

    void OnPointerClick(const PointerEventData&) override { Click(); }

private:
    BOOST_DESCRIBE_CLASS(Button, (Selectable), (), (), (clickMethod))

    std::string clickMethod;  // see TemplateMethods
};
