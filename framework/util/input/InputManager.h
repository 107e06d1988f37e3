#pragma once

#include <string>
#include <unordered_map>

#include "base/Types.h"
#include "framework/util/input/InputDispatcher.h"

// The hub of everything the player and the network do: each gesture, game operation and message is an event
// object that goes through here to its listeners. That is how a run can be recorded, and played back while
// the live sources are silent (see IInputProxyBase). One dispatcher per event class; it is made on first use.
class InputManager {
public:
    // Once, at launch.
    static void Init();

    // Makes an event class known by its name. Every event class stands in its library's registration list.
    template <class T>
    static ClassRegistration Register(const std::string& name = ClassName<T>()) {
        GetFactories()[name] = [] { return Ptr<IInputDispatcher>(MakePtr<InputDispatcher<T>>()); };
        return Types::Register<T>(name);
    }

    // A hook that sees every event. A dispatcher takes it over when it is made.
    static const InputEventCallBack& GetOnEveryEventDispatch() { return s_OnEventDispatch; }
    static void SetOnEveryEventDispatch(const InputEventCallBack& callBack) { s_OnEventDispatch = callBack; }

    // Of all event classes; for finding leaks.
    static int GetListenerCount();

    // By name: an error when the dispatcher exists already, or no such event class.
    static Ptr<IInputDispatcher> LoadDispatcher(const std::string& DispatcherName);
    static Ptr<IInputDispatcher> GetDispatcher(const std::string& DispatcherName);
    // Drops the dispatcher with all its listeners.
    static void RemoveDispatcher(const std::string& DispatcherName);

    template <class M>
    static Ptr<InputDispatcher<M>> LoadDispatcher() {
        Ptr<IInputDispatcher>& dispatcher = s_dispatcher[ClassName<M>()];
        if (!dispatcher) {
            dispatcher = MakePtr<InputDispatcher<M>>();
            dispatcher->m_OnAllEventDispatch = s_OnEventDispatch;
        }
        return CastPtr<InputDispatcher<M>>(dispatcher);
    }
    template <class M>
    static Ptr<InputDispatcher<M>> GetDispatcher() {
        return LoadDispatcher<M>();
    }
    template <class M>
    static void RemoveDispatcher() {
        RemoveDispatcher(ClassName<M>());
    }
    template <class M>
    static void UnLoadDispatcher() {
        RemoveDispatcher(ClassName<M>());
    }

    static void Dispatch(const std::string& eventName, const Ptr<IInputEventBase>& inputEvent);
    template <class M>
    static void Dispatch(const Ptr<M>& inputEvent) {
        const auto dispatcher = GetDispatcher<M>();
        dispatcher->Dispatch(inputEvent);
    }

    // Listeners of one key.
    static void AddListener(const std::string& eventName, const std::string& eventKey,
                            const InputEventHandle<IInputEventBase>& callback);
    static void RemoveListener(const std::string& eventName, const std::string& eventKey,
                               const InputEventHandle<IInputEventBase>& callback);
    template <class M>
    static void AddListener(const std::string& eventKey, const InputEventHandle<M>& callback) {
        GetDispatcher<M>()->AddListener(eventKey, callback);
    }
    template <class M>
    static void RemoveListener(const std::string& eventKey, const InputEventHandle<M>& callback) {
        GetDispatcher<M>()->RemoveListener(eventKey, callback);
    }
    // For events that are keyed by their class's name.
    template <class M>
    static void AddListener(const InputEventHandle<M>& callback) {
        AddListener<M>(ClassName<M>(), callback);
    }
    template <class M>
    static void RemoveListener(const InputEventHandle<M>& callback) {
        RemoveListener<M>(ClassName<M>(), callback);
    }

    // Listeners of every event of a class.
    static void AddAllEventListener(const std::string& eventName, const InputEventCallBack& callback);
    static void RemoveAllEventListener(const std::string& eventName, const InputEventCallBack& callback);
    template <class M>
    static void AddAllEventListener(const InputEventHandle<M>& callback) {
        GetDispatcher<M>()->OnEventDispatch += callback;
    }
    template <class M>
    static void RemoveAllEventListener(const InputEventHandle<M>& callback) {
        GetDispatcher<M>()->OnEventDispatch -= callback;
    }

private:
    using Factories = std::unordered_map<std::string, Ptr<IInputDispatcher> (*)()>;
    static Factories& GetFactories();

    static std::unordered_map<std::string, Ptr<IInputDispatcher>> s_dispatcher;
    static InputEventCallBack s_OnEventDispatch;
};
