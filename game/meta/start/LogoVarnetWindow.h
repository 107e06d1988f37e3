#pragma once

#include "framework/ui/FadingWindow.h"

// The publisher's sign: it comes, stays for a moment and goes by itself.
class LogoVarnetWindow : public FadingWindow {
public:
    void OnOpen() override;
};
BOOST_DESCRIBE_STRUCT(LogoVarnetWindow, (FadingWindow), ())
