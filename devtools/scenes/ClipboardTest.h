#pragma once

#include "framework/ui/UIWindowBase.h"

// A developer scene: writes to the clipboard and shows what it holds.
class ClipboardTest : public UIWindowBase {
public:
    void OnOpen() override;
    void Copy();
    void Paste();
};
BOOST_DESCRIBE_STRUCT(ClipboardTest, (UIWindowBase), ())
