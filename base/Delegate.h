#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <memory>
#include <tuple>
#include <typeindex>
#include <utility>
#include <vector>

#include "base/Ptr.h"
#include "base/Ref.h"

// A number that no earlier call gave.
uint64_t NextToken();

// What delegates of all signatures share: lists of handlers that are compared and joined by their identity.
// It stands apart so that it is compiled once, and not again for every signature in every file.
class DelegateList {
public:
    bool IsEmpty() const { return !handlers; }
    explicit operator bool() const { return !IsEmpty(); }

protected:
    struct Entry {
        std::shared_ptr<void> closure;  // what is called, behind the function that knows its type
        void (*call)() = nullptr;
        std::shared_ptr<Referable::Life> life;  // the object of a method, or the owner of a lambda
        std::weak_ptr<void> shared;
        bool isShared = false;
        const void* target = nullptr;
        std::type_index kind = typeid(void);
        std::array<unsigned char, 16> identity{};

        bool operator==(const Entry& other) const;
        bool IsAlive() const { return (!life || life->object) && (!isShared || !shared.expired()); }
        void Identify(const void* bytes, size_t size, const std::type_info& type);
        // As a lambda: no two are equal.
        void IdentifyAnew();
    };

    void Put(Entry entry);
    void Append(const DelegateList& other);
    // Where the latest run of handlers stands that equals the other's list; for one handler, the latest
    // equal. -1: nowhere.
    ptrdiff_t FindRun(const DelegateList& other) const;
    void Remove(const DelegateList& other);
    bool Equals(const DelegateList& other) const;

    std::shared_ptr<const std::vector<Entry>> handlers;
};

// Fits handlers to the signature of a delegate: they may leave out the last arguments.
template <class R, class... A>
class HandlerFit {
    template <size_t At>
    using Type = std::tuple_element_t<At, std::tuple<A...>>;

    template <class Numbers>
    struct First;
    template <size_t... I>
    struct First<std::index_sequence<I...>> {
        template <class... B>
        static constexpr bool Are = std::is_same_v<void(B...), void(Type<I>...)>;
        template <class F>
        static constexpr bool Suit = std::is_invocable_r_v<R, F&, Type<I>...>;

        template <class F>
        static auto PassTo(F handler) {
            return [handler = std::move(handler)](Type<I>... first, auto&&...) mutable -> R {
                return handler(std::forward<Type<I>>(first)...);
            };
        }
    };
    template <size_t N>
    using FirstOf = First<std::make_index_sequence<N>>;

    // How many arguments the handler takes; -1 when it can't be called.
    template <class F, size_t N = sizeof...(A)>
    static constexpr int Count() {
        if constexpr (FirstOf<N>::template Suit<F>)
            return N;
        else if constexpr (N > 0)
            return Count<F, N - 1>();
        else
            return -1;
    }

public:
    template <class F>
    static constexpr bool CanCall() {
        return Count<F>() >= 0;
    }
    template <class... B>
    static constexpr bool StartsWith() {
        if constexpr (sizeof...(B) <= sizeof...(A))
            return FirstOf<sizeof...(B)>::template Are<B...>;
        else
            return false;
    }
    // The handler as one that takes all arguments.
    template <class F>
    static auto Adapt(F handler) {
        if constexpr (Count<F>() == sizeof...(A))
            return handler;
        else
            return FirstOf<Count<F>()>::PassTo(std::move(handler));
    }
};

template <class Signature>
class Delegate;

// A callback that others can chain onto: an immutable ordered list of handlers, each with an identity.
//
//     Delegate<void(int)> changed;
//     changed += {this, &Window::OnChanged};     // objects are held weakly: a dead one is skipped
//     changed += Delegate<void(int)>::Owned(this, [=](int value) { ... });
//     changed(7);                                // over a snapshot: handlers may add and remove
//     changed -= {this, &Window::OnChanged};     // the latest equal one
//
// A handler may leave out trailing arguments, or all. The same handler twice runs twice. A
// lambda's identity is the Delegate it was first put in: keep that to remove it. An error stops the handlers
// after it and goes to the caller.
template <class R, class... A>
class Delegate<R(A...)> : public DelegateList {
    using Fit = HandlerFit<R, A...>;

public:
    // One of them, for callers that guard each call.
    class Handler {
    public:
        explicit Handler(const Entry& entry) : entry(entry) {}
        R operator()(A... arguments) const { return Call(entry, std::forward<A>(arguments)...); }

    private:
        Entry entry;
    };

