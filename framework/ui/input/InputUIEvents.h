/*
 * Defines the events that stand for gestures on the interface and the keys under which they are
 * found. Each class ties one kind of gesture to its key, with a static GetEventKey for listeners,
 * who have no event yet, and a virtual one that reads the fields of an event. The two must give
 * the same string for the same names, or a listener misses its events. Long presses differ from
 * the rest in keeping their type out of the key.
 */
#pragma once

#include <string>

#include "base/Types.h"
#include "base/Vectors.h"
#include "framework/util/input/IInputEventBase.h"

// The name of the value ends the key, so renaming one changes the keys built with it.
enum class InputUIEventType { Click, Scroll, PressDown, PressUp, LongPress, BeginDrag, Drag, EndDrag };
// Repeats the list above for reflection; a new value has to be added to both.
BOOST_DESCRIBE_ENUM(InputUIEventType, Click, Scroll, PressDown, PressUp, LongPress, BeginDrag, Drag, EndDrag)

// A gesture on the interface, named by who registered for it, the part that was touched, a parameter and the
// kind: "ShopWindow@0.Button_Buy.3.Click".
class InputUIEventBase : public IInputEventBase {
public:
    std::string m_name;
    std::string m_compName;
    // A default for the bare base only: the constructors of the subclasses put in their own kind.
    InputUIEventType m_type = InputUIEventType::Click;
    // May be empty, but its place in the key stays: "Pad.Pad..Drag".
    std::string m_pram;

    InputUIEventBase() = default;
    InputUIEventBase(const std::string& UIName, const std::string& ComponentName, InputUIEventType type,
                     const std::string& pram = "")
        : m_name(UIName), m_compName(ComponentName), m_type(type), m_pram(pram) {}

    // Built from the fields at each call, so a change to a name, the type or the parameter changes
    // the key.
    std::string GetEventKey() override { return GetEventKey(m_name, m_compName, m_type, m_pram); }
    static std::string GetEventKey(const std::string& UIName, const std::string& ComponentName,
                                   InputUIEventType type, const std::string& pram = "");
};

class InputUIOnClickEvent : public InputUIEventBase {
public:
    InputUIOnClickEvent() { m_type = InputUIEventType::Click; }
    InputUIOnClickEvent(const std::string& UIName, const std::string& ComponentName,
                        const std::string& pram = "")
        : InputUIEventBase(UIName, ComponentName, InputUIEventType::Click, pram) {}
    using InputUIEventBase::GetEventKey;
    // The using above keeps the base's versions visible, which this one would hide. The third
    // argument chooses between them: a string is the parameter, an InputUIEventType goes to the
    // base.
    static std::string GetEventKey(const std::string& UIName, const std::string& ComponentName,
                                   const std::string& pram = "") {
        return InputUIEventBase::GetEventKey(UIName, ComponentName, InputUIEventType::Click, pram);
    }
};

// All steps of a press that may become a long one. They share one key; the type tells them apart.
class InputUILongPressEvent : public InputUIEventBase {
public:
    // Only the starting value; DispatchLongPressEvent replaces it with the step that is reported.
    InputUILongPressEvent() { m_type = InputUIEventType::LongPress; }
    // Passes no type on: an event with m_type PressUp for "Shop", "Buy" and "3" still gives
    // "Shop.Buy.3.LongPress", which is what its listener registered.
    std::string GetEventKey() override { return GetEventKey(m_name, m_compName, m_pram); }
    static std::string GetEventKey(const std::string& UIName, const std::string& ComponentName,
                                   const std::string& pram = "") {
        return InputUIEventBase::GetEventKey(UIName, ComponentName, InputUIEventType::LongPress, pram);
    }
};

// The three steps of a drag have separate classes and separate keys, so hearing one doesn't mean
// hearing the others.
class InputUIOnBeginDragEvent : public InputUIEventBase {
public:
    Vector2 m_dragPosition{0, 0};  // on the screen
    Vector2 m_delta{0, 0};         // since the pointer's last event

    InputUIOnBeginDragEvent() { m_type = InputUIEventType::BeginDrag; }
    InputUIOnBeginDragEvent(const std::string& UIName, const std::string& ComponentName)
        : InputUIEventBase(UIName, ComponentName, InputUIEventType::BeginDrag) {}
    using InputUIEventBase::GetEventKey;
    static std::string GetEventKey(const std::string& UIName, const std::string& ComponentName,
                                   const std::string& pram = "") {
        return InputUIEventBase::GetEventKey(UIName, ComponentName, InputUIEventType::BeginDrag, pram);
    }
};

// Sent for the moves between BeginDrag and EndDrag.
class InputUIOnDragEvent : public InputUIEventBase {
public:
    Vector2 m_dragPosition{0, 0};
    Vector2 m_delta{0, 0};

