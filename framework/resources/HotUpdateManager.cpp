/*
 * Runs an update of the resource bundles as one coroutine: it compares the server's version with
 * the one in use, fetches the server's list, then the bundles that differ, and last writes list
 * and version and switches over to them. Each stage notes through SetStage which failure it stands
 * for; what is thrown inside it ends in HotUpdateProgress, which makes that report. The stages
 * pass their data on in static fields, so there is only one run at a time. CheckLocalVersion comes
 * before all this, at launch, and settles whether earlier downloads still count beside the
 * package.
 */
#include "framework/resources/HotUpdateManager.h"

#include <algorithm>
#include <filesystem>

#include "base/Logger.h"
#include "base/PlainText.h"
#include "base/WholeFile.h"
#include "engine/assets/TextAsset.h"
#include "framework/core/GameInfoCollecter.h"
#include "framework/core/KestroBehaviourRuntime.h"
#include "framework/resources/AssetsManifestManager.h"
#include "framework/resources/DownloadedBundles.h"
#include "framework/resources/MemoryManager.h"
#include "framework/resources/ResourceIOTool.h"
#include "framework/resources/ResourceManager.h"
#include "framework/resources/ResourcesConfigManager.h"
#include "framework/util/Platform.h"
#include "framework/util/files/PathTool.h"
#include "framework/util/json/JsonReader.h"

using Status = HotUpdateStatusEnum;

namespace {

const std::string c_versionBundle = "version";  // as it is called in the package and on the server
// 256 MiB, the limit that DownLoad sets for the body of a single response.
constexpr int64_t c_largestFile = 256 << 20;

RoutineHandle run;
// What the run reports when the present stage fails.
Status failure = Status::VersionFileDownLoadFail;
float failureProgress = 0;

std::string PackagedPath(const std::string& bundle) {
    return PathTool::GetAbsolutePath(ResLoadLocation::Streaming, bundle);
}

std::string ReadVersionText(const Ptr<AssetBundle>& bundle) {
    Ptr<TextAsset> text = bundle->Load<TextAsset>(HotUpdateManager::c_versionFileName);
    if (!text) throw Error(bundle->GetName() + " holds no version");
    std::string content = text->GetText();
    bundle->Close(true);
    return content;
}

// A name becomes the path of a file, and the key of a record that has keys of its own.
void CheckBundleName(const std::string& name) {
    CheckFileName(name);
    // The comparison heeds case: the server's own entry "version" passes, while a bundle called
    // "Version" ends the update.
    for (const char* own :
         {HotUpdateManager::c_versionFileName, HotUpdateManager::c_useHotUpdateRecordKey,
          AssetsManifestManager::c_ManifestFileName, DownloadedBundles::c_PackageVersionKey})
        if (name == own) throw Error("No bundle may be called " + name);
}

}  // namespace

double HotUpdateManager::StallTimeout = 15;
std::string HotUpdateManager::downLoadServicePath;
HotUpdateCallBack HotUpdateManager::s_UpdateCallBack;
std::optional<HotUpdateManager::Version> HotUpdateManager::s_versionConfig;
std::string HotUpdateManager::s_versionByteCache;
std::string HotUpdateManager::s_ManifestByteCache;
std::vector<HotUpdateManager::DownLoadData> HotUpdateManager::s_downLoadList;

// --- The run

void HotUpdateManager::StartHotUpdate(const std::string& hotUpdateURL, const HotUpdateCallBack& CallBack) {
    // The old run has to stop before the fields below change, since both runs would share the
    // address, the callback, the caches and the list.
    run.Stop();
    downLoadServicePath = hotUpdateURL;
    s_UpdateCallBack = CallBack;
    run = KestroBehaviourRuntime::GetInstance().StartRoutine(HotUpdateProgress());
}

void HotUpdateManager::Init() {
    // CheckVersion dereferences s_versionConfig, so this has to run before it. It is read anew for
    // each run, because an update completed earlier does not change the value by itself.
    s_versionConfig = ParseVersion(ReadVersionContent());
    Logger::Log("=====>" + GetUrl(c_versionBundle));
}

std::string HotUpdateManager::GetUrl(const std::string& file) {
    return downLoadServicePath + "/" + GetPlatform() + "/" + Platform::GetApplicationVersion() + "/" + file;
}

