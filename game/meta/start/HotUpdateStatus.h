#pragma once

#include "framework/core/IApplicationStatus.h"
#include "framework/resources/HotUpdateStatusInfo.h"
#include "framework/util/FlowItemBase.h"

class HotUpdateWindow;

// Between the logo and the login: runs the steps of the start-up one after the other and shows how far they
// are. A step that failed waits for the player to try again.
class HotUpdateStatus : public IApplicationStatus {
public:
    void OnEnterStatus() override;
    void OnExitStatus() override;
    // Glyphs are rendered on demand, so there is nothing to prepare.
    void UpdateFontCharacter(const std::string& /*name*/, const std::string& /*describe*/) {}

private:
    void OnFlowStarted(FlowItemBase& item);
    void OnFlowFinished(FlowItemBase& item, const std::string& error);
    void OnPreLoadProgressCallBack(int currentNum, int count, bool isFinished);
    void OnHotUpdateStatus(const HotUpdateStatusInfo& info);

    Ref<HotUpdateWindow> win;
};
BOOST_DESCRIBE_STRUCT(HotUpdateStatus, (IApplicationStatus), ())
