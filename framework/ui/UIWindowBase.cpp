/*
 * Carries the shared behaviour of windows: setting up nested elements, closing, default animations
 * and refreshing. InitWindow walks the tree of listed objects once and gives each lifecycle
 * component an owner. Global events added through AddEventListener all lead to Refresh, and their
 * keys are remembered so that RemoveAllListener can take them off again.
 */
#include "framework/ui/UIWindowBase.h"

#include <algorithm>

#include "base/Logger.h"
#include "framework/core/ApplicationStatusManager.h"
#include "framework/ui/UIManager.h"
#include "framework/ui/UISystemEvent.h"

void UIWindowBase::InitWindow(int id) {
    std::vector<Ref<UILifeCycleInterface>> UIList;
    Init("", id);
    RecursionInitUI(*this, UIList);
}

// Each lifecycle component belongs to the first element that lists it.
void UIWindowBase::RecursionInitUI(UIBase& uiBase, std::vector<Ref<UILifeCycleInterface>>& UIList) {
    // Goes depth first with one UIList for the whole window. If the window lists A and B, and A
    // lists B too, A gets B, and the window's own reference to B is logged and skipped.
    const std::vector<Ref<GameObject>> objectList = uiBase.GetObjectList();
    for (size_t i = 0; i < objectList.size(); i++) {
        const Ref<GameObject>& object = objectList[i];
        if (!object) {
            Logger::Warning(Concat("InitWindow objectList[", i, "] is null !: ", uiBase.GetUIEventKey()));
            continue;
        }
        const Ref<UILifeCycleInterface> component = object->GetComponent<UILifeCycleInterface>();
        if (!component) continue;
        if (std::find(UIList.begin(), UIList.end(), component) != UIList.end()) {
            Logger::Error("InitWindow 重复的引用 " + uiBase.GetUIEventKey() + " " + object->GetName());
            continue;
        }
        uiBase.AddLifeCycleComponent(component);
        // Recorded before going deeper, so an element that lists itself is caught as a duplicate
        // instead of recursing forever.
        UIList.push_back(component);
        if (const Ref<UIBase> element = object->GetComponent<UIBase>()) RecursionInitUI(*element, UIList);
    }
}

void UIWindowBase::Close(bool isPlayAnim) {
    if (!UIManager::GetIsExits(this)) return;
    const Ref<IApplicationStatus> status = ApplicationStatusManager::GetCurrentAppStatus();
    if (status && status->Owns(this))
        status->CloseUI(this, isPlayAnim);
    else
        UIManager::CloseUIWindow(this, isPlayAnim);
}

// The arguments are taken by value because a routine can outlive the call that started it. An
// override must call animComplete too, since callBack is handed on through it.
Routine UIWindowBase::EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    animComplete(this, callBack, objs);
    co_return;
}

Routine UIWindowBase::ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    animComplete(this, callBack, objs);
    co_return;
}

void UIWindowBase::Show() {
    GetGameObject()->SetActive(true);
}
void UIWindowBase::Hide() {
    GetGameObject()->SetActive(false);
}

// The values of the event are not passed on. Listeners on UISystemEvent hear of the refresh before
// the window's own OnRefresh runs.
void UIWindowBase::Refresh(const Values&) {
    UISystemEvent::Dispatch(this, UIEvent::OnRefresh);
    OnRefresh();
}

void UIWindowBase::AddEventListener(const GlobalEvent::EnumKey& l_Event) {
    // A key added twice is registered once, so one event causes one refresh.
    if (std::find(m_EventNames.begin(), m_EventNames.end(), l_Event) != m_EventNames.end()) return;
    m_EventNames.push_back(l_Event);
    GlobalEvent::AddEvent(l_Event, {this, &UIWindowBase::Refresh});
}

void UIWindowBase::RemoveAllListener() {
    UIBase::RemoveAllListener();
    // The list must end up empty: a key left in it would make AddEventListener return early at the
    // next opening, and the window would no longer refresh.
    for (const GlobalEvent::EnumKey& key : std::exchange(m_EventNames, {}))
        GlobalEvent::RemoveEvent(key, {this, &UIWindowBase::Refresh});
}
