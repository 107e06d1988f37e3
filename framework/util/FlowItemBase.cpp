/*
 * Runs one step and reports its start and end, first to the step's own listeners and then to its
 * manager, if it has one.
 */
#include "framework/util/FlowItemBase.h"

#include "base/ClassName.h"
#include "base/Logger.h"
#include "framework/util/SimpleFlowManager.h"

std::string FlowItemBase::GetName() const {
    return ClassName(typeid(*this));
}

void FlowItemBase::Start(const Values& paras) {
    Logger::Log("FlowItemBase.start:" + GetName());
    if (!Enable) {
        // Goes round Finish, so a disabled step gets neither OnFlowStart nor OnFlowFinished, and
        // only its end is reported.
        FinishCallBack("");
        return;
    }
    OnFlowStart(paras);
    OnStart(*this);
    if (flowManager) flowManager->OnStart(*this);
}

void FlowItemBase::Finish(const std::string& error) {
    if (!error.empty()) Logger::Error("FlowItemBase.Finish:" + GetName() + " error:" + error);
    OnFlowFinished();
    FinishCallBack(error);
}

void FlowItemBase::FinishCallBack(const std::string& error) {
    OnFinished(*this, error);
    if (flowManager) flowManager->OnFinished(*this, error);
}
