/*
 * Connects controls with handlers through keys made of a window name, a component name, a
 * parameter and the kind of gesture. The listener methods supply the receiving end, the Dispatch
 * methods the sending end, and the two belong together when every part of the key is equal. The
 * class adds no fields of its own: what a listener method returns is the caller's to keep, and a
 * Dispatch method needs nothing but its arguments.
 */
#pragma once

#include <string>

#include "framework/ui/input/InputUIRegisterInfos.h"
#include "framework/util/input/IInputProxyBase.h"

// Turns the gestures of controls into input events and back into calls of the handlers: nothing on the
// interface calls game code directly. So a run can be recorded, and played back while live input is silent.
class InputUIEventProxy : public IInputProxyBase {
public:
    // --- Records for UI elements, not yet registered: call AddListener and keep them.
    static Ptr<InputButtonClickRegisterInfo> GetOnClickListener(
        const Ref<Button>& button, const std::string& UIName, const std::string& ComponentName,
        const std::string& parm, const InputEventHandle<InputUIOnClickEvent>& callback);
    // The callback gets each step of the press, not just the long one, and has to look at the
    // event's m_type to tell PressDown, LongPress, PressUp and Click apart.
    static Ptr<InputlongPressRegisterInfo> GetLongPressListener(
        const Ref<LongPressAcceptor>& acceptor, const std::string& UIName, const std::string& ComponentName,
        const std::string& parm, const InputEventHandle<InputUILongPressEvent>& callback);
    // Hears only the start; the moves and the end of the drag have records of their own.
    static Ptr<InputBeginDragRegisterInfo> GetOnBeginDragListener(
        const Ref<DragAcceptor>& acceptor, const std::string& UIName, const std::string& ComponentName,
        const std::string& parm, const InputEventHandle<InputUIOnBeginDragEvent>& callback);
    static Ptr<InputDragRegisterInfo> GetOnDragListener(const Ref<DragAcceptor>& acceptor,
                                                        const std::string& UIName,
                                                        const std::string& ComponentName,
                                                        const std::string& parm,
                                                        const InputEventHandle<InputUIOnDragEvent>& callback);
    // Use the same names and parameter as for the other two steps if one handler is to match them
    // up.
    static Ptr<InputEndDragRegisterInfo> GetOnEndDragListener(
        const Ref<DragAcceptor>& acceptor, const std::string& UIName, const std::string& ComponentName,
        const std::string& parm, const InputEventHandle<InputUIOnEndDragEvent>& callback);

    // --- For components that watch their own gestures: registered at once, kept to remove them. They hear
    // what is dispatched under those names, whatever their own key is.
    static Ptr<InputEventRegisterInfo<InputUIOnBeginDragEvent>> GetOnBeginDragListener(
        const std::string& m_UIEventKey, const std::string& UIName, const std::string& ComponentName,
        const InputEventHandle<InputUIOnBeginDragEvent>& callback);
    // Takes no parameter for the key, so it hears only events dispatched with an empty one.
    static Ptr<InputEventRegisterInfo<InputUIOnDragEvent>> GetOnDragListener(
        const std::string& m_UIEventKey, const std::string& UIName, const std::string& ComponentName,
        const InputEventHandle<InputUIOnDragEvent>& callback);
    static Ptr<InputEventRegisterInfo<InputUIOnEndDragEvent>> GetOnEndDragListener(
        const std::string& m_UIEventKey, const std::string& UIName, const std::string& ComponentName,
        const InputEventHandle<InputUIOnEndDragEvent>& callback);
    // isDown is part of the key, so a listener for presses doesn't hear releases.
    static Ptr<InputEventRegisterInfo<InputUIOnMouseEvent>> GetOnMouseListener(
        const std::string& m_UIEventKey, const std::string& UIName, const std::string& ComponentName,
        bool isDown, const InputEventHandle<InputUIOnMouseEvent>& callback);
    // Like the others here it listens for an empty parameter; an event with parm "3" passes it by.
    static Ptr<InputEventRegisterInfo<InputUIOnScrollEvent>> GetOnScrollListener(
        const std::string& UIName, const std::string& ComponentName,
        const InputEventHandle<InputUIOnScrollEvent>& callback);

    // Returns a filled event without sending it, also while live input is switched off.
    static Ptr<InputUIOnScrollEvent> GetOnScrollEvent(const std::string& UIName,
                                                      const std::string& ComponentName,
                                                      const std::string& parm, Vector2 position);

    // --- What controls report. Dropped while live input is switched off.
    static void DispatchOnClickEvent(const std::string& UIName, const std::string& ComponentName,
                                     const std::string& parm);
    // type names the step of the press and travels in the event; it doesn't change the key.
    static void DispatchLongPressEvent(const std::string& UIName, const std::string& ComponentName,
                                       const std::string& parm, InputUIEventType type);
    // position ends up in the event's m_pos.
    static void DispatchScrollEvent(const std::string& UIName, const std::string& ComponentName,
                                    const std::string& parm, Vector2 position);
    // Position and delta are copied out of data, which needs to last only for the call.
    static void DispatchBeginDragEvent(const std::string& UIName, const std::string& ComponentName,
                                       const std::string& parm, const PointerEventData& data);
    static void DispatchDragEvent(const std::string& UIName, const std::string& ComponentName,
                                  const std::string& parm, const PointerEventData& data);
    static void DispatchEndDragEvent(const std::string& UIName, const std::string& ComponentName,
                                     const std::string& parm, const PointerEventData& data);
    // isDown decides both the key and the event's type, so a press and its release reach different
    // listeners.
    static void DispatchMouseEvent(const std::string& UIName, const std::string& ComponentName, bool isDown,
                                   const std::string& parm);
};
