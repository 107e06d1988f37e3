#pragma once

#include <memory>

#include "base/Ref.h"

// Shared ownership of a record or an asset. Using an empty one throws an Error instead of crashing. Links
// back to an owner are Weak.
template <class T>
class Ptr : public std::shared_ptr<T> {
public:
    Ptr() = default;
    Ptr(std::nullptr_t) {}
    Ptr(std::shared_ptr<T> other) : std::shared_ptr<T>(std::move(other)) {}
    template <class U>
    requires std::is_convertible_v<U*, T*> Ptr(const std::shared_ptr<U>& other) : std::shared_ptr<T>(other) {}
    template <class U>
    requires std::is_convertible_v<U*, T*> Ptr(const Ptr<U>& other) : std::shared_ptr<T>(other) {}

    T* operator->() const {
        T* target = this->get();
        if (!target) ThrowNull("a record");
        return target;
    }
    std::add_lvalue_reference_t<T> operator*() const { return *operator->(); }
};

template <class T, class... A>
Ptr<T> MakePtr(A&&... arguments) {
    return Ptr<T>(std::make_shared<T>(std::forward<A>(arguments)...));
}

// The same object as a more special class, or null when it isn't one.
template <class T, class U>
Ptr<T> CastPtr(const Ptr<U>& pointer) {
    return Ptr<T>(std::dynamic_pointer_cast<T>(static_cast<const std::shared_ptr<U>&>(pointer)));
}

template <class T>
class Weak {
public:
    Weak() = default;
    Weak(std::nullptr_t) {}
    template <class U>
    requires std::is_convertible_v<U*, T*> Weak(const std::shared_ptr<U>& target) : link(target) {}

    Ptr<T> Lock() const { return Ptr<T>(link.lock()); }
    explicit operator bool() const { return !link.expired(); }
    Ptr<T> operator->() const { return Lock(); }

private:
    std::weak_ptr<T> link;
};
