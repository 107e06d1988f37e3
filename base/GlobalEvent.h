#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "base/Delegate.h"
#include "base/Logger.h"
#include "base/Ptr.h"
#include "base/Types.h"
#include "base/Value.h"

using EventHandle = CallBack<const Values&>;
template <class T>
using TypeEventHandle = CallBack<const Ptr<T>&, const Values&>;

// Publishes events to whoever subscribed, at once and on the main thread. Events are named by a value of an
// enumeration, by a text, or by the class of the object they carry: every record of the server is published
// under its own class. A handler stays until it is removed, or is dropped after the next event of its key
// when it was added for one use. An error in a handler is logged and never leaves a dispatch.
class GlobalEvent {
public:
    // A value of an enumeration; equal numbers of two enumerations are different keys.
    struct EnumKey {
        template <class E>
        requires std::is_enum_v<E> EnumKey(E value)
            : type(typeid(E)), number(int64_t(value)), toText(&TextOf<E>) {}
        bool operator==(const EnumKey& other) const { return type == other.type && number == other.number; }
        std::string ToText() const { return toText(number); }

        std::type_index type;
        int64_t number;

    private:
        template <class E>
        static std::string TextOf(int64_t number) {
            return EnumName(static_cast<E>(number));
        }
        std::string (*toText)(int64_t);
    };

    // By enumeration value. An error stops the handlers that stay, each handler for one use runs by itself.
    static void AddEvent(const EnumKey& type, const EventHandle& handle, bool isUseOnce = false);
    static void RemoveEvent(const EnumKey& type, const EventHandle& handle);
    static void RemoveEvent(const EnumKey& type);
    static void DispatchEvent(const EnumKey& type, const Values& args = {});

    // By text. The same handler is kept once only.
    static void AddEvent(const std::string& eventKey, const EventHandle& handle, bool isUseOnce = false);
    static void RemoveEvent(const std::string& eventKey, const EventHandle& handle);
    static void RemoveEvent(const std::string& eventKey);
    static void DispatchEvent(const std::string& eventKey, const Values& args = {});

    // Drops the handlers of all enumeration values and those that stay of all texts.
    static void RemoveAllEvent();
    // Of all events together; for finding leaks.
    static int GetHandlerCount();

    // By class: exactly T, not its base classes.
    template <class T>
    static void AddTypeEvent(const TypeEventHandle<T>& handle, bool isUseOnce = false) {
        GetEventDispatcher<T>(isUseOnce).m_CallBack += handle;
    }
    template <class T>
    static void RemoveTypeEvent(const TypeEventHandle<T>& handle, bool isUseOnce = false) {
        GetEventDispatcher<T>(isUseOnce).m_CallBack -= handle;
    }
    // All handlers. The flag must be a real bool: a function pointer would convert to one.
    template <class T, std::same_as<bool> Flag = bool>
    static void RemoveTypeEvent(Flag isUseOnce = false) {
        GetEventDispatcher<T>(isUseOnce).m_CallBack = {};
    }
    template <class T>
    static void DispatchTypeEvent(const Ptr<T>& e, const Values& args = {}) {
        GetEventDispatcher<T>(false).Call(e, args);
        // Taken out before the call: a handler that subscribes again waits for the next event.
        TypeEventDispatcher<T> once = std::exchange(GetEventDispatcher<T>(true), {});
        once.Call(e, args);
    }

    struct EventDispatcher {
        virtual ~EventDispatcher() = default;
        virtual size_t Count() const = 0;
    };
    template <class T>
    struct TypeEventDispatcher : EventDispatcher {
        TypeEventHandle<T> m_CallBack;

        size_t Count() const override { return m_CallBack.Handlers().size(); }
        // Each handler is guarded by itself: one broken window never keeps a record from the others.
        void Call(const Ptr<T>& e, const Values& args) const {
            for (const auto& handler : m_CallBack.Handlers())
                Guard("DispatchTypeEvent Exception: ", [&] { handler(e, args); });
        }
    };
    template <class T>
    static TypeEventDispatcher<T>& GetEventDispatcher(bool isOnce) {
        auto& dispatcher = (isOnce ? mTypeUseOnceEventDic : mTypeEventDic)[typeid(T)];
        if (!dispatcher) dispatcher = MakePtr<TypeEventDispatcher<T>>();
        return static_cast<TypeEventDispatcher<T>&>(*dispatcher);
    }

private:
    // Handlers in the order in which they were added. A dispatch walks the list as it is at each step, so
    // handlers may add and remove others, and themselves, on the way.
    class HandlerList {
    public:
        bool Contains(const EventHandle& handle) const;
        void Add(const EventHandle& handle);
        void Remove(const EventHandle& handle);
        void Clear() { entries.clear(); }
        bool IsEmpty() const { return entries.empty(); }
        size_t Count() const { return entries.size(); }
        void Call(const Values& args) const;

    private:
        struct Entry {
            uint64_t number;
            EventHandle handle;
        };
        std::vector<Entry> entries;
        uint64_t lastNumber = 0;
    };
    struct EnumKeyHash {
        size_t operator()(const EnumKey& key) const {
            return key.type.hash_code() ^ (size_t(key.number) * 0x9E3779B97F4A7C15u);
        }
    };
    template <class K, class H = std::hash<K>>
    using HandlerLists = std::unordered_map<K, Ptr<HandlerList>, H>;

    template <class K, class H>
    static void AddTo(HandlerLists<K, H>& lists, const K& key, const std::string& keyText,
                      const EventHandle& handle);
    template <class K, class H>
    static void Drop(HandlerLists<K, H>& lists, const K& key);
    template <class K, class H>
    static void CallOnce(HandlerLists<K, H>& lists, const K& key, const Values& args);

    static std::unordered_map<EnumKey, EventHandle, EnumKeyHash> mEventDic;
    static HandlerLists<EnumKey, EnumKeyHash> mUseOnceEventDic;
    static HandlerLists<std::string> m_stringEventDic;
    static HandlerLists<std::string> m_stringOnceEventDic;
    static std::unordered_map<std::type_index, Ptr<EventDispatcher>> mTypeEventDic;
    static std::unordered_map<std::type_index, Ptr<EventDispatcher>> mTypeUseOnceEventDic;
};
