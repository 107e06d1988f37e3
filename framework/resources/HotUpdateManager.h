#pragma once

#include <compare>
#include <optional>
#include <string>
#include <vector>

#include "engine/assets/BundleManifest.h"
#include "engine/scene/Routine.h"
#include "framework/resources/HotUpdateStatusInfo.h"

// Brings the resource bundles up to date from a file server. What is downloaded is checked against the
// server's list and lies beside the packaged content, which stays as it is. An update that breaks off goes on
// where it stopped at the next try; the old version and its lists stay in force until it is complete, but the
// bundles that have arrived are used at once.
//
// Each run ends with exactly one of the reports NoUpdate, NeedUpdateApplication, UpdateSuccess or a failure.
class HotUpdateManager {
public:
    static constexpr const char* c_HotUpdateRecordName = "HotUpdateRecord";
    static constexpr const char* c_useHotUpdateRecordKey = "UseHotUpdate";
    static constexpr const char* c_versionFileName = "Version";
    static constexpr const char* c_largeVersionKey = "LargeVersion";
    static constexpr const char* c_smallVersonKey = "SmallVerson";
    static constexpr const char* c_HotUpdateConfigName = "HotUpdateConfig";
    static constexpr const char* c_downLoadPathKey = "DownLoadPath";
    static constexpr const char* c_UseTestDownLoadPathKey = "UseTestDownLoadPath";
    static constexpr const char* c_testDownLoadPathKey = "TestDownLoadPath";

    // The address of the files of one channel, without platform and version. A run that is on its way ends.
    static void StartHotUpdate(const std::string& hotUpdateURL, const HotUpdateCallBack& CallBack);

    // At launch, before anything is loaded from bundles: forgets downloads that a newer package has
    // overtaken. Never throws; false when one of the two versions could not be read.
    static bool CheckLocalVersion();

    // "large.small" of the content in use when it was last read.
    static std::string GetHotUpdateVersion();
    // The text of the downloaded version file.
    static std::string ReadLocalVersionContent();
    static int GetInt(const std::string& text);

    // Reports the progress as a part of the whole run.
    static float GetHotUpdateProgress(bool isDownLoadVersion, bool isDownLoadMd5, float progress);
    static float GetDownLoadFileProgress(int index);

    // Seconds without a single byte after which a server counts as dead.
    static double StallTimeout;

    static std::string GetPlatform() { return "Android"; }

private:
    struct DownLoadData {
        std::string name;
        std::string md5;
    };
    struct Version {
        int large = 0;
        int small = 0;
        auto operator<=>(const Version&) const = default;
        std::string ToText() const { return std::to_string(large) + "." + std::to_string(small); }
    };

    static void Init();
    static std::string GetUrl(const std::string& file);
    // Runs the stages; whatever fails in one of them ends the run with the report of that stage.
    static Routine HotUpdateProgress();
    static Routine CheckVersion();
    static bool HasLostDownloads();
    static Routine DownLoadFile();
    static Routine StartDownLoad();
    // Calls back with the progress each frame. A failure is thrown behind `errorText`.
    static Routine DownLoad(std::string url, std::string errorText, CallBack<float> onProgress,
                            Ptr<HttpResponse> response);

    static void CheckManifest(const BundleManifest& service);
    static void CheckBundleList(const BundleManifest& service, const BundleManifest& local);
    static void SaveBundle(const DownLoadData& bundle, const std::string& bytes);
    static void CompleteUpdate();
    static void SetStage(HotUpdateStatusEnum failure, float progress);
    static void UpdateDateCallBack(HotUpdateStatusEnum status, float progress);

    static Version GetVersion(const std::string& path);
    static Version ParseVersion(const std::string& text);
    static std::string ReadVersionContent();
    static std::optional<Version> ReadDownloadedVersion();
    static void ForgetDownloads();

    static std::string downLoadServicePath;
    static HotUpdateCallBack s_UpdateCallBack;
    static std::optional<Version> s_versionConfig;  // of the content in use
    static std::string s_versionByteCache;          // the server's files
    static std::string s_ManifestByteCache;
    static std::vector<DownLoadData> s_downLoadList;
};
