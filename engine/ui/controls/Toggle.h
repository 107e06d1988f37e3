#pragma once

#include <string>

#include "base/Delegate.h"
#include "engine/ui/controls/Selectable.h"

// A switch with a mark that is shown while it is on. Toggles that name the same group object are a choice:
// one of them is on.
class Toggle : public Selectable, public IPointerClickHandler {
public:
    // Only when the value really changes, also from code.
    Delegate<void(bool)> onValueChanged;

    bool GetIsOn() const { return isOn; }
    void SetIsOn(bool on);
    // Without telling anybody.
    void SetIsOnQuietly(bool on);

    void OnPointerClick(const PointerEventData& data) override;

private:
    BOOST_DESCRIBE_CLASS(Toggle, (Selectable), (), (), (isOn, mark, group, valueMethod))

    void ShowState() override;

    bool isOn = false;
    Ref<GameObject> mark;
    Ref<GameObject> group;
    std::string valueMethod;  // see TemplateMethods
};
