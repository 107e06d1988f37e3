#pragma once

#include <string>
#include <vector>

#include "base/Delegate.h"
#include "engine/scene/Component.h"

class InputField;

// Empties the input field on its object as soon as it holds a word of a list, and tells its owner. Only while
// the game is in Chinese.
class MaskWord : public Component {
public:
    std::string splitChar = ",";  // one character
    std::string textName;         // the text that holds the list

    // Told true when a word was taken out.
    void Init(const CallBack<bool>& newCallBack) { callBack = newCallBack; }
    void OnValueChanged(const std::string& text);

private:
    BOOST_DESCRIBE_CLASS(MaskWord, (Component), (splitChar, textName), (), ())

    void WhenCreated() override;

    std::vector<std::string> SentiWords;
    Ref<InputField> inputField;
    CallBack<bool> callBack;
};
