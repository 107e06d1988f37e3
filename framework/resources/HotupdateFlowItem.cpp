/*
 * Finds the update path of the distribution channel and runs the update as one step of a flow.
 * OnFlowStart derives the address of the path table and downloads it, GetHotUpdatePath picks the
 * channel's row and starts the update, and ReceviceUpdateStatus ends the step on a final report. A
 * failure on the way ends the step through Finish with a text.
 */
#include "framework/resources/HotupdateFlowItem.h"

#include <algorithm>

#include "base/Logger.h"
#include "framework/data/tables/DataTableExtend.h"
#include "framework/resources/HotUpdateManager.h"
#include "framework/resources/ResourceManager.h"
#include "framework/util/SDKServices.h"
#include "framework/util/SimpleFlowManager.h"
#include "framework/util/files/Preferences.h"

// The table of update paths lies beside the list of servers.
void HotupdateFlowItem::OnFlowStart(const Values& /*paras*/) {
    std::string url = flowManager->GetVariable<std::string>(P_GameServerAreaDataConfigURL).value_or("");
    Logger::Log("P_GameServerAreaDataConfigURL:" + url);
    const size_t slash = url.rfind('/');
    if (slash == std::string::npos) return Finish("Parse URL failed :" + url);
    // Keeps everything up to the last slash and swaps the file name: a/b/list becomes a/b/
    // followed by P_HotUpdatePathData.
    url = url.substr(0, slash + 1) + P_HotUpdatePathData;
    Logger::Log("hotupdateConfigUrl:" + url);

    using Rows = std::vector<Ptr<HotUpdatePathData>>;
    auto receive = [this](const std::optional<Rows>& rows, const std::optional<std::string>& error) {
        GetHotUpdatePath(rows.value_or(Rows()), error.value_or(""));
    };
    DataTableExtend::DownLoadTableConfig<HotUpdatePathData>(
        url, DataTableExtend::TableCallBack<HotUpdatePathData>::Owned(this, receive));
}

void HotupdateFlowItem::GetHotUpdatePath(const std::vector<Ptr<HotUpdatePathData>>& datas,
                                         const std::string& error) {
    if (!error.empty()) return Finish("Download HotUpdatePathData failed :" + error);
    const std::string channel = SDKServices::GetProperties("ChannelName", "GameCenter");
    Logger::Log("Download HotUpdatePathData count:" + std::to_string(datas.size()));
    const auto row = std::find_if(datas.begin(), datas.end(),
                                  [&](const Ptr<HotUpdatePathData>& one) { return one->m_key == channel; });
    if (row == datas.end()) return Finish("No Channel in HotUpdatePathData Channel:" + channel);

    // A stored test path overrides that of the row, but the channel still needs a row, because the
    // search above has already ended the step without one.
    const std::string testPath = Preferences::GetString(P_SelectHotUpdateTestPath, "");
    const std::string path = testPath.empty() ? (*row)->m_HotupdatePath : testPath;
    Logger::Log("Start hotUpdate in Channel:" + channel + "\nPath:" + path);
    // With other load types no bundles are fetched, so NoUpdate is reported directly and ends the
    // step.
    if (ResourceManager::GetLoadType() == AssetsLoadType::AssetBundle)
        HotUpdateManager::StartHotUpdate(path, {this, &HotupdateFlowItem::ReceviceUpdateStatus});
    else
        ReceviceUpdateStatus(HotUpdateStatusInfo::GetUpdateInfo(HotUpdateStatusEnum::NoUpdate, 1));
}

void HotupdateFlowItem::ReceviceUpdateStatus(const HotUpdateStatusInfo& info) {
    Guard("The report of the hot update failed: ", [&] { OnHotUpdateStatus(info); });
    // Progress reports pass without ending the step, and so does NeedUpdateApplication, for which
    // Finish is not called here.
    if (info.isFailed)
        Finish("error:update failed! " + EnumName(info.m_status));
    else if (info.m_status == HotUpdateStatusEnum::NoUpdate ||
             info.m_status == HotUpdateStatusEnum::UpdateSuccess)
        Finish();
}
