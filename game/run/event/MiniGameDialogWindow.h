#pragma once

#include <string>
#include <vector>

#include "framework/ui/UIWindowBase.h"

struct DialogContainer;

// The pages of a story event.
class MiniGameDialogWindow : public UIWindowBase {
public:
    void InitData(const Ptr<DialogContainer>& /*container*/) {}
    void JumpToPage(int /*id*/, const std::vector<bool>& /*itemStates*/,
                    const std::vector<int>& /*randomOptionIndex*/) {}
};
BOOST_DESCRIBE_STRUCT(MiniGameDialogWindow, (UIWindowBase), ())
