/*
 * Chooses the game server, tells OnSelectServerCompleted and ends the flow step. Outside release
 * builds the choice is left to OnSelectServerLocal, which gets SelectServerCompleted as its
 * callback. A release build hands its version, platform and channel to SelectSeverController, and
 * ReceiveServers draws from the servers that come back or falls back to a configured one. Both
 * ways meet in SelectServerCompleted; a failed fallback ends the step with an error text instead.
 */
#include "network/region/SelectServerFlowItem.h"

#include "base/Logger.h"
#include "framework/core/GameInfoCollecter.h"
#include "framework/data/tables/DataGenerateManager.h"
#include "framework/util/ApplicationCallbacks.h"
#include "framework/util/SDKServices.h"
#include "framework/util/SimpleFlowManager.h"
#include "framework/util/random/RandomService.h"
#include "network/region/SelectSeverController.h"

void SelectServerFlowItem::OnFlowStart(const Values&) {
    const auto region = flowManager->GetVariable<Ptr<GameServerAreaData>>(P_GameServerAreaData);
    StartSelectServer(region.value_or(nullptr));
}

void SelectServerFlowItem::StartSelectServer(const Ptr<GameServerAreaData>& region) {
    Logger::Log("开始选服");
    if (ApplicationCallbacks::GetAppMode() != AppMode::Release) {
        OnSelectServerLocal({this, &SelectServerFlowItem::SelectServerCompleted});
        return;
    }
    const RuntimePlatform platform = Platform::Get();
    const bool isMobile = platform == RuntimePlatform::Android || platform == RuntimePlatform::IPhone;
    Logger::Log(Concat(" Application.isMobilePlatform:", isMobile));
    const std::string channel = SDKServices::GetProperties("ChannelName", "GameCenter");
    GameInfoCollecter::AddNetworkStateInfoValue("渠道", channel);
    // The region must not be null here, as its address is read. A failed download arrives as
    // std::nullopt and becomes an empty list, so it takes the same fallback as a table without a
    // fitting server.
    SelectSeverController::Start(
        region->m_SelectServerURL, Platform::GetApplicationVersion(), platform, channel,
        SelectSeverController::CompleteCallBack::Owned(this, [this](const auto& servers) {
            ReceiveServers(servers.value_or(std::vector<Ptr<SelectNetworkData>>()));
        }));
}

void SelectServerFlowItem::ReceiveServers(const std::vector<Ptr<SelectNetworkData>>& servers) {
    Ptr<SelectNetworkData> server;
    if (!servers.empty()) {
        // With three servers this is Draw(0, 3) and the index must be 0, 1 or 2, so it relies on
        // Draw leaving out its upper bound.
        server = servers[size_t(RandomService::Draw(0, int(servers.size())))];
    } else {
        Logger::Error("没有合适的服务器！");
        try {
            server =
                DataGenerateManager<SelectNetworkData>::GetData(SDKServices::GetProperties("NetworkID", "3"));
        } catch (...) {
            // The login screen offers to try again.
            Finish(CurrentErrorText());
            return;
        }
    }
    // False marks a server that came from the fallback.
    GameInfoCollecter::AddNetworkStateInfoValue("是否正确匹配服务器", !servers.empty());
    GameInfoCollecter::AddNetworkStateInfoValue("匹配服务器",
                                                Concat(server->m_serverIP, ":", server->m_port));
    GameInfoCollecter::AddNetworkStateInfoValue("服务器描述", server->m_description);
    SelectServerCompleted(server);
}

void SelectServerFlowItem::SelectServerCompleted(const Ptr<SelectNetworkData>& server) {
    Logger::Log("选服完成:" + server->m_key);
    // Listeners get the server before the step ends and the flow can move on.
    OnSelectServerCompleted(server);
    Finish();
}
