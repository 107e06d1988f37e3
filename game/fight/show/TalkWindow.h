#pragma once

#include <string>

#include "framework/ui/FadingWindow.h"

// An enemy's speech bubble. The enemy's view opens one for each speech, places it and closes it.
class TalkWindow : public FadingWindow {
public:
    void SetContent(const std::string& content);
    // Points the bubble's tail to the speaker's side.
    void SetCamp(bool isEnemy);
    static void CloseAll();
};
BOOST_DESCRIBE_STRUCT(TalkWindow, (FadingWindow), ())