Routine HotUpdateManager::HotUpdateProgress() {
    std::string problem;
    try {
        // Set before Init, so that an unreadable local version is also reported as
        // VersionFileDownLoadFail.
        SetStage(Status::VersionFileDownLoadFail, 0);
        Init();
        co_await CheckVersion();
        co_return;
    } catch (...) {
        problem = CurrentErrorText();
    }
    Logger::Error(problem);
    // The progress is that of the stage's start, not of the last report: a version file that
    // breaks off halfway was last reported at 0.05 and fails with 0.
    UpdateDateCallBack(failure, failureProgress);
}

Routine HotUpdateManager::CheckVersion() {
    const std::string url = GetUrl(c_versionBundle);
    Logger::Log("服务器获取版本文件 ：" + url);
    Ptr<HttpResponse> response = MakePtr<HttpResponse>();
    const std::string errorText = "Version File DownLoad Error URL:" + url + " error:";
    CallBack<float> report = [](float progress) {
        UpdateDateCallBack(Status::DownLoadingVersionFile, GetHotUpdateProgress(false, false, progress));
    };
    co_await DownLoad(url, errorText, report, response);
    // The raw bytes are kept for two later uses: CheckManifest compares their hash with the list,
    // and CompleteUpdate writes them to disk unchanged.
    s_versionByteCache = response->body;
    const std::string text = ReadVersionText(AssetBundle::OpenMemory(response->body, url));
    UpdateDateCallBack(Status::DownLoadingVersionFile, 0.1f);
    Logger::Log("服务器版本：" + text);

    const Version server = ParseVersion(text);
    if (s_versionConfig->large < server.large) {
        Logger::Log("需要更新整包");
        UpdateDateCallBack(Status::NeedUpdateApplication, 0.1f);
    } else if (server.large < s_versionConfig->large) {
        Logger::Log("服务器大版本比较小，无需更新，直接进入游戏");
        UpdateDateCallBack(Status::NoUpdate, 1);
    } else if (s_versionConfig->small < server.small || (s_versionConfig == server && HasLostDownloads())) {
        Logger::Log("服务器小版本比较大，更新文件");
        UpdateDateCallBack(Status::Updating, 0.1f);
        co_await DownLoadFile();
    } else {
        Logger::Log("服务器小版本比较小或者相同，无需更新，直接进入游戏");
        UpdateDateCallBack(Status::NoUpdate, 1);
    }
}

// Whether the completed update lists a bundle that is not the one in use.
bool HotUpdateManager::HasLostDownloads() {
    if (!DownloadedBundles::IsComplete()) return false;
    const Ptr<BundleManifest> local = AssetsManifestManager::GetManifest();
    s_downLoadList.clear();
    // Compared with itself, the list never differs from the local hash, so only the hash in use
    // decides. The result is just tested for being empty; DownLoadFile clears it and fills it
    // again from the server's list.
    CheckBundleList(*local, *local);
    return !s_downLoadList.empty();
}

Routine HotUpdateManager::DownLoadFile() {
    // Covers the download, the opening and the checks of the list, until StartDownLoad sets a
    // stage of its own.
    SetStage(Status::Md5FileDownLoadFail, 0.1f);
    const std::string url = GetUrl(AssetsManifestManager::c_ManifestFileName);
    Logger::Log("服务器获取清单文件 ：" + url);
    Ptr<HttpResponse> response = MakePtr<HttpResponse>();
    CallBack<float> report = [](float progress) {
        UpdateDateCallBack(Status::DownLoadingManifestFile, GetHotUpdateProgress(true, false, progress));
    };
    co_await DownLoad(url, "MD5 DownLoad Error ", report, response);
    // Held in memory until CompleteUpdate, so the list on disk stays the old one while bundles are
    // still arriving.
    s_ManifestByteCache = response->body;
    Ptr<BundleManifest> service =
        AssetsManifestManager::TakeManifest(*AssetBundle::OpenMemory(response->body, url));
    // Has to precede CheckBundleList, whose names go straight into addresses and file paths.
    CheckManifest(*service);
    UpdateDateCallBack(Status::DownLoadingManifestFile, 0.2f);

    s_downLoadList.clear();
    CheckBundleList(*service, *AssetsManifestManager::GetManifest());
    co_await StartDownLoad();
}