    Delegate() = default;
    Delegate(std::nullptr_t) {}
    template <class F>
    requires(!std::is_same_v<F, Delegate> && Fit::template CanCall<F>()) Delegate(F lambda) {
        PutLambda(Fit::Adapt(std::move(lambda)));
    }
    template <class... B>
    requires(Fit::template StartsWith<B...>()) Delegate(R (*function)(B...)) {
        if (function) PutFunction(function, Fit::Adapt(function));
    }
    template <class C, class Base, class... B>
    requires(Fit::template StartsWith<B...>()) Delegate(C* object, R (Base::*method)(B...)) {
        PutMethod(object, method, Fit::Adapt([object, method](B... arguments) -> R {
                      return (object->*method)(std::forward<B>(arguments)...);
                  }));
    }
    template <class C, class Base, class... B>
    requires(Fit::template StartsWith<B...>()) Delegate(const Ptr<C>& object, R (Base::*method)(B...)) {
        PutMethod(object, method, Fit::Adapt([raw = object.get(), method](B... arguments) -> R {
                      return (raw->*method)(std::forward<B>(arguments)...);
                  }));
    }

    // A lambda that is skipped once its owner is gone.
    template <class F>
    static Delegate Owned(const Referable* owner, F lambda) {
        Delegate result(std::move(lambda));
        if (!owner) return result;
        Entry entry = result.handlers->front();
        entry.life = owner->GetLife();
        result.Put(std::move(entry));
        return result;
    }

    R operator()(A... arguments) const {
        auto snapshot = handlers;
        if constexpr (std::is_void_v<R>) {
            if (snapshot)
                for (const Entry& entry : *snapshot)
                    Call(entry, arguments...);
        } else {
            R result{};
            if (snapshot)
                for (const Entry& entry : *snapshot)
                    if (entry.IsAlive()) result = Call(entry, arguments...);
            return result;
        }
    }

    Delegate& operator+=(const Delegate& other) {
        Append(other);
        return *this;
    }
    Delegate& operator-=(const Delegate& other) {
        Remove(other);
        return *this;
    }
    friend Delegate operator+(Delegate a, const Delegate& b) { return a += b; }
    friend Delegate operator-(Delegate a, const Delegate& b) { return a -= b; }
    friend bool operator==(const Delegate& a, const Delegate& b) { return a.Equals(b); }
    friend bool operator==(const Delegate& a, std::nullptr_t) { return a.IsEmpty(); }

    bool Contains(const Delegate& other) const { return FindRun(other) >= 0; }
    std::vector<Handler> Handlers() const {
        std::vector<Handler> all;
        if (handlers)
            for (const Entry& entry : *handlers)
                all.emplace_back(entry);
        return all;
    }

private:
    using Caller = R (*)(void*, A...);

    // Nothing when the object is gone.
    static R Call(const Entry& entry, A... arguments) {
        if (!entry.IsAlive()) {
            if constexpr (std::is_void_v<R>)
                return;
            else
                return R{};
        }
        auto keep = entry.shared.lock();
        return reinterpret_cast<Caller>(entry.call)(entry.closure.get(), std::forward<A>(arguments)...);
    }
    template <class F>
    static Entry MakeEntry(F closure) {
        Entry entry;
        entry.closure = std::make_shared<F>(std::move(closure));
        Caller call = [](void* called, A... arguments) -> R {
            if constexpr (std::is_void_v<R>)
                (*static_cast<F*>(called))(std::forward<A>(arguments)...);
            else
                return (*static_cast<F*>(called))(std::forward<A>(arguments)...);
        };
        entry.call = reinterpret_cast<void (*)()>(call);
        return entry;
    }
    template <class F>
    void PutLambda(F lambda) {
        Entry entry = MakeEntry(std::move(lambda));
        entry.IdentifyAnew();
        Put(std::move(entry));
    }
    template <class P, class F>
    void PutFunction(P function, F call) {
        Entry entry = MakeEntry(std::move(call));
        entry.Identify(&function, sizeof function, typeid(P));
        Put(std::move(entry));
    }
    template <class C, class M, class F>
    void PutMethod(C* object, M method, F call) {
        static_assert(std::is_base_of_v<Referable, C>, "a method's object must derive from Referable");
        Entry entry = MakeEntry(std::move(call));
        entry.life = object->GetLife();
        entry.target = static_cast<const Referable*>(object);
        entry.Identify(&method, sizeof method, typeid(M));
        Put(std::move(entry));
    }
    template <class C, class M, class F>
    void PutMethod(const Ptr<C>& object, M method, F call) {
        Entry entry = MakeEntry(std::move(call));
        entry.shared = object;
        entry.isShared = true;
        entry.target = object.get();
        entry.Identify(&method, sizeof method, typeid(M));
        Put(std::move(entry));
    }
};

// The callback kinds that pass between the parts of the client.
template <class... A>
using CallBack = Delegate<void(A...)>;
template <class R>
using CallBackR = Delegate<R()>;
