/*
 * Shows a growing part of the text and wraps the rest in a fully transparent colour tag. OnStart
 * stores the text, EachFrame lets OnStartWriter move the border on, and OnFinish writes the plain
 * text and calls back.
 */
#include "framework/ui/text/TypewriteEffect.h"

#include "base/GameTime.h"
#include "base/Logger.h"
#include "base/Utf8.h"
#include "engine/scene/GameObject.h"
#include "engine/ui/graphics/Text.h"

void TypewriteEffect::ReloadText() {
    mText = GetGameObject()->GetComponent<Text>();
}

void TypewriteEffect::InitEffect() {
    // Once the label is known, a text in progress is left alone.
    if (mText) return;
    showIndex = 0;
    isActive = false;
    ReloadText();
}

void TypewriteEffect::OnStart(const std::string& value, const CallBack<>& l_callBack) {
    words = ToCharacters(value);
    showIndex = 0;
    ReloadText();
    isActive = true;
    callBack = l_callBack;
}

void TypewriteEffect::EachFrame() {
    if (!isActive) return;
    // A label that is gone must not keep its owner waiting.
    if (!Guard("TypewriteEffect Exception: ", [this] { OnStartWriter(); })) OnFinish();
}

void TypewriteEffect::OnStartWriter() {
    if (charsPerSecond <= 0) {
        // An index equal to the size is still drawn: "ab" shows 0, 1 and 2 characters before the
        // next turn finishes it.
        if (showIndex > words.size()) {
            OnFinish();
            return;
        }
        std::u32string_view all = words;
        mText->SetText(FromCharacters(all.substr(0, showIndex)) + "<color=#00000000>" +
                       FromCharacters(all.substr(showIndex)) + "</color>");
        charsPerSecond = c_charsPerSecond;
        ++showIndex;
    }
    charsPerSecond -= GameTime::GetDeltaTime();
}

void TypewriteEffect::OnFinish() {
    isActive = false;
    showIndex = 0;
    if (mText) mText->SetText(FromCharacters(words));
    // Emptied before the call, so that the callback can start the next text with a callback of its
    // own.
    std::exchange(callBack, nullptr)();
}

void TypewriteEffect::Clear() {
    callBack = nullptr;
    words.clear();
    InitEffect();
    OnFinish();
}

std::string TypewriteEffect::GetBlankByLength(int length) {
    return std::string(size_t(length), '\t');
}
