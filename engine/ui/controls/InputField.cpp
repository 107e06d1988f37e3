/*
 * Edits one line of text with a caret and an anchor, both counted in characters, not bytes; what
 * lies between them is selected. While focused, the field listens to the keyboard, and typing,
 * pasting and erasing all go through OnText, which replaces the selection. Change then stores the
 * text, shows it and tells the listeners. What is shown is made anew from the text and the
 * unfinished composition, and PlaceMarks puts caret and selection on it.
 */
#include "engine/ui/controls/InputField.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>

#include "base/GameTime.h"
#include "base/Utf8.h"
#include "engine/input/Keyboard.h"
#include "engine/input/PointerInput.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/TemplateMethods.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

namespace {

constexpr char32_t c_passwordSign = U'\u25CF';

int Count(const std::string& text) {
    return int(CharacterCount(text));
}

}  // namespace

// --- The text

void InputField::SetText(const std::string& newText) {
    // A limit of 0 or less means no limit.
    const size_t room = characterLimit > 0 ? size_t(characterLimit) : std::string::npos;
    const std::string fitted = FromCharacters(Filter(newText, room));
    if (fitted != text) Change(fitted, std::min(caret, Count(fitted)));
}

void InputField::Change(const std::string& newText, int newCaret) {
    // Text, caret and label are all up to date before any listener is called.
    text = newText;
    caret = anchor = newCaret;
    ShowText();
    // A listener may set the text again, or end the field.
    const std::string sent = text;
    Ref<InputField> self = this;
    onValueChanged(sent);
    if (self) TemplateMethods::Call(*this, valueMethod);
}

void InputField::SetContentType(InputContent type) {
    contentType = type;
    ShowText();
}

std::u32string InputField::Filter(const std::string& typed, size_t room) const {
    std::u32string kept;
    for (char32_t character : ToCharacters(typed)) {
        // Characters that are filtered out don't use up room.
        if (kept.size() >= room) break;
        if (character < U' ' || character == 127) continue;  // it is one line
        const bool isNumeric =
            (character >= U'0' && character <= U'9') || character == U'-' || character == U'.';
        if (contentType != InputContent::Number || isNumeric) kept += character;
    }
    return kept;
}

std::string InputField::GetSelected() const {
    // The anchor may be on either side of the caret, depending on which way the selection was
    // made.
    const size_t from = size_t(std::min(caret, anchor));
    return FromCharacters(ToCharacters(text).substr(from, size_t(std::abs(caret - anchor))));
}

void InputField::OnText(const std::string& typed) {
    composition.clear();
    std::u32string characters = ToCharacters(text);
    const auto from = size_t(std::min(caret, anchor));
    characters.erase(from, size_t(std::abs(caret - anchor)));
    const size_t limit = size_t(characterLimit);
    // The selection is already gone, so its room counts as free: with limit 10 and 8 characters
    // left, 2 more fit. The inner min gives 0 for a text already over the limit, where the
    // unsigned difference would wrap to a huge number.
    const size_t room = characterLimit > 0 ? limit - std::min(limit, characters.size()) : std::string::npos;
    const std::u32string added = Filter(typed, room);
    characters.insert(from, added);
    const int place = int(from + added.size());
    const std::string changed = FromCharacters(characters);
    // Typing the same letter over a selected one leaves the text equal: the caret moves, but no
    // listener is told.
    if (changed != text) return Change(changed, place);
    caret = anchor = place;
    ShowText();
}

void InputField::OnComposition(const std::string& part) {
    composition = part;
    ShowText();
}

// From the caret to there, or what is selected.
void InputField::Erase(int to) {
    // Without a selection, the character to be erased is selected first. Backspace at the start
    // asks for -1, which clamps to 0, so nothing is selected and nothing happens.
    if (caret == anchor) anchor = std::clamp(to, 0, Count(text));
    if (caret != anchor) OnText("");
}

void InputField::MoveCaret(int to, bool selects) {
    caret = std::clamp(to, 0, Count(text));
    if (!selects) anchor = caret;
    // Starts the blinking afresh, so the caret is visible right after a move.
    blinkTime = 0;
    PlaceMarks();
}

void InputField::OnKey(Key key) {
    if (!composition.empty()) return;  // the input method has the keys
    if (Keyboard::IsHeld(Key::LeftControl) || Keyboard::IsHeld(Key::RightControl)) return OnShortcut(key);
    const bool selects = Keyboard::IsHeld(Key::LeftShift) || Keyboard::IsHeld(Key::RightShift);
    switch (key) {
        case Key::Backspace:
            return Erase(caret - 1);
        case Key::Delete:
            return Erase(caret + 1);
        case Key::Left:
            return MoveCaret(caret - 1, selects);
        case Key::Right:
            return MoveCaret(caret + 1, selects);
        case Key::Home:
            return MoveCaret(0, selects);
        case Key::End:
            return MoveCaret(Count(text), selects);
        case Key::Escape:
            return EndFocus();
        case Key::Return:
        case Key::Enter:
            // Listeners of onEndEdit therefore hear of it before those of onSubmit.
            EndFocus();
            return onSubmit(text);
        default:
            return;
    }
}

