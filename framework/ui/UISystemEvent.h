#pragma once

#include <map>
#include <string>

#include "framework/ui/UITypes.h"

// Tells others what happens to windows: to all of them, or to those of one name.
class UISystemEvent {
public:
    static void RegisterAllUIEvent(UIEvent UIEvent, const UICallBack& CallBack);
    static void RemoveAllUIEvent(UIEvent UIEvent, const UICallBack& l_CallBack);
    static void RegisterEvent(const std::string& UIName, UIEvent UIEvent, const UICallBack& CallBack);
    static void RemoveEvent(const std::string& UIName, UIEvent UIEvent, const UICallBack& CallBack);

    static void Dispatch(const Ref<UIWindowBase>& UI, UIEvent UIEvent, const Values& objs = {});

private:
    using Events = std::map<UIEvent, UICallBack>;
    inline static Events s_allUIEvents;
    inline static std::map<std::string, Events> s_singleUIEvents;
};