Routine HotUpdateManager::StartDownLoad() {
    Logger::Log("下载服务器文件到本地");
    const float start = GetHotUpdateProgress(true, true, GetDownLoadFileProgress(0));
    SetStage(Status::UpdateFail, start);
    UpdateDateCallBack(Status::Updating, start);
    // Noted before the first bundle is saved. If the update breaks off, CheckLocalVersion compares
    // this with the package at the next launch and forgets the bundles when the package has
    // changed since.
    DownloadedBundles::SetPackageVersion(GetVersion(PackagedPath(c_versionBundle)).ToText());
    // The copy lives in the coroutine's frame, so the entries stay valid while it waits for
    // downloads. GetDownLoadFileProgress still counts s_downLoadList itself.
    const std::vector<DownLoadData> list = s_downLoadList;
    for (size_t i = 0; i < list.size(); ++i) {
        const float progress = GetHotUpdateProgress(true, true, GetDownLoadFileProgress(int(i)));
        SetStage(Status::UpdateFail, progress);
        const std::string& name = list[i].name;
        // A bundle that arrived before an earlier run broke off is listed again, because the local
        // list still has its old hash. It is skipped here, but only if both the record and the
        // file are there.
        if (DownloadedBundles::GetHash(name) == list[i].md5 &&
            std::filesystem::exists(DownloadedBundles::GetPath(name))) {
            Logger::Log("文件已更新完毕 " + name);
        } else {
            Ptr<HttpResponse> response = MakePtr<HttpResponse>();
            const std::string url = GetUrl(name);
            co_await DownLoad(url, "下载出错！ " + url + " ", {}, response);
            SaveBundle(list[i], response->body);
            Logger::Log("下载成功！ " + url);
        }
        UpdateDateCallBack(Status::Updating, progress);
    }
    // Also reached with an empty list, when only the version and the list are new. A failure in
    // here is still reported as UpdateFail, with the progress of the last bundle.
    CompleteUpdate();
    UpdateDateCallBack(Status::UpdateSuccess, 1);
}

// --- Downloading

Routine HotUpdateManager::DownLoad(std::string url, std::string errorText, CallBack<float> onProgress,
                                   Ptr<HttpResponse> response) {
    HttpOptions options;
    options.maxBodySize = c_largestFile;
    options.stallTimeout = StallTimeout;
    Ptr<HttpRequest> request = HttpClient::Get(url, HttpClient::KeepIn(response), options);
    // Asks once per frame instead of blocking. The caller shares the response object, so the body
    // is in its hands when its co_await returns.
    while (!request->IsDone()) {
        onProgress(request->GetProgress());
        co_await WaitFrame();
    }
    // Thrown into the stage that awaits this download, and from there on to HotUpdateProgress.
    if (!response->IsSuccess()) throw Error(errorText + response->error);
}

// The list must be whole, and that of the version that the server announced.
void HotUpdateManager::CheckManifest(const BundleManifest& service) {
    // A list without a checksum skips this comparison, and one without an entry for the version
    // skips the next.
    if (!service.checksum.empty() && service.checksum != service.ComputeChecksum())
        throw Error("MD5 DownLoad Error the list of bundles was changed on its way");
    // Ties the list to the version file fetched just before. If the server's files are exchanged
    // between the two downloads, the hashes differ and the run ends with Md5FileDownLoadFail.
    const std::string version = service.GetHash(c_versionBundle);
    if (!version.empty() && version != BundleManifest::HashOf(s_versionByteCache))
        throw Error("MD5 DownLoad Error the list of bundles belongs to another version");
    for (const std::string& name : service.GetAllBundles())
        CheckBundleName(name);
}

// Appends to s_downLoadList, so callers clear it first. A bundle is listed when its hash differs
// from the local list or from the copy in use. Say the local list has h1 and a broken-off update
// left h2: a server at h2 differs from the list, and a server back at h1 differs from the copy in
// use, so both are listed. Bundles that the server no longer lists are not looked at.
void HotUpdateManager::CheckBundleList(const BundleManifest& service, const BundleManifest& local) {
    Ptr<BundleManifest> packaged =
        AssetsManifestManager::OpenManifest(PackagedPath(AssetsManifestManager::c_ManifestFileName));
    for (const auto& [name, entry] : service.bundles) {
        if (name == c_versionBundle) continue;  // comes last, under a name of its own
        // An update that broke off leaves bundles of a version that the local list does not know of.
        std::string inUse = DownloadedBundles::GetHash(name);
        // No recorded hash means that the packaged copy is the one in use.
        if (inUse.empty()) inUse = packaged->GetHash(name);
        if (entry.hash != local.GetHash(name) || entry.hash != inUse)
            s_downLoadList.push_back({name, entry.hash});
    }
    // The names come last: they may lead to bundles that are not there before.
    std::stable_partition(s_downLoadList.begin(), s_downLoadList.end(), [](const DownLoadData& bundle) {
        // True goes to the front, so only this one bundle moves to the end and the others keep
        // their order.
        return bundle.name != ResourcesConfigManager::c_ManifestBundle;
    });
}

