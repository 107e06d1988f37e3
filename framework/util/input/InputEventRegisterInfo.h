#pragma once

#include <memory>
#include <string>

#include "framework/util/HeapObjectPool.h"
#include "framework/util/input/InputManager.h"

// One registration with InputManager, kept by its owner to undo it again: InputEventRegisterInfo<> is one of
// any event class.
template <class T = void>
class InputEventRegisterInfo;

template <>
class InputEventRegisterInfo<void> : public IHeapObjectInterface {
public:
    std::string eventKey;

    virtual void AddListener() {}
    // Undoes the registration. The record is used up after it.
    virtual void RemoveListener() {}
};

template <class T>
class InputEventRegisterInfo : public InputEventRegisterInfo<>,
                               public std::enable_shared_from_this<InputEventRegisterInfo<T>> {
public:
    InputEventHandle<T> callBack;

    void AddListener() override { InputManager::AddListener<T>(eventKey, callBack); }
    void RemoveListener() override {
        if (callBack.IsEmpty()) return;  // a second time would free the record for two new owners
        InputManager::RemoveListener<T>(eventKey, callBack);
        callBack = nullptr;
        // A derived record still knows the button or acceptor it was made for, so it never serves as a plain
        // one.
        if (typeid(*this) == typeid(InputEventRegisterInfo))
            HeapObjectPool<InputEventRegisterInfo>::PutObject(this->shared_from_this());
    }
};
