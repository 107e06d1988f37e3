#pragma once

#include <algorithm>
#include <string>
#include <unordered_map>
#include <utility>
#include <vector>

#include "base/ClassName.h"
#include "base/Error.h"
#include "base/Logger.h"
#include "framework/util/input/IInputEventBase.h"

// Hands the events of one class to its listeners; see InputManager. This half needs no event class.
class IInputDispatcher {
public:
    virtual ~IInputDispatcher() = default;

    InputEventCallBack m_OnAllEventDispatch;

    virtual void AddListener(const std::string& eventKey,
                             const InputEventHandle<IInputEventBase>& callBack) = 0;
    virtual void RemoveListener(const std::string& eventKey,
                                const InputEventHandle<IInputEventBase>& callBack) = 0;
    virtual void Dispatch(const Ptr<IInputEventBase>& inputEvent) = 0;
    virtual size_t GetListenerCount() const = 0;

protected:
    void AllEventDispatch(const std::string& eventName, const Ptr<IInputEventBase>& inputEvent) {
        if (m_OnAllEventDispatch.IsEmpty()) return;
        Guard("AllEventDispatch name: " + eventName + " key: " + inputEvent->EventKey() + " Exception:",
              [&] { m_OnAllEventDispatch(eventName, inputEvent); });
    }
};

// First the listeners of the event's key, then those of all events of the class, then the hook of the
// recorder.
template <class T>
class InputDispatcher : public IInputDispatcher {
public:
    InputEventHandle<T> OnEventDispatch;

    void AddListener(const std::string& eventKey, const InputEventHandle<T>& callBack) {
        m_Listeners[eventKey] += callBack;
    }
    void RemoveListener(const std::string& eventKey, const InputEventHandle<T>& callBack) {
        const auto listeners = m_Listeners.find(eventKey);
        if (listeners == m_Listeners.end()) return;
        listeners->second -= callBack;
        if (listeners->second.IsEmpty()) m_Listeners.erase(listeners);  // list items have ever new keys
    }
    void Dispatch(const Ptr<T>& inputEvent) {
        // Copies: a handler may dispatch the same object again, or remove this very dispatcher.
        const std::string eventKey = inputEvent->EventKey();
        const auto listeners = m_Listeners.find(eventKey);
        const InputEventHandle<T> ofKey = listeners == m_Listeners.end() ? nullptr : listeners->second;
        DispatchSingleEvent(inputEvent, ofKey);
        DispatchSingleEvent(inputEvent, OnEventDispatch);
        AllEventDispatch(ClassName<T>(), inputEvent);
    }

    // A handler that knows no event class. It can be registered once only.
    void AddListener(const std::string& eventKey,
                     const InputEventHandle<IInputEventBase>& callBack) override {
        if (FindUntyped(callBack) != m_ListenerHash.end())
            throw Error("An item with the same key has already been added.");
        const InputEventHandle<T> wrapper = [callBack](const Ptr<T>& inputEvent) { callBack(inputEvent); };
        m_ListenerHash.emplace_back(callBack, wrapper);
        AddListener(eventKey, wrapper);
    }
    void RemoveListener(const std::string& eventKey,
                        const InputEventHandle<IInputEventBase>& callBack) override {
        const auto found = FindUntyped(callBack);
        if (found == m_ListenerHash.end())
            throw Error("RemoveListener Exception: dont find Listener Hash ! eventKey: ->" + eventKey + "<-");
        const InputEventHandle<T> wrapper = found->second;
        m_ListenerHash.erase(found);
        RemoveListener(eventKey, wrapper);
    }
    void Dispatch(const Ptr<IInputEventBase>& inputEvent) override {
        const Ptr<T> typed = CastPtr<T>(inputEvent);
        if (!typed) throw Error("The event is no " + ClassName<T>());
        Dispatch(typed);
    }
    size_t GetListenerCount() const override {
        size_t count = OnEventDispatch.Handlers().size();
        for (const auto& [key, listeners] : m_Listeners)
            count += listeners.Handlers().size();
        return count;
    }

private:
    static void DispatchSingleEvent(const Ptr<T>& inputEvent, const InputEventHandle<T>& handle) {
        if (handle.IsEmpty()) return;
        Guard("DispatchSingleEvent Name: " + ClassName<T>() + " key: " + inputEvent->EventKey() +
                  " Exception: ",
              [&] { handle(inputEvent); });
    }
    auto FindUntyped(const InputEventHandle<IInputEventBase>& callBack) {
        return std::find_if(m_ListenerHash.begin(), m_ListenerHash.end(),
                            [&](const auto& entry) { return entry.first == callBack; });
    }

    std::unordered_map<std::string, InputEventHandle<T>> m_Listeners;
    std::vector<std::pair<InputEventHandle<IInputEventBase>, InputEventHandle<T>>> m_ListenerHash;
};