void HotUpdateManager::SaveBundle(const DownLoadData& bundle, const std::string& bytes) {
    // Checked before anything is released or written, so a wrong download leaves the present
    // bundle in place.
    if (BundleManifest::HashOf(bytes) != bundle.md5)
        throw Error("下载出错！ " + GetUrl(bundle.name) + " what arrived is not what the server lists");
    // The hash changes the bundle's load path: what was loaded under the old one has to be given back first.
    MemoryManager::FreeMemory();
    ResourceIOTool::CreateFile(DownloadedBundles::GetPath(bundle.name), bytes);
    // After the file: if writing fails, the record does not yet claim the new hash, and the next
    // run fetches the bundle again.
    DownloadedBundles::SetHash(bundle.name, bundle.md5);
    AssetsManifestManager::LoadDependenciePaths();
}

// The version is written after the list: it must not look current while the list is still the old one.
void HotUpdateManager::CompleteUpdate() {
    MemoryManager::FreeMemory();
    ResourceIOTool::CreateFile(DownloadedBundles::GetPath(AssetsManifestManager::c_ManifestFileName),
                               s_ManifestByteCache);
    ResourceIOTool::CreateFile(DownloadedBundles::GetPath(c_versionFileName), s_versionByteCache);
    // ReadVersionContent turns to the downloaded version once IsComplete holds, so this mark
    // follows the two files.
    DownloadedBundles::SetComplete();
    ResourcesConfigManager::LoadResourceConfig();
    AssetsManifestManager::LoadAssetsManifest();
    ResourceManager::ReleaseAll(false);
}

// --- Reporting

void HotUpdateManager::SetStage(Status newFailure, float progress) {
    // Reports nothing yet; the values wait for the catch in HotUpdateProgress.
    failure = newFailure;
    failureProgress = progress;
}

void HotUpdateManager::UpdateDateCallBack(Status status, float progress) {
    // An exception from the callback must not reach the run, which would take it for a failure of
    // the present stage.
    Guard("UpdateDateCallBack Error :",
          [&] { s_UpdateCallBack(HotUpdateStatusInfo::GetUpdateInfo(status, progress)); });
}

// The version file fills 0 to 0.1, the list 0.1 to 0.2 and the bundles 0.2 to 1. A list that is
// half loaded gives 0.15, and bundles at 0.5 give 0.6. Without isDownLoadVersion the second flag
// has no effect.
float HotUpdateManager::GetHotUpdateProgress(bool isDownLoadVersion, bool isDownLoadMd5, float progress) {
    progress = std::clamp(progress, 0.0f, 1.0f);
    if (!isDownLoadVersion) return progress * 0.1f;
    return isDownLoadMd5 ? 0.2f + progress * 0.8f : 0.1f + progress * 0.1f;
}

float HotUpdateManager::GetDownLoadFileProgress(int index) {
    // Divides by one more than the count, so 1 is left for UpdateSuccess. Three bundles give 0.25,
    // 0.5 and 0.75, which GetHotUpdateProgress turns into 0.4, 0.6 and 0.8; an empty list gives
    // 0.95 and thus 0.96.
    if (!s_downLoadList.empty()) return float(index + 1) / float(s_downLoadList.size() + 1);
    Logger::Log("更新列表为 0");
    return 0.95f;
}

// --- Versions

HotUpdateManager::Version HotUpdateManager::ParseVersion(const std::string& text) {
    const JsonValue version = JsonReader::Parse(text);
    return {GetInt(version.GetText(c_largeVersionKey)), GetInt(version.GetText(c_smallVersonKey))};
}

HotUpdateManager::Version HotUpdateManager::GetVersion(const std::string& path) {
    return ParseVersion(ReadVersionText(AssetBundle::OpenFile(path)));
}

