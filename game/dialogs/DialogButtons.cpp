/*
 * Labels a dialog's buttons, hides the unused ones and puts a red cancel button last.
 */
#include "game/dialogs/DialogButtons.h"

#include "framework/ui/Window.h"

void DialogButtons::Show(UIBase& dialog, const std::vector<std::string>& labels) {
    Ref<GameObject> cancel;
    for (size_t i = 0; i < c_names.size(); ++i) {
        const Ref<GameObject> button = dialog.GetGameObject(c_names[i]);
        button->SetActive(i < labels.size());
        button->SetSiblingIndex(int(i));
        if (i >= labels.size()) continue;
        button->GetComponentBelow<Text>(true)->SetText(labels[i]);
        // A lone button keeps the normal look, even if it says cancel.
        const bool isCancel = labels.size() > 1 && labels[i] == Localize("UI/Public/Cancel");
        dialog.SetImageSprite(c_names[i], isCancel ? "UI_ButtonRed" : "UI_Button");
        if (isCancel) cancel = button;
    }
    // Done after the loop, which would otherwise reorder the later buttons behind it.
    if (cancel) cancel->SetSiblingIndex(int(c_names.size()) - 1);
}
