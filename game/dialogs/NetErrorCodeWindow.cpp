/*
 * Shows a dialog with either a text or a scrollable list of rewards above its buttons. Each
 * OpenWindow opens the window through UIManager, switches between the two views, fills the chosen
 * one and lets ShowButtons store the callbacks and label the buttons. OnOpen ties each button to
 * its index, by which OnButton later finds the callback. The rewards are GoodItems, removed on
 * closing and before a new list is built.
 */
#include "game/dialogs/NetErrorCodeWindow.h"

#include <algorithm>

#include "base/Utf8.h"
#include "framework/ui/Window.h"
#include "game/dialogs/DialogButtons.h"
#include "game/dialogs/GoodItem.h"

Ref<NetErrorCodeWindow> NetErrorCodeWindow::OpenWindow(const std::string& title, const std::string& content,
                                                       const std::vector<std::string>& buttonsText,
                                                       const std::vector<ButtonCallBack>& callBacks) {
    const Ref<NetErrorCodeWindow> window = UIManager::OpenUIWindow<NetErrorCodeWindow>();
    window->SetText("Text_title", title);
    // Both views are set in each OpenWindow, so the result doesn't depend on which of them was
    // visible before.
    window->SetActive("GoodsScrollView", false);
    window->SetActive("Text_content", true);
    window->SetText("Text_content", content);
    // The limit is worked out from the text, so it has to be set anew along with it.
    window->GetText("Text_content")->SetMaxSize(GetFontSize(content));
    window->ShowButtons(buttonsText, callBacks);
    return window;
}

Ref<NetErrorCodeWindow> NetErrorCodeWindow::OpenWindow(const std::string& title, const Rewards& rewards,
                                                       const std::vector<std::string>& buttonsText,
                                                       const std::vector<ButtonCallBack>& callBacks) {
    const Ref<NetErrorCodeWindow> window = UIManager::OpenUIWindow<NetErrorCodeWindow>();
    window->SetText("Text_title", title);
    window->SetActive("GoodsScrollView", true);
    window->SetActive("Text_content", false);
    window->ShowRewards(rewards);
    window->ShowButtons(buttonsText, callBacks);
    return window;
}

// Starts at 61 and takes off 1.4 for every full 20 characters, down to 24. The division is between
// integers: 19 characters count as 0 lines and give 61, 200 count as 10 and give 47. At 540 the
// formula yields 23, so 24 is returned.
int NetErrorCodeWindow::GetFontSize(const std::string& content) {
    constexpr int smallest = 24;
    const auto lines = double(CharacterCount(content) / 20);
    return std::max(smallest, int(61 - 1.4 * lines));
}

void NetErrorCodeWindow::OnOpen() {
    // The index is captured by value, because the loop variable is gone by the time of a click.
    for (size_t i = 0; i < DialogButtons::c_names.size(); i++)
        AddOnClickListener(DialogButtons::c_names[i],
                           InputEventHandle<InputUIOnClickEvent>::Owned(this, [this, i] { OnButton(i); }));
}

void NetErrorCodeWindow::OnClose() {
    CleanItem();
}

void NetErrorCodeWindow::ShowButtons(const std::vector<std::string>& buttonsText,
                                     const std::vector<ButtonCallBack>& callBacks) {
    buttonsCallBack = callBacks;
    DialogButtons::Show(*this, buttonsText);
}

void NetErrorCodeWindow::ShowRewards(const Rewards& rewards) {
    CleanItem();
    // With true a relic shows its name and can be tapped for its explanation.
    GoodItem::CreateAll(*this, "GoodsContent", rewards, true);
    // Puts the content back to its origin, since it may have been scrolled away from there.
    RectTransform::Of(*GetGameObject("GoodsContent")).SetAnchoredPosition({0, 0});
}

void NetErrorCodeWindow::OnButton(size_t index) {
    // A copy: the callback may open this dialog again.
    const ButtonCallBack callBack = index < buttonsCallBack.size() ? buttonsCallBack[index] : nullptr;
    // The callback gets the window while it is still open. Close stands outside of the guarded
    // call, so a callback that fails doesn't keep the dialog on the screen.
    Guard("NetErrorCodeWindow button ", [&] { callBack(this); });
    Close();
}