std::string HotUpdateManager::GetHotUpdateVersion() {
    // Reads only the first time; afterwards the value changes when a run calls Init.
    if (!s_versionConfig) s_versionConfig = ParseVersion(ReadVersionContent());
    return s_versionConfig->ToText();
}

std::string HotUpdateManager::ReadLocalVersionContent() {
    std::string text = ReadVersionText(AssetBundle::OpenFile(DownloadedBundles::GetPath(c_versionFileName)));
    Logger::Log("沙盒路径版本：" + text);
    return text;
}

int HotUpdateManager::GetInt(const std::string& text) {
    return PlainText::ToInt(text);
}

std::string HotUpdateManager::ReadVersionContent() {
    if (ResourceManager::GetLoadType() == AssetsLoadType::Resources)
        return ResourceIOTool::ReadStringByResource(std::string(c_versionFileName) + ".json");
    // Bundles of an unfinished first update do not count here: the version stays that of the
    // package until the update is complete.
    if (DownloadedBundles::IsComplete()) {
        try {
            return ReadLocalVersionContent();
        } catch (const std::exception& problem) {
            Logger::Error(std::string("The downloaded content is not used: ") + problem.what());
            // The downloads are given up together with their version, and the list is loaded anew,
            // so that it does not go on describing content that is no longer used.
            DownloadedBundles::Forget();
            AssetsManifestManager::LoadAssetsManifest();
        }
    }
    std::string text = ReadVersionText(AssetBundle::OpenFile(PackagedPath(c_versionBundle)));
    Logger::Log("Streaming路径版本：" + text);
    return text;
}

// std::nullopt when there is none, or when it does not hold although it should.
std::optional<HotUpdateManager::Version> HotUpdateManager::ReadDownloadedVersion() {
    const std::string path = DownloadedBundles::GetPath(c_versionFileName);
    if (!std::filesystem::exists(path)) {
        Logger::Log("沙盒 Version 文件不存在！");
        return std::nullopt;
    }
    std::optional<Version> version;
    Guard("", [&] { version = GetVersion(path); });
    return version;
}

bool HotUpdateManager::CheckLocalVersion() {
    try {
        if (!std::filesystem::exists(PackagedPath(c_versionBundle)))
            throw Error("本地 Version 文件不存在，请先创建本地文件！");
        DownloadedBundles::RemoveDamaged();
        const Version packaged = GetVersion(PackagedPath(c_versionBundle));
        GameInfoCollecter::AddAppInfoValue("Streaming Bundle Version", packaged.ToText());
        const std::optional<Version> downloaded = ReadDownloadedVersion();
        if (downloaded) {
            GameInfoCollecter::AddAppInfoValue("Persistent Bundle Version", downloaded->ToText());
            Logger::Log(Concat("largeVersionKey Streaming ", packaged.large, " 本地 ", downloaded->large));
            Logger::Log(Concat("smallVersonKey Streaming  ", packaged.small, " 本地 ", downloaded->small));
            // Equal versions count as overtaken too, since the package then brings the same
            // content. A package at 2.0 also beats a download at 1.9, as the large number is
            // compared first. Without a readable download, an unfinished update begun beside 1.5
            // is kept while the package is still 1.5, and forgotten once it is 1.6.
            if (packaged >= *downloaded) ForgetDownloads();
        } else if (const std::string begun = DownloadedBundles::GetPackageVersion();
                   DownloadedBundles::IsComplete() || (!begun.empty() && begun != packaged.ToText())) {
            // The rest of an update that is damaged, or was broken off beside an older package.
            ForgetDownloads();
        }
        // Before the first load path is made: this also forgets the downloads whose files are gone.
        AssetsManifestManager::LoadAssetsManifest();
        // False also at a launch without any downloaded version file, and true even when
        // ForgetDownloads has just dropped the version that was read.
        return downloaded.has_value();
    } catch (...) {
        Logger::Error(CurrentErrorText());
        return false;
    }
}

void HotUpdateManager::ForgetDownloads() {
    Logger::Log("Streaming版本比Persistent版本还要新");
    // First of all, so that nothing that fails later can bring the old content back.
    DownloadedBundles::Forget();
    // Removing a file that is not there is no error, which matters when the version file is what
    // is missing. If it stayed, ReadDownloadedVersion would find it again at the next launch.
    std::filesystem::remove(DownloadedBundles::GetPath(c_versionFileName));
    MemoryManager::FreeMemory();
}
