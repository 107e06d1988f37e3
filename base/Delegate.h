#pragma once

#include <algorithm>
#include <array>
#include <atomic>
#include <cstring>
#include <functional>
#include <memory>
#include <typeindex>
#include <vector>

#include "base/Ptr.h"
#include "base/Ref.h"

template <class Signature>
class Delegate;

// The identities of lambdas: no two are equal.
inline std::uint64_t NextToken() {
    static std::atomic<std::uint64_t> next{1};
    return next++;
}

// A callback that others can chain onto: an immutable ordered list of handlers, each with an identity.
//
//     Delegate<void(int)> changed;
//     changed += {this, &Window::OnChanged};     // objects are held weakly: a dead one is skipped
//     changed += Delegate<void(int)>::Owned(this, [=](int value) { ... });
//     changed(7);                                // over a snapshot: handlers may add and remove
//     changed -= {this, &Window::OnChanged};     // the latest equal one
//
// A handler may take no arguments where the signature has some. The same handler twice runs twice. A lambda's identity is the Delegate it was first put in: keep that
// to remove it. An error stops the handlers after it and goes to the caller.
template <class R, class... A>
class Delegate<R(A...)> {
public:
    class Handler {
    public:
        R operator()(A... arguments) const {
            if (!IsAlive()) {
                if constexpr (std::is_void_v<R>)
                    return;
                else
                    return R{};
            }
            auto keep = shared.lock();
            return function(std::forward<A>(arguments)...);
        }
        bool IsAlive() const { return (!life || life->object) && (!isShared || !shared.expired()); }
        bool operator==(const Handler& other) const {
            return identity == other.identity && target == other.target && kind == other.kind;
        }

    private:
        friend Delegate;
        std::function<R(A...)> function;
        std::shared_ptr<Referable::Life> life;  // the object of a method, or the owner of a lambda
        std::weak_ptr<void> shared;
        bool isShared = false;
        const void* target = nullptr;
        std::type_index kind = typeid(void);
        std::array<unsigned char, 16> identity{};
    };

    Delegate() = default;
    Delegate(std::nullptr_t) {}
    Delegate(R (*function)(A...)) {
        if (!function) return;
        Handler handler;
        handler.function = function;
        Identify(handler, function);
        Put(std::move(handler));
    }
    template <class F>
        requires(std::is_invocable_r_v<R, F&, A...> && !std::is_same_v<std::decay_t<F>, Delegate> &&
                 !std::is_same_v<std::decay_t<F>, R (*)(A...)>)
    Delegate(F lambda) {
        Put(LambdaHandler(std::move(lambda)));
    }
    template <class C, class Base>
    Delegate(C* object, R (Base::*method)(A...)) {
        PutMethod(object, method, [object, method](A... arguments) -> R {
            return (object->*method)(std::forward<A>(arguments)...);
        });
    }
    template <class C, class Base>
    Delegate(const Ptr<C>& object, R (Base::*method)(A...)) {
        PutMethod(object, method, [raw = object.get(), method](A... arguments) -> R {
            return (raw->*method)(std::forward<A>(arguments)...);
        });
    }

    // The same for handlers that leave all arguments out.
    Delegate(R (*function)())
        requires(sizeof...(A) > 0)
    {
        if (!function) return;
        Handler handler;
        handler.function = [function](A...) -> R { return function(); };
        Identify(handler, function);
        Put(std::move(handler));
    }
    template <class F>
        requires(sizeof...(A) > 0 && std::is_invocable_r_v<R, F&> && !std::is_invocable_r_v<R, F&, A...> &&
                 !std::is_same_v<std::decay_t<F>, Delegate> && !std::is_same_v<std::decay_t<F>, R (*)()>)
    Delegate(F lambda) {
        Put(LambdaHandler([lambda = std::move(lambda)](A...) mutable -> R { return lambda(); }));
    }
    template <class C, class Base>
        requires(sizeof...(A) > 0)
    Delegate(C* object, R (Base::*method)()) {
        PutMethod(object, method, [object, method](A...) -> R { return (object->*method)(); });
    }
    template <class C, class Base>
        requires(sizeof...(A) > 0)
    Delegate(const Ptr<C>& object, R (Base::*method)()) {
        PutMethod(object, method, [raw = object.get(), method](A...) -> R { return (raw->*method)(); });
    }