    InputUIOnDragEvent() { m_type = InputUIEventType::Drag; }
    // Leaves m_delta at zero; DispatchDrag fills in both values.
    InputUIOnDragEvent(const std::string& UIName, const std::string& ComponentName, Vector2 dragPosition)
        : InputUIEventBase(UIName, ComponentName, InputUIEventType::Drag), m_dragPosition(dragPosition) {}
    using InputUIEventBase::GetEventKey;
    static std::string GetEventKey(const std::string& UIName, const std::string& ComponentName,
                                   const std::string& pram = "") {
        return InputUIEventBase::GetEventKey(UIName, ComponentName, InputUIEventType::Drag, pram);
    }
};

// Carries the same two values as the other steps, which lets one template fill all three.
class InputUIOnEndDragEvent : public InputUIEventBase {
public:
    Vector2 m_dragPosition{0, 0};
    Vector2 m_delta{0, 0};

    InputUIOnEndDragEvent() { m_type = InputUIEventType::EndDrag; }
    InputUIOnEndDragEvent(const std::string& UIName, const std::string& ComponentName)
        : InputUIEventBase(UIName, ComponentName, InputUIEventType::EndDrag) {}
    using InputUIEventBase::GetEventKey;
    static std::string GetEventKey(const std::string& UIName, const std::string& ComponentName,
                                   const std::string& pram = "") {
        return InputUIEventBase::GetEventKey(UIName, ComponentName, InputUIEventType::EndDrag, pram);
    }
};

// A press or a release. Which one it is stands in m_isDown for the handler and in m_type for the
// key, and the two must agree.
class InputUIOnMouseEvent : public InputUIEventBase {
public:
    // Changing this alone leaves the key as it was; m_type has to follow by TypeOfPress.
    bool m_isDown = false;

    explicit InputUIOnMouseEvent(bool isDown = false) : m_isDown(isDown) { m_type = TypeOfPress(isDown); }
    using InputUIEventBase::GetEventKey;
    // Takes the direction instead of a type: "Pad", "Pad" and true give "Pad.Pad..PressDown", with
    // false "Pad.Pad..PressUp".
    static std::string GetEventKey(const std::string& UIName, const std::string& ComponentName, bool isDown,
                                   const std::string& pram = "") {
        return InputUIEventBase::GetEventKey(UIName, ComponentName, TypeOfPress(isDown), pram);
    }
    // The one place that maps the direction to a type, used by the constructor, the key and the
    // dispatch alike.
    static InputUIEventType TypeOfPress(bool isDown) {
        return isDown ? InputUIEventType::PressDown : InputUIEventType::PressUp;
    }
};

// Carries where the content stands now, not how far it has moved.
class InputUIOnScrollEvent : public InputUIEventBase {
public:
    Vector2 m_pos{0, 0};  // the content's anchored position

    InputUIOnScrollEvent() { m_type = InputUIEventType::Scroll; }
    InputUIOnScrollEvent(const std::string& UIName, const std::string& ComponentName, Vector2 position)
        : InputUIEventBase(UIName, ComponentName, InputUIEventType::Scroll), m_pos(position) {}
    using InputUIEventBase::GetEventKey;
    // Has no position in it, so one listener hears every scroll of the component.
    static std::string GetEventKey(const std::string& UIName, const std::string& ComponentName,
                                   const std::string& pram = "") {
        return InputUIEventBase::GetEventKey(UIName, ComponentName, InputUIEventType::Scroll, pram);
    }
};

// Each entry names the direct base and the fields the class itself adds. A new field must be added
// here too, or code that walks the described members passes over it.
BOOST_DESCRIBE_STRUCT(InputUIEventBase, (IInputEventBase), (m_name, m_compName, m_type, m_pram))
BOOST_DESCRIBE_STRUCT(InputUIOnClickEvent, (InputUIEventBase), ())
BOOST_DESCRIBE_STRUCT(InputUILongPressEvent, (InputUIEventBase), ())
BOOST_DESCRIBE_STRUCT(InputUIOnBeginDragEvent, (InputUIEventBase), (m_dragPosition, m_delta))
BOOST_DESCRIBE_STRUCT(InputUIOnDragEvent, (InputUIEventBase), (m_dragPosition, m_delta))
BOOST_DESCRIBE_STRUCT(InputUIOnEndDragEvent, (InputUIEventBase), (m_dragPosition, m_delta))
BOOST_DESCRIBE_STRUCT(InputUIOnMouseEvent, (InputUIEventBase), (m_isDown))
BOOST_DESCRIBE_STRUCT(InputUIOnScrollEvent, (InputUIEventBase), (m_pos))
