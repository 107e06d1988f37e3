#pragma once

#include <string>

#include "base/Delegate.h"
#include "engine/scene/Component.h"

class Text;

// Writes a text character by character onto the label on its object. The whole text is laid out from the
// first frame, so nothing moves. Markup counts as characters: keep it out of such texts.
class TypewriteEffect : public Component {
public:
    float c_charsPerSecond = 0.05f;  // seconds between two characters

    // The callback runs once the text is complete.
    void OnStart(const std::string& value, const CallBack<>& l_callBack = nullptr);
    // Finds the label, the first time.
    void InitEffect();
    // Shows everything at once.
    void Stop() { OnFinish(); }
    // Empties the label and calls nothing.
    void Clear();
    bool IsActive() const { return isActive; }

    static std::string GetBlankByLength(int length);

private:
    BOOST_DESCRIBE_CLASS(TypewriteEffect, (Component), (c_charsPerSecond), (), ())

    void EachFrame() override;
    void OnStartWriter();
    void OnFinish();
    void ReloadText();

    float charsPerSecond = 0;  // until the next character
    bool isActive = false;
    size_t showIndex = 0;
    std::u32string words;
    Ref<Text> mText;
    CallBack<> callBack;
};
