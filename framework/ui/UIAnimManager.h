#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Routine.h"
#include "framework/ui/UITypes.h"

// Runs the enter and exit animations of windows. An error in one is logged, and the window gets to its end
// state all the same.
class UIAnimManager : public Component {
public:
    void StartEnterAnim(const Ref<UIWindowBase>& UIbase, const UICallBack& callBack, const Values& objs);
    void StartExitAnim(const Ref<UIWindowBase>& UIbase, const UICallBack& callBack, const Values& objs);

    // Told by the windows. It counts once, and only while the window still is on that way: one that was
    // closed while it entered stays closed.
    void EndEnterAnim(const Ref<UIWindowBase>& UIbase, const UICallBack& callBack, const Values& objs);
    void EndExitAnim(const Ref<UIWindowBase>& UIbase, const UICallBack& callBack, const Values& objs);

private:
    using End = void (UIAnimManager::*)(const Ref<UIWindowBase>&, const UICallBack&, const Values&);
    UIAnimCallBack EndOf(const Ref<UIWindowBase>& ui, End end);
    Routine Run(Ref<UIWindowBase> ui, bool isEntering, UICallBack callBack, Values objs);
};
BOOST_DESCRIBE_STRUCT(UIAnimManager, (Component), ())
