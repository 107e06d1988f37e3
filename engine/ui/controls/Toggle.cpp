#include "engine/ui/controls/Toggle.h"

#include "engine/ui/controls/TemplateMethods.h"

void Toggle::SetIsOn(bool on) {
    if (isOn == on) return;
    SetIsOnQuietly(on);
    if (on && group)
        for (const Ref<Toggle>& other : group->GetComponentsBelow<Toggle>(true))
            if (other && other != this && other->group == group) other->SetIsOn(false);
    Ref<Toggle> self = this;
    onValueChanged(isOn);
    if (self) TemplateMethods::Call(*this, valueMethod, {isOn ? 1 : 0, 0});
}

void Toggle::SetIsOnQuietly(bool on) {
    isOn = on;
    ShowState();
}

void Toggle::OnPointerClick(const PointerEventData&) {
    // A choice is never left without an answer.
    if (IsUsable() && !(group && isOn)) SetIsOn(!isOn);
}

void Toggle::ShowState() {
    Selectable::ShowState();
    if (mark) mark->SetActive(isOn);
}
