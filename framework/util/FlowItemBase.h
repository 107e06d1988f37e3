#pragma once

#include <string>

#include "base/Delegate.h"
#include "base/Ptr.h"
#include "base/Ref.h"
#include "base/Value.h"

class SimpleFlowManager;

// One step of a flow. Its work begins in OnFlowStart and goes on for as long as it needs; then the step
// itself calls Finish, with an error text when it failed.
class FlowItemBase : public Referable {
public:
    Ref<SimpleFlowManager> flowManager;
    bool Enable = true;  // a disabled step succeeds at once, without running
    CallBack<FlowItemBase&> OnStart;
    CallBack<FlowItemBase&, const std::string&> OnFinished;  // the error is empty on success

    // The class's name; the manager knows the step by it.
    std::string GetName() const;

    void Start(const Values& paras = {});
    void Finish(const std::string& error = "");
    void FinishCallBack(const std::string& error);

protected:
    virtual void OnFlowStart(const Values& /*paras*/) {}
    virtual void OnFlowFinished() {}
};
