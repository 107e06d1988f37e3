#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Routine.h"
#include "framework/ui/UITypes.h"

// Runs the enter and exit animations of windows, whatever the windows do meanwhile. An error in one is
// logged, and the window gets to its end state all the same.
class UIAnimManager : public Component {
public:
    void StartEnterAnim(const Ref<UIWindowBase>& UIbase, const UICallBack& callBack, const Values& objs);
    void StartExitAnim(const Ref<UIWindowBase>& UIbase, const UICallBack& callBack, const Values& objs);

    // The windows tell these ends. A window that was closed while it entered stays closed.
    void EndEnterAnim(const Ref<UIWindowBase>& UIbase, const UICallBack& callBack, const Values& objs);
    void EndExitAnim(const Ref<UIWindowBase>& UIbase, const UICallBack& callBack, const Values& objs);

private:
    Routine RunEnter(Ref<UIWindowBase> ui, UICallBack callBack, Values objs);
    Routine RunExit(Ref<UIWindowBase> ui, UICallBack callBack, Values objs);
};
BOOST_DESCRIBE_STRUCT(UIAnimManager, (Component), ())
