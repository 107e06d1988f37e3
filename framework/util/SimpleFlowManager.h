#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/ClassName.h"
#include "base/OrderedMap.h"
#include "framework/util/FlowItemBase.h"

// The steps of one flow, of which one runs at a time. The manager never moves on by itself: whoever listens
// to OnFinished runs the next step, or the same one again.
class SimpleFlowManager : public Referable {
public:
    CallBack<FlowItemBase&> OnStart;
    CallBack<FlowItemBase&, const std::string&> OnFinished;
    Ptr<FlowItemBase> CurrentRunFlowItem;  // the last one that was run, finished or not

    // A step of the same class is replaced.
    void AddFlowItem(const Ptr<FlowItemBase>& flowItem);
    void AddFlowItems(const std::vector<Ptr<FlowItemBase>>& flowItems);
    void RemoveFlowItem(const std::string& name);

    // Running the current step again takes the flag.
    void RunFlowItem(const std::string& name, bool forceRestartIfSameName = false, const Values& paras = {});
    void RunFlowItem(const std::type_info& type, bool forceRestartIfSameName = false,
                     const Values& paras = {}) {
        RunFlowItem(ClassName(type), forceRestartIfSameName, paras);
    }
    template <class T>
    void RunFlowItem(bool forceRestartIfSameName = false, const Values& paras = {}) {
        RunFlowItem(ClassName<T>(), forceRestartIfSameName, paras);
    }

    // Null when there is no such step.
    template <class T>
    Ptr<T> GetFlowItem() const {
        const Ptr<FlowItemBase>* item = allFlowItems.Find(ClassName<T>());
        return item ? CastPtr<T>(*item) : Ptr<T>();
    }

    // Variables that the steps share. An unknown one is empty.
    void SetVariable(const std::string& key, const Value& value);
    Value GetVariable(const std::string& key) const;
    template <class T>
    std::optional<T> GetVariable(const std::string& key) const {
        const Value value = GetVariable(key);
        return value.IsNone() ? std::nullopt : std::optional<T>(value.Get<T>());
    }

private:
    OrderedMap<std::string, Ptr<FlowItemBase>> allFlowItems;
    OrderedMap<std::string, Value> globalVariables;
};
