/*
 * Opens and closes windows through UIManager and remembers in m_uiList, in order of opening, those
 * that belong to this status. A window can vanish without passing through here, so entries may be
 * null or closed, and the methods that look inside them check first.
 */
#include "framework/core/IApplicationStatus.h"

#include <algorithm>

#include "base/Logger.h"
#include "framework/ui/UIManager.h"

// By default there is no scene to change, so the handler is called as soon as the routine runs.
Routine IApplicationStatus::InChangeScene(ChangSceneFinish handle) {
    Guard("", [&] { handle(); });
    co_return;
}

Ref<UIWindowBase> IApplicationStatus::OpenUI(const std::string& name) {
    const Ref<UIWindowBase> ui = UIManager::OpenUIWindow(name);
    if (UIManager::GetIsExits(ui)) m_uiList.push_back(ui);  // it may have closed itself while opening
    return ui;
}

// The window joins the list only when the callback arrives; until then GetUI and CloseUI don't
// find it here.
void IApplicationStatus::OpenUIAsync(const std::string& name) {
    UIManager::OpenUIAsync(
        name, UICallBack::Owned(this, [this](const Ref<UIWindowBase>& ui) { m_uiList.push_back(ui); }));
}

void IApplicationStatus::CloseUI(const Ref<UIWindowBase>& ui, bool isPlayAnim) {
    const auto found = std::find(m_uiList.begin(), m_uiList.end(), ui);
    // Null is tested separately because a vanished window's null entry in the list would match it.
    if (!ui || found == m_uiList.end()) {
        Logger::Error("UI window no open from status :" + (ui ? ui->GetGameObject()->GetName() : ""));
        return;
    }
    // Taken out before closing, so code that runs during the close no longer finds it in this
    // status.
    m_uiList.erase(found);
    UIManager::CloseUIWindow(ui, isPlayAnim);
}

// The name is looked up among all windows of UIManager, but the other overload still refuses one
// that this status doesn't own.
void IApplicationStatus::CloseUI(const std::string& name, bool isPlayAnim) {
    if (const Ref<UIWindowBase> ui = UIManager::GetUI(name))
        CloseUI(ui, isPlayAnim);
    else
        Logger::Error("UI window no open from status :" + name);
}

// The list is emptied before the first close, so a window opened meanwhile goes into the fresh
// list and stays open. Each close has its own Guard, so one failure doesn't keep the rest open.
void IApplicationStatus::CloseAllUI(bool isPlayAnim) {
    // Some may have closed themselves, or go with one that closes now.
    for (const Ref<UIWindowBase>& ui : std::exchange(m_uiList, {}))
        if (UIManager::GetIsExits(ui))
            Guard("CloseAllUI Exception: ", [&] { UIManager::CloseUIWindow(ui, isPlayAnim); });
}

Ref<UIWindowBase> IApplicationStatus::GetUI(const std::string& name) const {
    for (const Ref<UIWindowBase>& ui : m_uiList)
        if (ui && ui->GetGameObject()->GetName() == name) return ui;
    return nullptr;
}

bool IApplicationStatus::IsUIOpen(const std::type_info& type) const {
    using Status = UIWindowBase::WindowStatus;
    return std::any_of(m_uiList.begin(), m_uiList.end(), [&](const Ref<UIWindowBase>& ui) {
        if (!ui) return false;
        const UIWindowBase& window = *ui;
        // Compares the exact class, so a window of a derived class doesn't count.
        return typeid(window) == type &&
               (window.windowStatus == Status::Open || window.windowStatus == Status::OpenAnim);
    });
}

bool IApplicationStatus::Owns(const Ref<UIWindowBase>& ui) const {
    return ui && std::find(m_uiList.begin(), m_uiList.end(), ui) != m_uiList.end();
}

Ref<UIWindowBase> IApplicationStatus::GetStatusTopUIWindow() const {
    return m_uiList.empty() ? nullptr : m_uiList.back();
}

std::vector<Ref<UIWindowBase>> IApplicationStatus::GetUIList(bool isSort) const {
    std::vector<Ref<UIWindowBase>> list = m_uiList;
    // The comparison below dereferences its entries, so nulls must go first.
    std::erase(list, nullptr);
    if (isSort)
        std::stable_sort(list.begin(), list.end(),
                         [](const auto& w, const auto& b) { return SortUIWindow(*w, *b) < 0; });
    return list;
}

// Negative when w comes first. The layer type outweighs the place: sibling 9 of a lower type
// precedes sibling 0 of a higher one.
int IApplicationStatus::SortUIWindow(const UIWindowBase& w, const UIWindowBase& b) {
    if (w.m_UIType != b.m_UIType) return w.m_UIType < b.m_UIType ? -1 : 1;
    return w.GetGameObject()->GetSiblingIndex() - b.GetGameObject()->GetSiblingIndex();
}
