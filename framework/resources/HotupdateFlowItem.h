#pragma once

#include <optional>

#include "framework/resources/HotUpdatePathData.h"
#include "framework/resources/HotUpdateStatusInfo.h"
#include "framework/util/FlowItemBase.h"

// The step of the start-up that finds the update server of this channel and runs the update. It ends well
// when the content is up to date, with an error when the update failed, and not at all when the whole game
// must be installed anew.
class HotupdateFlowItem : public FlowItemBase {
public:
    static constexpr const char* P_GameServerAreaData = "GameServerAreaData";
    static constexpr const char* P_GameServerAreaDataConfigURL = "GameServerAreaDataConfigURL";
    static constexpr const char* P_HotUpdatePathData = "HotUpdatePathData.txt";
    static constexpr const char* P_SelectHotUpdateTestPath = "SelectHotUpdateTestPath";

    HotUpdateCallBack OnHotUpdateStatus;

protected:
    void OnFlowStart(const Values& paras) override;

private:
    void GetHotUpdatePath(const std::vector<Ptr<HotUpdatePathData>>& datas, const std::string& error);
    void ReceviceUpdateStatus(const HotUpdateStatusInfo& info);
};
