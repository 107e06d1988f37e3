/*
 * Passes the pointer events of an object to a list of callbacks. Each handler method adds the
 * matching EventTriggerType and goes through Call, which runs the entries of that type in the
 * order of the list. Call works on a copy, so a callback may add or remove entries, with effect
 * from the next event on.
 */
#pragma once

#include <vector>

#include "base/Delegate.h"
#include "engine/input/PointerEventData.h"
#include "engine/scene/Component.h"

// Each value belongs to one handler interface and one override below; a new kind of event needs
// all three.
enum class EventTriggerType {
    PointerEnter,
    PointerExit,
    PointerDown,
    PointerUp,
    PointerClick,
    BeginDrag,
    Drag,
    EndDrag
};

// Hands the pointer events of its object to callbacks that code puts in. It takes all of them, also those it
// has no entry for: what stands above the object gets none.
class EventTrigger : public Component,
                     public IPointerEnterHandler,
                     public IPointerExitHandler,
                     public IPointerDownHandler,
                     public IPointerUpHandler,
                     public IPointerClickHandler,
                     public IBeginDragHandler,
                     public IDragHandler,
                     public IEndDragHandler {
public:
    // Several entries may have the same type; they all run.
    struct Entry {
        EventTriggerType type;
        Delegate<void(const PointerEventData&)> callback;
    };
    // An entry removed by an earlier callback of the same event is still called that time.
    std::vector<Entry> triggers;

    void OnPointerEnter(const PointerEventData& data) override { Call(EventTriggerType::PointerEnter, data); }
    void OnPointerExit(const PointerEventData& data) override { Call(EventTriggerType::PointerExit, data); }
    void OnPointerDown(const PointerEventData& data) override { Call(EventTriggerType::PointerDown, data); }
    void OnPointerUp(const PointerEventData& data) override { Call(EventTriggerType::PointerUp, data); }
    void OnPointerClick(const PointerEventData& data) override { Call(EventTriggerType::PointerClick, data); }
    void OnBeginDrag(const PointerEventData& data) override { Call(EventTriggerType::BeginDrag, data); }
    void OnDrag(const PointerEventData& data) override { Call(EventTriggerType::Drag, data); }
    void OnEndDrag(const PointerEventData& data) override { Call(EventTriggerType::EndDrag, data); }

private:
    // The lists are empty, so triggers is not among the described members, unlike the fields of
    // Collider.
    BOOST_DESCRIBE_CLASS(EventTrigger, (Component), (), (), ())
    void Call(EventTriggerType type, const PointerEventData& data);
};
