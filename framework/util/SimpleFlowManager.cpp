/*
 * Keeps the steps of a flow by name, starts them on request and holds the variables they share.
 * Adding a step points it back at this manager; running one looks it up, makes it current and
 * starts it.
 */
#include "framework/util/SimpleFlowManager.h"

#include "base/Logger.h"

void SimpleFlowManager::AddFlowItem(const Ptr<FlowItemBase>& flowItem) {
    flowItem->flowManager = this;
    allFlowItems[flowItem->GetName()] = flowItem;
}

void SimpleFlowManager::AddFlowItems(const std::vector<Ptr<FlowItemBase>>& flowItems) {
    for (const auto& flowItem : flowItems)
        AddFlowItem(flowItem);
}

void SimpleFlowManager::RemoveFlowItem(const std::string& name) {
    // If the step is current, CurrentRunFlowItem still holds it, but it can no longer be run by
    // name, since RunFlowItem looks in the map first.
    allFlowItems.Remove(name);
}

void SimpleFlowManager::RunFlowItem(const std::string& name, bool forceRestartIfSameName,
                                    const Values& paras) {
    const Ptr<FlowItemBase>* found = allFlowItems.Find(name);
    if (!found) {
        Logger::Error("No Flow Item：" + name);
        return;
    }
    const bool isCurrent = CurrentRunFlowItem && CurrentRunFlowItem->GetName() == name;
    if (isCurrent && !forceRestartIfSameName) return;
    // A forced rerun starts the object already held as current.
    if (!isCurrent) CurrentRunFlowItem = *found;
    // The step may run another one before it returns; this one stays alive until then.
    const Ptr<FlowItemBase> item = CurrentRunFlowItem;
    item->Start(paras);
}

void SimpleFlowManager::SetVariable(const std::string& key, const Value& value) {
    globalVariables[key] = value;
}

Value SimpleFlowManager::GetVariable(const std::string& key) const {
    const Value* value = globalVariables.Find(key);
    return value ? *value : Value();
}