void InputField::OnShortcut(Key key) {
    if (key == Key::A) {
        // The first call puts caret and anchor at the start, the second takes only the caret to
        // the end.
        MoveCaret(0, false);
        return MoveCaret(Count(text), true);
    }
    if (key == Key::V && SDL_HasClipboardText()) {
        char* pasted = SDL_GetClipboardText();
        // SDL hands over a buffer that the caller must free, so the text is copied out first.
        // Through OnText, pasted text meets the same filter and limit as typed text.
        const std::string copy = pasted;
        SDL_free(pasted);
        return OnText(copy);
    }
    if ((key != Key::C && key != Key::X) || caret == anchor) return;
    // A password never leaves its field.
    if (contentType != InputContent::Password) SDL_SetClipboardText(GetSelected().c_str());
    if (key == Key::X) OnText("");
}

// --- The keyboard

void InputField::Focus() {
    if (isFocused || !IsUsable()) return;
    if (focusedField) focusedField->EndFocus();  // a tap may be over before that field sees it
    focusedField = this;
    isFocused = true;
    // Presses up to now don't end the focus, only later ones.
    knownPresses = PointerInput::GetPressCount();
    blinkTime = 0;
    caret = anchor = Count(text);
    Keyboard::OnText += {this, &InputField::OnText};
    Keyboard::OnComposition += {this, &InputField::OnComposition};
    Keyboard::OnKey += {this, &InputField::OnKey};
    if (Screen::IsOpen()) SDL_StartTextInput();
    MakeMarks();
    ShowText();
}

void InputField::EndFocus() {
    if (!isFocused) return;
    // Cleared before anything else, so a listener of onEndEdit that disables the field doesn't end
    // the focus a second time.
    isFocused = false;
    composition.clear();
    Keyboard::OnText -= {this, &InputField::OnText};
    Keyboard::OnComposition -= {this, &InputField::OnComposition};
    Keyboard::OnKey -= {this, &InputField::OnKey};
    if (Screen::IsOpen()) SDL_StopTextInput();
    ShowText();
    onEndEdit(text);
}

void InputField::WhenCreated() {
    if (!label) return;
    label->SetRichText(false);
    label->SetHorizontalOverflow(HorizontalOverflow::Overflow);
    // The resting place of the label, from which PlaceMarks shifts a long text.
    labelPlace = label->GetRectTransform()->GetAnchoredPosition().x;
    ShowText();
}

void InputField::WhenDisabled() {
    EndFocus();
    SetPressed(false);
}

void InputField::EachFrame() {
    if (!isFocused) return;
    // The player touches something else, or has done so: a press may be shorter than a frame.
    if (PointerInput::GetPressCount() != knownPresses) return EndFocus();
    blinkTime += GameTime::GetUnscaledDeltaTime();
    if (caretMark) caretMark->GetGameObject()->SetActive(std::fmod(blinkTime, 1.0f) < 0.5f);
}

void InputField::OnPointerDown(const PointerEventData& data) {
    Selectable::OnPointerDown(data);
    // This press is the field's own; without taking over the count, EachFrame would end the focus
    // because of it.
    knownPresses = PointerInput::GetPressCount();
    if (isFocused) MoveCaret(FindCharacter(data), false);
}

void InputField::OnPointerClick(const PointerEventData&) {
    if (isFocused) return;
    // Focus does nothing when the field can't be used, hence the second check.
    Focus();
    // Typing replaces what is there. A second tap places the caret.
    if (isFocused) OnShortcut(Key::A);
}

void InputField::OnDrag(const PointerEventData& data) {
    // The anchor stays where the press put it, and the caret follows the pointer.
    if (isFocused) MoveCaret(FindCharacter(data), true);
}

// --- What is seen

std::u32string InputField::GetShown() const {
    std::u32string shown = ToCharacters(text);
    // One sign for each character, so caret positions mean the same in the hidden text.
    if (contentType == InputContent::Password) shown.assign(shown.size(), c_passwordSign);
    return shown.insert(size_t(caret), ToCharacters(composition));
}

void InputField::ShowText() {
    const std::u32string shown = GetShown();
    if (placeholder) placeholder->SetActive(shown.empty());
    if (!label) return;
    label->SetText(FromCharacters(shown));
    PlaceMarks();
}

