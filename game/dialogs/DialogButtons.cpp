#include "game/dialogs/DialogButtons.h"

#include "framework/ui/Window.h"

void DialogButtons::Show(UIBase& dialog, const std::vector<std::string>& labels) {
    for (std::size_t i = 0; i < c_names.size(); ++i) {
        const Ref<GameObject> button = dialog.GetGameObject(c_names[i]);
        button->SetActive(i < labels.size());
        if (i < labels.size()) button->GetComponentBelow<Text>(true)->SetText(labels[i]);
    }
}
