#pragma once

#include "framework/util/FlowItemBase.h"
#include "network/region/GameServerAreaData.h"
#include "network/region/SelectNetworkData.h"

// The last step of the start-up: it chooses the game server. A release build takes any server of the region
// that serves it, else the one that the platform's properties name; others leave the choice to a developer.
class SelectServerFlowItem : public FlowItemBase {
public:
    static constexpr const char* P_GameServerAreaData = "GameServerAreaData";

    using ServerCallBack = CallBack<const Ptr<SelectNetworkData>&>;
    ServerCallBack OnSelectServerCompleted;               // told the chosen server
    CallBack<const ServerCallBack&> OnSelectServerLocal;  // lets a developer choose, and passes the choice on

    void StartSelectServer(const Ptr<GameServerAreaData>& region);

protected:
    void OnFlowStart(const Values& paras) override;

private:
    void ReceiveServers(const std::vector<Ptr<SelectNetworkData>>& servers);
    void SelectServerCompleted(const Ptr<SelectNetworkData>& server);
};
