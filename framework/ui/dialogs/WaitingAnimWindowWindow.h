#pragma once

#include <string>

#include "framework/ui/UIWindowBase.h"

// Covers the screen while an answer of the server is awaited. Without a connection there is nothing to wait
// for: it closes by itself.
class WaitingAnimWindowWindow : public UIWindowBase {
public:
    // Whether the server is connected; no, while nobody has set it.
    inline static CallBackR<bool> IsConnect;

    // In the current status. One that is open keeps its text.
    static void Open(const std::string& content);
    static void Close();

    void SetContent(const std::string& content);

    Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;

private:
    void EachFrame() override;
};
BOOST_DESCRIBE_STRUCT(WaitingAnimWindowWindow, (UIWindowBase), ())
