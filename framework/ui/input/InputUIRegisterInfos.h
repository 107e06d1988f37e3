/*
 * Ties each handler registered with the input events to the control that feeds it, so that both
 * ends are attached and detached together. The template fixes the order: AddListener registers the
 * event handler and then has the subclass hang its callback on a button or gesture acceptor, and
 * RemoveListener goes through the same two steps. A subclass brings only the control and the
 * delegate to use, and both fields must be filled in before AddListener. Global events get a plain
 * record without this bookkeeping.
 */
#pragma once

#include "base/GlobalEvent.h"
#include "engine/ui/controls/Button.h"
#include "framework/ui/input/GestureAcceptors.h"
#include "framework/util/input/InputEventRegisterInfo.h"

// What a UI element keeps of each handler it registered. AddListener makes the handler live; RemoveListener
// undoes everything, once, and the record is used up.

// The handler and the control that feeds it.
template <class T>
class InputUIRegisterInfo : public InputEventRegisterInfo<T> {
public:
    // What the handler was registered for, whatever the element is called by now.
    std::string m_compName;
    std::string m_parm;

    void AddListener() override {
        InputEventRegisterInfo<T>::AddListener();
        isLive = true;
        // Comes last, so that the control cannot fire before the event handler is registered.
        Connect();
    }
    void RemoveListener() override {
        // Makes a second call, or one without an AddListener before it, do nothing.
        if (!isLive) return;
        // Cleared before the work, so that a call coming back in during the removal stops at the
        // check above.
        isLive = false;
        InputEventRegisterInfo<T>::RemoveListener();
        Disconnect();
    }

protected:
    // The control must exist by now: the subclasses use it unchecked here, while Disconnect allows
    // for one that is gone.
    virtual void Connect() = 0;
    virtual void Disconnect() = 0;

private:
    bool isLive = false;
};

class InputButtonClickRegisterInfo : public InputUIRegisterInfo<InputUIOnClickEvent> {
public:
    Ref<Button> m_button;
    CallBack<> m_OnClick;

private:
    void Connect() override { m_button->onClick += m_OnClick; }
    void Disconnect() override {
        // Removal is given the same field that was added, so the callback must not be replaced
        // while it is connected.
        if (m_button) m_button->onClick -= m_OnClick;
    }
};

class InputlongPressRegisterInfo : public InputUIRegisterInfo<InputUILongPressEvent> {
public:
    Ref<LongPressAcceptor> m_acceptor;
    InputUIEventLongPressCallBack m_OnLongPress;

private:
    void Connect() override { m_acceptor->OnLongPress += m_OnLongPress; }
    void Disconnect() override {
        if (m_acceptor) m_acceptor->OnLongPress -= m_OnLongPress;
    }
};

class InputBeginDragRegisterInfo : public InputUIRegisterInfo<InputUIOnBeginDragEvent> {
public:
    Ref<DragAcceptor> m_acceptor;
    InputUIEventDragCallBack m_OnBeginDrag;

private:
    void Connect() override { m_acceptor->m_OnBeginDrag += m_OnBeginDrag; }
    void Disconnect() override {
        if (m_acceptor) m_acceptor->m_OnBeginDrag -= m_OnBeginDrag;
    }
};

class InputDragRegisterInfo : public InputUIRegisterInfo<InputUIOnDragEvent> {
public:
    Ref<DragAcceptor> m_acceptor;
    InputUIEventDragCallBack m_OnDrag;

private:
    void Connect() override { m_acceptor->m_OnDrag += m_OnDrag; }
    void Disconnect() override {
        if (m_acceptor) m_acceptor->m_OnDrag -= m_OnDrag;
    }
};

class InputEndDragRegisterInfo : public InputUIRegisterInfo<InputUIOnEndDragEvent> {
public:
    Ref<DragAcceptor> m_acceptor;
    InputUIEventDragCallBack m_OnEndDrag;

private:
    void Connect() override { m_acceptor->m_OnEndDrag += m_OnEndDrag; }
    void Disconnect() override {
        if (m_acceptor) m_acceptor->m_OnEndDrag -= m_OnEndDrag;
    }
};

// A handler of a global event.
struct EventHandRegisterInfo {
    GlobalEvent::EnumKey m_EventKey;
    EventHandle m_hande;

    // Keeps no mark of having run: each call goes through to GlobalEvent with the stored key and
    // handle.
    void RemoveListener() const { GlobalEvent::RemoveEvent(m_EventKey, m_hande); }
};
