#include "game/meta/start/HotUpdateStatus.h"

#include "framework/core/ApplicationStatusManager.h"
#include "framework/core/LogStateController.h"
#include "framework/data/config/URLManager.h"
#include "framework/data/tables/DataGenerateManager.h"
#include "framework/resources/HotupdateFlowItem.h"
#include "framework/resources/PreLoadResFlowItem.h"
#include "framework/util/Platform.h"
#include "game/flow/GamePrepareFlowController.h"
#include "game/meta/start/HotUpdateWindow.h"
#include "game/meta/start/LoginStatus.h"
#include "game/meta/start/LogoWindow.h"
#include "game/model/rows/CardRows.h"
#include "network/region/DownloadRegionServerListFlowItem.h"
#include "network/region/SelectServerFlowItem.h"
#include "platform/sdk/SDKManager.h"

namespace {

using Flow = GamePrepareFlowController;

template <class Step>
Ptr<Step> GetStep() {
    return Flow::GetFlowManager().GetFlowItem<Step>();
}

// Every card's picture, so that no card appears empty later.
PreloadManager::Rows GetCardPictures() {
    PreloadManager::Rows rows;
    for (const Ptr<CardDataGenerate>& card : DataGenerateManager<CardDataGenerate>::GetAllDataList()) {
        auto row = MakePtr<PreloadResourcesDataGenerate>();
        row->m_key = card->m_MainPicture;
        row->m_ResType = ReloadResType::TarvoEngine_Sprite;
        rows.push_back(row);
    }
    return rows;
}

}  // namespace

void HotUpdateStatus::OnEnterStatus() {
    LogStateController::CheckState();
    LogoWindow::OpenWindow();
    win = OpenUI<HotUpdateWindow>();

    const std::string host = URLManager::GetURL("ConfigServer").value_or("");
    Flow::Init({host + "/Brackwen/Config/GameServerArea/GameServerAreaData.txt",
                host + "/Brackwen/Config/BackupServerArea/GameServerAreaData.txt"});
    GetStep<HotupdateFlowItem>()->OnHotUpdateStatus += {this, &HotUpdateStatus::OnHotUpdateStatus};
    GetStep<PreLoadResFlowItem>()->OnPreLoadProgressCallBack +=
        {this, &HotUpdateStatus::OnPreLoadProgressCallBack};
    Flow::GetFlowManager().OnStart += {this, &HotUpdateStatus::OnFlowStarted};
    Flow::GetFlowManager().OnFinished += {this, &HotUpdateStatus::OnFlowFinished};
    if (Platform::Get() == RuntimePlatform::IPhone) GetStep<PreLoadResFlowItem>()->Enable = false;
    Flow::Start<DownloadRegionServerListFlowItem>();
}

void HotUpdateStatus::OnExitStatus() {
    GetStep<HotupdateFlowItem>()->OnHotUpdateStatus -= {this, &HotUpdateStatus::OnHotUpdateStatus};
    GetStep<PreLoadResFlowItem>()->OnPreLoadProgressCallBack -=
        {this, &HotUpdateStatus::OnPreLoadProgressCallBack};
    Flow::GetFlowManager().OnStart -= {this, &HotUpdateStatus::OnFlowStarted};
    Flow::GetFlowManager().OnFinished -= {this, &HotUpdateStatus::OnFlowFinished};
}

void HotUpdateStatus::OnFlowStarted(FlowItemBase& item) {
    win->UpdateRequestServerListStatus(&item, "");
}

void HotUpdateStatus::OnFlowFinished(FlowItemBase& item, const std::string& error) {
    win->UpdateRequestServerListStatus(&item, error);
    if (!error.empty()) return;
    const std::string step = item.GetName();
    if (step == ClassName<DownloadRegionServerListFlowItem>()) Flow::Start<HotupdateFlowItem>();
    if (step == ClassName<HotupdateFlowItem>()) Flow::Start<PreLoadResFlowItem>();
    if (step == ClassName<PreLoadResFlowItem>()) {
        ApplicationStatusManager::EnterStatus<LoginStatus>(false);
        Flow::Start<SelectServerFlowItem>();
    }
}

void HotUpdateStatus::OnPreLoadProgressCallBack(int currentNum, int count, bool) {
    win->UpdatePreloadState(currentNum, count);
}

void HotUpdateStatus::OnHotUpdateStatus(const HotUpdateStatusInfo& info) {
    using enum HotUpdateStatusEnum;
    win->UpdateUIState(info);
    if (info.m_status == UpdateFail) SDKManager::Log("act_download_res_file_failed");
    if (info.m_status == DownLoadingVersionFile) SDKManager::Log("act_fetch_server_version");
    if (info.m_status == UpdateSuccess) {
        SDKManager::Log("act_estimate_res_file");
        SDKManager::Log("act_download_res_file_succeed");
    }
    if (info.m_status == NoUpdate || info.m_status == UpdateSuccess)
        GetStep<PreLoadResFlowItem>()->AddOtherPreLoadResources(GetCardPictures());
}
