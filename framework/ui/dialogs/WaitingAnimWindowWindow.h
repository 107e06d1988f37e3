#pragma once

#include <string>

#include "framework/ui/FadingWindow.h"

// Covers the screen while an answer of the server is awaited. Without a connection there is nothing to wait
// for: it closes by itself.
class WaitingAnimWindowWindow : public FadingWindow {
public:
    // Whether the server is connected; no, while nobody has set it.
    inline static CallBackR<bool> IsConnect;

    // In the current status. One that is open keeps its text.
    static void Open(const std::string& content);
    static void Close();

    void SetContent(const std::string& content);

private:
    void EachFrame() override;
};
BOOST_DESCRIBE_STRUCT(WaitingAnimWindowWindow, (FadingWindow), ())