void InputField::MakeMarks() {
    // The marks are made at the first focus and kept for later ones.
    if (!label || caretMark) return;
    const auto make = [&](const std::string& name, float alpha) {
        Ref<GameObject> object = GameObject::Create(name, label->GetGameObject());
        object->SetLayer(label->GetGameObject()->GetLayer());
        RectTransform& rect = RectTransform::Of(*object);
        // Anchored to the label's left edge at half height, so the values of GetCharacterEdge can
        // be used as positions directly.
        rect.SetAnchors({0, 0.5f}, {0, 0.5f});
        rect.SetPivot({0, 0.5f});
        Ref<Image> image = object->AddComponent<Image>();
        image->SetRaycastTarget(false);
        image->SetColor({label->GetColor().r, label->GetColor().g, label->GetColor().b, alpha});
        return &rect;
    };
    selectionMark = make("Selection", 0.3f);
    caretMark = make("Caret", 1);
}

// The left edge of a character, counted from that of the label.
float InputField::GetCharacterEdge(int index) const {
    const std::u32string shown = GetShown();
    const auto width = [&](size_t count) {
        return TextLayout::Measure(FromCharacters(shown.substr(0, count)), *label, 0).x;
    };
    // The remainder of the alignment by 3 is taken as the column and becomes 0, 0.5 or 1. In a
    // label 200 wide, a text of 80 then starts at 0, 60 or 120.
    const float column = float(int(label->GetAlignment()) % 3) / 2;
    const float start = (label->GetRectTransform()->GetWidth() - width(shown.size())) * column;
    return start + width(size_t(index));
}

void InputField::PlaceMarks() {
    if (!caretMark || !selectionMark || !label) return;
    caretMark->GetGameObject()->SetActive(isFocused);
    selectionMark->GetGameObject()->SetActive(isFocused && caret != anchor);

    const float height = float(label->GetFontSize()) * 1.2f;
    const float place = GetCharacterEdge(caret + Count(composition));
    caretMark->SetSizeDelta({2, height});
    caretMark->SetAnchoredPosition({place, 0});
    if (caret != anchor) {
        const float from = GetCharacterEdge(std::min(caret, anchor)),
                    to = GetCharacterEdge(std::max(caret, anchor));
        selectionMark->SetSizeDelta({to - from, height});
        selectionMark->SetAnchoredPosition({from, 0});
    }

    // A long text moves so that the caret stays in view.
    RectTransform& rect = *label->GetRectTransform();
    const Vector2 old = rect.GetAnchoredPosition();
    float shift = old.x - labelPlace;
    // Starts from the present shift, so the text moves only as far as it must. In a label 200 wide
    // with the caret at 250, the bounds are -250 and -54; a shift of 0 becomes -54 and the caret
    // stands at 196. The max keeps the upper bound from falling below the lower one, which clamp
    // requires.
    shift = std::clamp(shift, -place, std::max(rect.GetWidth() - 4 - place, -place));
    // The text is never moved right of its resting place, and goes back there when the focus ends.
    rect.SetAnchoredPosition({labelPlace + (isFocused ? std::min(shift, 0.0f) : 0), old.y});
    if (isFocused) TellInputMethod();
}

// Its list of words opens beside the caret.
void InputField::TellInputMethod() const {
    const Canvas* canvas = Canvas::Above(GetGameObject());
    if (!Screen::IsOpen() || !canvas || !canvas->GetCamera()) return;
    const Vector3 point = canvas->GetCamera()->WorldToScreenPoint(caretMark->GetGameObject()->GetPosition());
    int width = 0, height = 0;
    SDL_GetWindowSize(Screen::GetWindow(), &width, &height);
    const float scale = float(height) / Screen::GetHeight();
    const int size = int(caretMark->GetHeight() * scale);
    // SDL counts window points from the top, the camera's point counts from the bottom. With a
    // window 540 high and a screen height of 1080 the scale is 0.5, so a point at 800 lies 540 -
    // 400 = 140 from the top.
    const SDL_Rect place{int(point.x * scale), height - int(point.y * scale) - size / 2, 2, size};
    SDL_SetTextInputRect(&place);
}

int InputField::FindCharacter(const PointerEventData& data) const {
    if (!label) return Count(text);
    RectTransform& rect = *label->GetRectTransform();
    // Measured in the label's own space, so a shifted text needs no correction.
    const float place = rect.FromScreenPoint(data.position).x - rect.GetRect().x;
    const int count = Count(text);
    // The middle of a character divides it: between edges 10 and 20, a press at 13 puts the caret
    // before it and one at 17 after it.
    for (int i = 0; i < count; ++i)
        if (place < (GetCharacterEdge(i) + GetCharacterEdge(i + 1)) / 2) return i;
    return count;
}
