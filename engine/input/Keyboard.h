#pragma once

#include <string>

#include "base/Delegate.h"

union SDL_Event;

// The keys the game asks for. The numbers are those of SDL's key codes.
enum class Key : int {
    Backspace = 8,
    Tab = 9,
    Return = 13,
    Escape = 27,  // also the back key of a phone
    Space = ' ',
    A = 'a',
    C = 'c',
    D = 'd',
    E = 'e',
    L = 'l',
    P = 'p',
    S = 's',
    V = 'v',
    X = 'x',
    Delete = 127,
    F1 = 0x4000003a,
    F2,
    F3,
    F4,
    F5,
    F6,
    F7,
    F8,
    F9,
    F10,
    F11,
    F12,
    Home = 0x4000004a,
    End = 0x4000004d,
    Right = 0x4000004f,
    Left,
    Down,
    Up,
    Enter = 0x40000058,  // the one of the number block
    LeftControl = 0x400000e0,
    LeftShift,
    RightControl = 0x400000e4,
    RightShift,
};

// The keys as they are in this frame, and typed text for the field that listens. What is typed into a field
// counts as no key for anybody else: Escape ends the typing, and not the game. Events come from SDL or from code
// and count from the beginning of the next frame.
class Keyboard {
public:
    static bool IsHeld(Key key);
    static bool WentDown(Key key);  // in this frame
    static bool WentUp(Key key);

    static void HandleEvent(const SDL_Event& event);
    static void Press(Key key);
    static void Release(Key key);
    // Text as an input method hands it over, in UTF-8.
    static void Type(const std::string& text);

    // Also for the repetitions of a held key.
    static Delegate<void(Key)> OnKey;
    static Delegate<void(const std::string&)> OnText;
    // What the input method is still composing; empty when it is done.
    static Delegate<void(const std::string&)> OnComposition;

    static void Reset();

private:
    friend class WindowEvents;
    static void Deliver();
};
