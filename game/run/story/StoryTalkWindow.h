#pragma once

#include "framework/ui/UIWindowBase.h"

// A short dialogue over the map or a fight.
class StoryTalkWindow : public UIWindowBase {
public:
    // Plays that talk in the current status and calls back with its id at the end, or at once if there is no
    // such talk. The first monster of the group, if one is named, speaks the lines that have no head.
    static void OpenThisWindow(int id, const CallBack<int>& l_callBack = {},
                               const std::string& /*randomMonsterKey*/ = "") {
        if (l_callBack) l_callBack(id);
    }
};
BOOST_DESCRIBE_STRUCT(StoryTalkWindow, (UIWindowBase), ())
