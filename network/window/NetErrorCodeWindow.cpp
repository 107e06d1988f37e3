/*
 * Fills a dialog with either a text or a list of rewards and gives it up to three buttons. Both
 * OpenWindow overloads open the window, switch between the text and the reward list, and hand the
 * button texts and callbacks to ShowButtons. A click reaches OnButton with the button's index,
 * which runs the matching callback and then closes the window. OnClose removes the reward items.
 */
#include "network/window/NetErrorCodeWindow.h"

#include <algorithm>
#include <utility>

#include "base/Utf8.h"
#include "framework/ui/Window.h"
#include "framework/ui/dialogs/GoodItem.h"

static const char* const c_buttons[] = {"Button_0", "Button_1", "Button_2"};

Ref<NetErrorCodeWindow> NetErrorCodeWindow::OpenWindow(const std::string& title, const std::string& content,
                                                       const std::vector<std::string>& buttonsText,
                                                       const std::vector<ButtonCallBack>& callBacks) {
    const Ref<NetErrorCodeWindow> window = UIManager::OpenUIWindow<NetErrorCodeWindow>();
    window->SetText("Text_title", title);
    window->SetActive("GoodsScrollView", false);
    window->SetActive("Text_content", true);
    window->SetText("Text_content", content);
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

// An upper bound for the font size, which shrinks as the text grows: the integer division counts
// full lines of 20 characters. 105 characters make 5 lines and 61 - 7 = 54; from 520 characters on
// the result is 24.
int NetErrorCodeWindow::GetFontSize(const std::string& content) {
    constexpr int smallest = 24;  // still readable on a phone
    const auto lines = static_cast<double>(CharacterCount(content) / 20);
    return std::max(smallest, static_cast<int>(61 - 1.4 * lines));
}

// Each handler holds only its index, so ShowButtons can replace the callbacks without adding
// listeners again.
void NetErrorCodeWindow::OnOpen() {
    for (size_t i = 0; i < std::size(c_buttons); i++)
        AddOnClickListener(c_buttons[i],
                           InputEventHandle<InputUIOnClickEvent>::Owned(this, [this, i] { OnButton(i); }));
}

void NetErrorCodeWindow::OnClose() {
    ClearGoodItems();
}

// The texts decide which buttons are shown: two texts leave Button_2 hidden, and a fourth text is
// not used.
void NetErrorCodeWindow::ShowButtons(const std::vector<std::string>& buttonsText,
                                     const std::vector<ButtonCallBack>& callBacks) {
    buttonsCallBack = callBacks;
    for (size_t i = 0; i < std::size(c_buttons); i++) {
        const Ref<GameObject> button = GetGameObject(c_buttons[i]);
        button->SetActive(i < buttonsText.size());
        if (i < buttonsText.size()) button->GetComponentBelow<Text>(true)->SetText(buttonsText[i]);
    }
}

void NetErrorCodeWindow::ShowRewards(const Rewards& rewards) {
    ClearGoodItems();
    for (const Ptr<UserRewardData>& reward : rewards) {
        goodItems.push_back(CreateItem<GoodItem>("GoodItem", "GoodsContent"));
        goodItems.back()->InitItem(reward);
    }
}

void NetErrorCodeWindow::ClearGoodItems() {
    // The member is emptied before the first item is destroyed, so goodItems never holds a
    // destroyed item.
    for (const Ref<GoodItem>& item : std::exchange(goodItems, {}))
        if (item) DestroyItem(item);
}

void NetErrorCodeWindow::OnButton(size_t index) {
    // A copy: the callback may open this dialog anew.
    const ButtonCallBack callBack = index < buttonsCallBack.size() ? buttonsCallBack[index] : nullptr;
    Guard("NetErrorCodeWindow button ", [&] { callBack(this); });
    UIManager::CloseUIWindow(this);
}

// The routine ends at once; the animations run on, and the scale's callback calls animComplete
// after its 0.3 s. The lambda copies the arguments because the coroutine has finished by then.
Routine NetErrorCodeWindow::EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    AnimSystem::StopAnim(m_bgMask);
    AnimSystem::StopAnim(m_uiRoot);
    AnimSystem::TguiAlpha(m_bgMask, 0, 0.7f, {.time = 0.3f, .isChild = false});
    AnimSystem::TguiAlpha(m_uiRoot, 0, 1, {.time = 0.01f});
    AnimSystem::Scale(m_uiRoot, Vector3(0), Vector3(1),
                      {.time = 0.3f, .interp = InterpType::OutBack, .callBack = [=, this] {
                           animComplete(this, callBack, objs);
                       }});
    co_return;
}

// The end is reported with the scale, at 0.3 s, while the mask's fade is set to 0.5 s.
Routine NetErrorCodeWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    AnimSystem::TguiAlpha(m_bgMask, 0.7f, 0, {.time = 0.5f, .isChild = false});
    AnimSystem::Scale(m_uiRoot, std::nullopt, Vector3(0),
                      {.time = 0.3f, .interp = InterpType::InBack, .callBack = [=, this] {
                           animComplete(this, callBack, objs);
                       }});
    co_return;
}