    // A lambda that is skipped once its owner is gone.
    template <class F>
    static Delegate Owned(const Referable* owner, F lambda) {
        Delegate result(std::move(lambda));
        if (!owner) return result;
        Handler handler = result.handlers->front();
        handler.life = owner->GetLife();
        result.Put(std::move(handler));
        return result;
    }

    R operator()(A... arguments) const {
        auto snapshot = handlers;
        if constexpr (std::is_void_v<R>) {
            if (snapshot)
                for (const Handler& handler : *snapshot) handler(arguments...);
        } else {
            R result{};
            if (snapshot)
                for (const Handler& handler : *snapshot)
                    if (handler.IsAlive()) result = handler(arguments...);
            return result;
        }
    }

    Delegate& operator+=(const Delegate& other) {
        if (!other.handlers) return *this;
        auto joined = Copy();
        joined->insert(joined->end(), other.handlers->begin(), other.handlers->end());
        handlers = std::move(joined);
        return *this;
    }
    // Removes the latest run of handlers that equals the other's list; for one handler, the latest equal.
    Delegate& operator-=(const Delegate& other) {
        if (!handlers || !other.handlers) return *this;
        auto found = std::find_end(handlers->begin(), handlers->end(), other.handlers->begin(),
                                   other.handlers->end());
        if (found == handlers->end()) return *this;
        auto at = found - handlers->begin();
        auto rest = Copy();
        rest->erase(rest->begin() + at, rest->begin() + at + static_cast<long>(other.handlers->size()));
        handlers = rest->empty() ? nullptr : std::move(rest);
        return *this;
    }
    friend Delegate operator+(Delegate a, const Delegate& b) { return a += b; }
    friend Delegate operator-(Delegate a, const Delegate& b) { return a -= b; }
    friend bool operator==(const Delegate& a, const Delegate& b) { return a.Handlers() == b.Handlers(); }
    friend bool operator==(const Delegate& a, std::nullptr_t) { return a.IsEmpty(); }

    bool IsEmpty() const { return !handlers; }
    explicit operator bool() const { return !IsEmpty(); }
    bool Contains(const Delegate& other) const {
        return handlers && other.handlers &&
               std::find_end(handlers->begin(), handlers->end(), other.handlers->begin(),
                             other.handlers->end()) != handlers->end();
    }
    // The single handlers, for callers that guard each call or count them.
    std::vector<Handler> Handlers() const { return handlers ? *handlers : std::vector<Handler>{}; }

private:
    template <class C, class M, class F>
    void PutMethod(C* object, M method, F call) {
        static_assert(std::is_base_of_v<Referable, C>, "a method's object must derive from Referable");
        Handler handler;
        handler.function = std::move(call);
        handler.life = object->GetLife();
        handler.target = static_cast<const Referable*>(object);
        Identify(handler, method);
        Put(std::move(handler));
    }
    template <class C, class M, class F>
    void PutMethod(const Ptr<C>& object, M method, F call) {
        Handler handler;
        handler.function = std::move(call);
        handler.shared = object;
        handler.isShared = true;
        handler.target = object.get();
        Identify(handler, method);
        Put(std::move(handler));
    }
    template <class F>
    static void Identify(Handler& handler, F function) {
        static_assert(sizeof(F) <= sizeof(handler.identity));
        std::memcpy(handler.identity.data(), &function, sizeof(F));
        handler.kind = typeid(F);
    }
    template <class F>
    static Handler LambdaHandler(F lambda) {
        Handler handler;
        handler.function = std::move(lambda);
        Identify(handler, NextToken());
        return handler;
    }
    std::shared_ptr<std::vector<Handler>> Copy() const {
        return handlers ? std::make_shared<std::vector<Handler>>(*handlers)
                        : std::make_shared<std::vector<Handler>>();
    }
    void Put(Handler handler) { handlers = std::make_shared<std::vector<Handler>>(1, std::move(handler)); }

    std::shared_ptr<const std::vector<Handler>> handlers;
};

// The callback kinds that pass between the parts of the client.
template <class... A>
using CallBack = Delegate<void(A...)>;
template <class R>
using CallBackR = Delegate<R()>;
