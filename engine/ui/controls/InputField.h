#pragma once

#include <string>

#include "base/Delegate.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Selectable.h"

class Text;
enum class Key : int;

enum class InputContent { Standard, Password, Number };
BOOST_DESCRIBE_ENUM(InputContent, Standard, Password, Number)

// A line of text that the player types, with an input method where the language needs one. A click gives it
// the keyboard; Return or a click elsewhere ends that.
class InputField : public Selectable, public IPointerClickHandler, public IDragHandler {
public:
    // Whenever the text changes, also from code.
    Delegate<void(const std::string&)> onValueChanged;
    // When the keyboard goes elsewhere.
    Delegate<void(const std::string&)> onEndEdit;
    // On Return.
    Delegate<void(const std::string&)> onSubmit;

    const std::string& GetText() const { return text; }
    void SetText(const std::string& newText);
    // In characters; 0 is no limit.
    int GetCharacterLimit() const { return characterLimit; }
    void SetCharacterLimit(int limit) { characterLimit = limit; }
    InputContent GetContentType() const { return contentType; }
    void SetContentType(InputContent type);

    bool IsFocused() const { return isFocused; }
    void Focus();
    void EndFocus();

    void OnPointerDown(const PointerEventData& data) override;
    void OnPointerClick(const PointerEventData& data) override;
    void OnDrag(const PointerEventData& data) override;

private:
    BOOST_DESCRIBE_CLASS(InputField, (Selectable), (), (),
                         (text, label, placeholder, characterLimit, contentType, valueMethod))

    void WhenCreated() override;
    void WhenDisabled() override;
    void EachFrame() override;

    void Change(const std::string& newText, int newCaret);
    void OnText(const std::string& typed);
    void OnComposition(const std::string& part);
    void OnKey(Key key);
    void OnShortcut(Key key);
    void Erase(int to);
    void MoveCaret(int to, bool selects);
    std::string GetSelected() const;

    std::u32string Filter(const std::string& typed, size_t room) const;
    std::u32string GetShown() const;
    void ShowText();
    void MakeMarks();
    void PlaceMarks();
    void TellInputMethod() const;
    float GetCharacterEdge(int index) const;
    int FindCharacter(const PointerEventData& data) const;

    std::string text;
    Ref<Text> label;
    Ref<GameObject> placeholder;  // shown while there is no text
    int characterLimit = 0;
    InputContent contentType = InputContent::Standard;
    std::string valueMethod;  // see TemplateMethods

    inline static Ref<InputField> focusedField;  // keys go to one at a time
    bool isFocused = false;
    int knownPresses = 0;  // those that don't take the keyboard away
    int caret = 0;         // in characters
    int anchor = 0;        // the other end of the selection
    std::string composition;
    float blinkTime = 0;
    float labelPlace = 0;  // where the template put the label
    Ref<RectTransform> caretMark;
    Ref<RectTransform> selectionMark;
};
