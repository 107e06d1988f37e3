#pragma once

#include <array>
#include <string>
#include <vector>

class UIBase;

// The row of up to three answers that the dialogs share.
class DialogButtons {
public:
    static constexpr std::array<const char*, 3> c_names{"Button_0", "Button_1", "Button_2"};

    // Shows a button for each label and hides the rest. Whatever its number, "Cancel" is red and the last
    // one.
    static void Show(UIBase& dialog, const std::vector<std::string>& labels);
};
