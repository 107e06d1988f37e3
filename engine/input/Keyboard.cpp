/*
 * Collects key and text events in a queue, and Deliver turns them once a frame into the sets that
 * IsHeld, WentDown and WentUp read. While somebody listens to OnKey, typing keys are set apart in
 * their own set, so that they don't appear as newly pressed. Adding an event also makes sure that
 * WindowEvents runs, so events from code arrive without any setup.
 */
#include "engine/input/Keyboard.h"

#include <SDL.h>

#include <set>
#include <vector>

#include "base/Logger.h"
#include "engine/input/WindowEvents.h"

Delegate<void(Key)> Keyboard::OnKey;
Delegate<void(const std::string&)> Keyboard::OnText;
Delegate<void(const std::string&)> Keyboard::OnComposition;

namespace {

struct KeyEvent {
    enum class Kind { Down, Up, Text, Composition } kind;
    Key key{};
    std::string text;
};

std::vector<KeyEvent> queue;
std::set<Key> held;
std::set<Key> wentDown;
std::set<Key> wentUp;
std::set<Key> typed;  // into a field, until they go up

// Letters, Escape and so on, but neither function keys nor those that are held beside others.
bool IsForTyping(Key key) {
    return int(key) < 128;
}

void Add(KeyEvent event) {
    WindowEvents::Start();
    queue.push_back(std::move(event));
}

}  // namespace

bool Keyboard::IsHeld(Key key) {
    return held.contains(key);
}
bool Keyboard::WentDown(Key key) {
    return wentDown.contains(key);
}
bool Keyboard::WentUp(Key key) {
    return wentUp.contains(key);
}

void Keyboard::Press(Key key) {
    Add({KeyEvent::Kind::Down, key, {}});
}
void Keyboard::Release(Key key) {
    Add({KeyEvent::Kind::Up, key, {}});
}
void Keyboard::Type(const std::string& text) {
    Add({KeyEvent::Kind::Text, {}, text});
}

void Keyboard::HandleEvent(const SDL_Event& event) {
    if (event.type == SDL_KEYDOWN || event.type == SDL_KEYUP) {
        SDL_Keycode code = event.key.keysym.sym;
        Key key = code == SDLK_AC_BACK ? Key::Escape : static_cast<Key>(code);
        event.type == SDL_KEYDOWN ? Press(key) : Release(key);
    }
    if (event.type == SDL_TEXTINPUT) Type(event.text.text);
    if (event.type == SDL_TEXTEDITING) Add({KeyEvent::Kind::Composition, {}, event.edit.text});
}

void Keyboard::Deliver() {
    wentDown.clear();
    wentUp.clear();
    std::vector<KeyEvent> events;
    // Handlers may add events while this loop runs; these land in the emptied queue and wait for
    // the next call.
    events.swap(queue);
    for (const KeyEvent& event : events)
        Guard("Keyboard: ", [&] {
            switch (event.kind) {
                case KeyEvent::Kind::Down:
                    // With a listener, A (97) goes to typed and never reaches held, while F1
                    // counts as usual. It stays there until it goes up, even if the listener
                    // leaves before.
                    if (OnKey && IsForTyping(event.key)) typed.insert(event.key);
                    // Repetitions of a held key find it in the set already, so WentDown is true
                    // only in the first frame.
                    if (!typed.contains(event.key) && held.insert(event.key).second)
                        wentDown.insert(event.key);
                    return OnKey(event.key);
                case KeyEvent::Kind::Up:
                    typed.erase(event.key);
                    // A key that was only typed is not in held, so its release goes unreported
                    // too.
                    if (held.erase(event.key)) wentUp.insert(event.key);
                    return;
                case KeyEvent::Kind::Text:
                    return OnText(event.text);
                case KeyEvent::Kind::Composition:
                    return OnComposition(event.text);
            }
        });
}

void Keyboard::Reset() {
    queue.clear();
    held.clear();
    wentDown.clear();
    wentUp.clear();
    typed.clear();
}
