#pragma once

#include <cstdint>
#include <memory>
#include <type_traits>
#include <utility>

#include "base/Error.h"

// Scene objects, components and windows live until they are destroyed, whoever still refers to them. Such
// a class derives from Referable and is held by Ref, which becomes null at that moment. Dereferencing a
// null Ref throws an Error; it never crashes.
class Referable {
public:
    Referable() : life(std::make_shared<Life>(Life{this, 0})) {}
    Referable(const Referable&) : Referable() {}
    Referable& operator=(const Referable&) { return *this; }
    virtual ~Referable() { EndLife(); }

    // Called when a pool reuses the object or a window reopens: cancels the delayed calls of its last use.
    void Renew() { ++life->generation; }

    struct Life {
        Referable* object;
        uint32_t generation;
    };
    const std::shared_ptr<Life>& GetLife() const { return life; }

protected:
    // Makes all references null; the memory may be freed later.
    void EndLife() { life->object = nullptr; }

private:
    std::shared_ptr<Life> life;
};

[[noreturn]] inline void ThrowNull(const char* what) {
    throw Error(std::string("used ") + what + " that is null or has been destroyed");
}

// A checked reference to a Referable, or to an interface that a Referable implements.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : object(target) {
        if (target) life = LifeOf(target);
    }
    template <class U>
    requires std::is_convertible_v<U*, T*> Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.Get())) {}

    // The object, or null if there is none or it was destroyed.
    T* Get() const { return life && life->object ? object : nullptr; }
    explicit operator bool() const { return Get() != nullptr; }
    T* operator->() const {
        T* target = Get();
        if (!target) ThrowNull("a reference");
        return target;
    }
    T& operator*() const { return *operator->(); }

    // Two references are equal when they name the same living object, or are both null.
    friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
    friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }
    friend bool operator==(const Ref& a, std::nullptr_t) { return a.Get() == nullptr; }

private:
    friend class Lease;

    static std::shared_ptr<Referable::Life> LifeOf(T* target) {
        if constexpr (std::is_base_of_v<Referable, T>)
            return target->GetLife();
        else
            return dynamic_cast<const Referable&>(*target).GetLife();
    }

    std::shared_ptr<Referable::Life> life;
    T* object = nullptr;
};

// Ties a delayed call to one use of its owner: it holds until the owner is destroyed, reused by a pool or
// reopened. Without an owner it always holds.
class Lease {
public:
    Lease() = default;
    Lease(std::nullptr_t) {}
    Lease(const Referable* owner) {
        if (owner) {
            life = owner->GetLife();
            generation = life->generation;
        }
    }
    // Never holds if the owner is already destroyed.
    template <class T>
    Lease(const Ref<T>& owner) : life(owner.life), generation(life ? life->generation : 0) {}

    bool Holds() const { return !life || (life->object && life->generation == generation); }

private:
    std::shared_ptr<Referable::Life> life;
    uint32_t generation = 0;
};
