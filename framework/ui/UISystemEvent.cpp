/*
 * Keeps two tables of listeners, one for events of all windows and one by window name, and calls
 * them on Dispatch. Listeners for all windows run first, then those registered under the name of
 * the window's game object. Registering creates a missing entry, while removing from an entry that
 * was never made only logs an error.
 */
#include "framework/ui/UISystemEvent.h"

#include "base/Logger.h"
#include "framework/ui/UIWindowBase.h"

void UISystemEvent::RegisterAllUIEvent(UIEvent UIEvent, const UICallBack& CallBack) {
    s_allUIEvents[UIEvent] += CallBack;
}

void UISystemEvent::RemoveAllUIEvent(UIEvent UIEvent, const UICallBack& l_CallBack) {
    const auto event = s_allUIEvents.find(UIEvent);
    if (event == s_allUIEvents.end())
        Logger::Error("RemoveAllUIEvent don't exits: " + EnumName(UIEvent));
    else
        event->second -= l_CallBack;
}

void UISystemEvent::RegisterEvent(const std::string& UIName, UIEvent UIEvent, const UICallBack& CallBack) {
    s_singleUIEvents[UIName][UIEvent] += CallBack;
}

void UISystemEvent::RemoveEvent(const std::string& UIName, UIEvent UIEvent, const UICallBack& CallBack) {
    const auto events = s_singleUIEvents.find(UIName);
    if (events == s_singleUIEvents.end() || !events->second.contains(UIEvent))
        Logger::Error("RemoveEvent 不存在的事件！ UIName " + UIName + " UIEvent " + EnumName(UIEvent));
    else
        events->second[UIEvent] -= CallBack;
}

void UISystemEvent::Dispatch(const Ref<UIWindowBase>& UI, UIEvent UIEvent, const Values& objs) {
    if (!UI) {
        Logger::Error("Dispatch UI is null!");
        return;
    }
    const auto call = [&](const Events& events) {
        const auto event = events.find(UIEvent);
        if (event == events.end()) return;
        // Calls a copy, so a listener may add or remove listeners of this same event while it
        // runs.
        const UICallBack callback = event->second;
        Guard("UISystemEvent Dispatch error:", [&] { callback(UI, objs); });
    };
    const std::string name = UI->GetGameObject()->GetName();
    call(s_allUIEvents);
    // Looked up after the general listeners have run, so a listener by name that one of them adds
    // still hears this event.
    if (const auto events = s_singleUIEvents.find(name); events != s_singleUIEvents.end())
        call(events->second);
}
