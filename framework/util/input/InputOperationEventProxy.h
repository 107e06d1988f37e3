#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "base/ClassName.h"
#include "base/Error.h"
#include "framework/util/input/IInputProxyBase.h"

// Base of the events that are operations of the game and no plain gestures: a card put on a monster, the end
// of a turn. They are keyed by their class's name.
class IInputOperationEventBase : public IInputEventBase {
protected:
    IInputOperationEventBase() = default;
};
BOOST_DESCRIBE_STRUCT(IInputOperationEventBase, (IInputEventBase), ())

// Looks at the game each frame and dispatches operation events when they are due.
class IInputOperationEventCreater {
public:
    virtual ~IInputOperationEventCreater() = default;
    virtual void EventTriggerLogic() = 0;
};

// The source of operation events.
class InputOperationEventProxy : public IInputProxyBase {
public:
    static void Init();
    static void Update();

    // eventName is the event's class name.
    static void DispatchInputOperationEvent(const Ptr<IInputOperationEventBase>& inputOperationEventBase,
                                            const std::string& eventName);

    template <class M>
    static Ptr<M> LoadEventCreater() {
        if (Find<M>() != s_creates.end()) throw Error(ClassName<M>() + " Creater has Exits!");
        const Ptr<M> creater = MakePtr<M>();
        s_creates.push_back(creater);
        return creater;
    }
    template <class M>
    static void UnLoadEventCreater() {
        if (const auto found = Find<M>(); found != s_creates.end()) s_creates.erase(found);
    }

private:
    template <class M>
    static auto Find() {
        return std::find_if(s_creates.begin(), s_creates.end(),
                            [](const Ptr<IInputOperationEventCreater>& creater) {
                                const IInputOperationEventCreater& one = *creater;
                                return typeid(one) == typeid(M);
                            });
    }

    static std::vector<Ptr<IInputOperationEventCreater>> s_creates;
};
