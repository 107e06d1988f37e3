#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/assets/AssetBundle.h"
#include "engine/assets/BundleManifest.h"

// Knows the list of all bundles, the downloaded one once an update has been completed, else the packaged one:
// which bundles each of them needs, and the hash of its file.
class AssetsManifestManager {
public:
    static constexpr const char* c_ManifestFileName = "StreamingAssets";

    static void Initialize();
    // Reads the list again. Must follow whenever a download changes where a bundle is loaded from.
    static void LoadAssetsManifest();
    static void LoadDependenciePaths();

    static Ptr<BundleManifest> GetManifest();
    static Ptr<BundleManifest> OpenManifest(const std::string& path);
    // The list that the bundle holds. Closes the bundle; throws Error when there is no list.
    static Ptr<BundleManifest> TakeManifest(AssetBundle& bundle);
    static std::string GetHash(const std::string& bundleName);

    // The load paths of what the bundle at this load path needs directly.
    static std::vector<std::string> GetAllDependenciesPaths(const std::string& path);
    // Whether another bundle needs this one.
    static bool IsHaveDependencies(const std::string& path);
    // The same table by file names.
    static std::map<std::string, std::vector<std::string>> GetDependencieNamesDic();

private:
    static Ptr<BundleManifest> ReadManifest();

    static bool s_isInit;
    static Ptr<BundleManifest> s_manifest;
    static std::map<std::string, std::vector<std::string>> dependenciePathsDic;
    static std::vector<std::string> hasDependenciesPathList;
};
