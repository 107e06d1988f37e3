/*
 * Keeps one list of open windows for each of four layers, with the newest at the back. OnUIOpen
 * appends and OnUIClose removes, both choosing the list by the window's m_UIType, so that type
 * must not change while the window is open. CloseLastUIWindow takes the back entry and hands it to
 * UIManager.
 */
#include "framework/ui/UIStackManager.h"

#include <algorithm>

#include "framework/ui/UIManager.h"

UIStackManager::Stack* UIStackManager::FindStack(UIType uiType) {
    switch (uiType) {
        case UIType::Fixed:
            return &m_fixedStack;
        case UIType::Normal:
            return &m_normalStack;
        case UIType::TopBar:
            return &m_topBarStack;
        case UIType::PopUp:
            return &m_popupStack;
        default:
            return nullptr;
    }
}

void UIStackManager::OnUIOpen(const Ref<UIWindowBase>& ui) {
    if (Stack* stack = FindStack(ui->m_UIType)) stack->push_back(ui);
}

void UIStackManager::OnUIClose(const Ref<UIWindowBase>& ui) {
    Stack* stack = FindStack(ui->m_UIType);
    if (!stack) return;
    // The window may be anywhere in the list, not just at the back; one that isn't listed is
    // ignored.
    const auto found = std::find(stack->begin(), stack->end(), ui);
    if (found != stack->end()) stack->erase(found);
}

Ref<UIWindowBase> UIStackManager::GetLastUI(UIType uiType) {
    Stack* stack = FindStack(uiType);
    if (!stack) throw Error("CloseLastUIWindow does not support GameUI");
    // Drops entries that have become null, so that back() is a real window.
    std::erase(*stack, nullptr);
    return stack->empty() ? nullptr : stack->back();
}

void UIStackManager::CloseLastUIWindow(UIType uiType) {
    if (const Ref<UIWindowBase> ui = GetLastUI(uiType)) UIManager::CloseUIWindow(ui, true);
}

// Gives 0 for a layer without a list, where GetLastUI throws.
int UIStackManager::GetCount(UIType uiType) {
    const Stack* stack = FindStack(uiType);
    return stack ? int(stack->size()) : 0;
}
