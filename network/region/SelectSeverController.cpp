/*
 * Fetches a server table over HTTP and filters it down to the rows that fit a version, platform
 * and channel. Start logs these and launches Exqute as a routine, which hands its result to the
 * callback. Exqute tries the download up to c_attempts times, parses the first success and puts
 * each row through Serves. An empty list means that no row fits, std::nullopt that no download
 * succeeded.
 */
#include "network/region/SelectSeverController.h"

#include "base/Logger.h"
#include "framework/core/KestroBehaviourRuntime.h"
#include "framework/data/tables/DataTableExtend.h"
#include "framework/util/OtherUtils.h"
#include "framework/util/http/HttpClient.h"

void SelectSeverController::Start(const std::string& downLoadFilePath, const std::string& version,
                                  RuntimePlatform platform, const std::string& channel,
                                  const CompleteCallBack& OnSelectServerComplete) {
    Logger::Log("选服version：" + version);
    Logger::Log("选服platform：" + EnumName(platform));
    Logger::Log("选服channel：" + channel);
    KestroBehaviourRuntime::GetInstance().StartRoutine(
        Exqute(downLoadFilePath, version, platform, channel, OnSelectServerComplete));
}

// The parameters are copies, since the routine outlives the call to Start.
Routine SelectSeverController::Exqute(std::string path, std::string version, RuntimePlatform platform,
                                      std::string channel, CompleteCallBack OnSelectServerComplete) {
    const auto answer = MakePtr<HttpResponse>();
    for (int attempt = 0; attempt < c_attempts; attempt++) {
        Logger::Log("下载选服配置地址：" + path);
        // Each attempt puts its response into the same answer, so the checks below see the latest
        // one.
        const Ptr<HttpRequest> request =
            HttpClient::Get(path, HttpClient::KeepIn(answer), {.maxBodySize = DataTableExtend::LongestTable});
        co_await WaitFor(request);
        if (answer->IsSuccess()) break;
        Logger::Error("SelectSeverController下载配置失败：" + path);
        // Lets a frame pass between attempts, so that downloads failing at once do not follow each
        // other within one frame.
        co_await WaitEndOfFrame();
    }
    if (!answer->IsSuccess()) {
        OnSelectServerComplete(std::nullopt);
        co_return;
    }
    std::vector<Ptr<SelectNetworkData>> servers =
        DataTableExtend::GetTableDatas<SelectNetworkData>(answer->body);
    Logger::Log("下载选服配置：" + answer->body);
    Logger::Log(Concat("DataTableExtend.GetTableDatas：", servers.size()));
    // Filters in place. The list may end up empty and is still passed on as a success.
    std::erase_if(servers, [&](const auto& server) { return !Serves(*server, version, platform, channel); });
    Logger::Log(Concat("选择服务器数目：", servers.size()));
    OnSelectServerComplete(servers);
}

// Both channel and version must be listed. An iPhone build 1.2.0 of the channel GameCenter needs
// "GameCenter" in m_channel and "1.2.0" in m_iosVersion; what m_androidVersion holds does not
// matter to it.
bool SelectSeverController::Serves(const SelectNetworkData& server, const std::string& version,
                                   RuntimePlatform platform, const std::string& channel) {
    if (!StringArrayHaveItem(server.m_channel, channel)) return false;
    switch (platform) {
        case RuntimePlatform::Android:
            return StringArrayHaveItem(server.m_androidVersion, version);
        case RuntimePlatform::IPhone:
            return StringArrayHaveItem(server.m_iosVersion, version);
        case RuntimePlatform::MacEditor:
        case RuntimePlatform::MacPlayer:
        case RuntimePlatform::WindowsPlayer:
        case RuntimePlatform::WindowsEditor:
        case RuntimePlatform::LinuxPlayer:
        case RuntimePlatform::LinuxEditor:
        case RuntimePlatform::WindowsStoreX86:
        case RuntimePlatform::WindowsStoreX64:
        case RuntimePlatform::WindowsStoreARM:
            // Editors count as desktop builds here. The optional list is tested before it is read,
            // so a table without the column serves none of them.
            return server.m_standaloneVersion && StringArrayHaveItem(*server.m_standaloneVersion, version);
        default:
            // A platform not named above gets no server, even when its channel is listed.
            return false;
    }
}

bool SelectSeverController::StringArrayHaveItem(const std::vector<std::string>& array,
                                                const std::string& item) {
    return OtherUtils::ArrayContains(array, item);
}
