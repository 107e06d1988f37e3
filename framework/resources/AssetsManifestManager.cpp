/*
 * Reads the list of bundles once, on first use, and turns it into two tables: the load paths that
 * a bundle needs directly, and a sorted list of the paths that some bundle needs. The downloaded
 * list is tried first if the record says that an update is complete, otherwise or on failure the
 * packaged one. The queries call Initialize themselves, so no order of calls is needed, but
 * LoadAssetsManifest reads anew whenever it is called.
 */
#include "framework/resources/AssetsManifestManager.h"

#include <algorithm>

#include "base/Logger.h"
#include "framework/resources/DownloadedBundles.h"
#include "framework/resources/ResourcesConfigManager.h"
#include "framework/util/files/PathTool.h"
#include "framework/util/files/PathUtils.h"

bool AssetsManifestManager::s_isInit = false;
Ptr<BundleManifest> AssetsManifestManager::s_manifest;
std::map<std::string, std::vector<std::string>> AssetsManifestManager::dependenciePathsDic;
std::vector<std::string> AssetsManifestManager::hasDependenciesPathList;

void AssetsManifestManager::Initialize() {
    if (s_isInit) return;
    LoadAssetsManifest();
}

void AssetsManifestManager::LoadAssetsManifest() {
    DownloadedBundles::ForgetMissing();
    s_manifest = ReadManifest();
    // Must be set before the tables are built: LoadDependenciePaths calls GetManifest, which calls
    // Initialize, and that would start the reading over without end. If ReadManifest throws on the
    // first try, the flag stays false and the next query tries again.
    s_isInit = true;
    LoadDependenciePaths();
}

Ptr<BundleManifest> AssetsManifestManager::ReadManifest() {
    if (DownloadedBundles::IsComplete()) {
        Logger::Log("LoadAssetsManifest 读取沙盒路径");
        try {
            return OpenManifest(DownloadedBundles::GetPath(c_ManifestFileName));
        } catch (const std::exception& problem) {
            Logger::Error(std::string("The downloaded content is not used: ") + problem.what());
            // With the record gone, IsComplete is false from now on and the packaged list below is
            // used. If that one fails too, the exception goes to the caller.
            DownloadedBundles::Forget();
        }
    }
    Logger::Log("LoadAssetsManifest 读取stream路径");
    return OpenManifest(PathTool::GetAbsolutePath(ResLoadLocation::Streaming, c_ManifestFileName));
}

Ptr<BundleManifest> AssetsManifestManager::OpenManifest(const std::string& path) {
    return TakeManifest(*AssetBundle::OpenFile(path));
}

Ptr<BundleManifest> AssetsManifestManager::TakeManifest(AssetBundle& bundle) {
    Ptr<BundleManifest> manifest = bundle.Load<BundleManifest>("AssetBundleManifest");
    // Closed before the check, so that the bundle doesn't stay open when the list is absent.
    bundle.Close(false);
    if (!manifest) throw Error(bundle.GetName() + " holds no list of bundles");
    return manifest;
}

void AssetsManifestManager::LoadDependenciePaths() {
    auto toPath = [](const std::string& bundle) {
        return ResourcesConfigManager::GetLoadPathBase(AssetsLoadType::AssetBundle, bundle);
    };
    dependenciePathsDic.clear();
    std::vector<std::string> needed;
    for (const auto& [name, entry] : GetManifest()->bundles) {
        // This makes an entry for a bundle that needs nothing, too. GetAllDependenciesPaths then
        // finds an empty list for it and doesn't log an unknown path.
        std::vector<std::string>& paths = dependenciePathsDic[toPath(name)];
        for (const std::string& dependency : entry.dependencies)
            paths.push_back(toPath(dependency));
        needed.insert(needed.end(), paths.begin(), paths.end());
    }
    // IsHaveDependencies does a binary search, which needs this order. If A needs B and C, and D
    // needs C, then B, C, C becomes B, C: the answer is true for B and C, false for A and D.
    std::sort(needed.begin(), needed.end());
    needed.erase(std::unique(needed.begin(), needed.end()), needed.end());
    hasDependenciesPathList = std::move(needed);
}

Ptr<BundleManifest> AssetsManifestManager::GetManifest() {
    Initialize();
    return s_manifest;
}

std::string AssetsManifestManager::GetHash(const std::string& bundleName) {
    return GetManifest()->GetHash(bundleName);
}

std::vector<std::string> AssetsManifestManager::GetAllDependenciesPaths(const std::string& path) {
    Initialize();
    if (dependenciePathsDic.empty()) return {};
    auto known = dependenciePathsDic.find(path);
    if (known != dependenciePathsDic.end()) return known->second;
    Logger::Error("没找到依赖 GetAllDependenciesName.Name :" + path + " dependencieNamesDic=>" +
                  std::to_string(dependenciePathsDic.size()));
    return {};
}

bool AssetsManifestManager::IsHaveDependencies(const std::string& path) {
    Initialize();
    return std::binary_search(hasDependenciesPathList.begin(), hasDependenciesPathList.end(), path);
}

std::map<std::string, std::vector<std::string>> AssetsManifestManager::GetDependencieNamesDic() {
    Initialize();
    std::map<std::string, std::vector<std::string>> names;
    for (const auto& [path, dependencies] : dependenciePathsDic) {
        // Bundles in different folders with the same file name share one list here, with the
        // dependencies of both.
        std::vector<std::string>& list = names[PathUtils::GetFileName(path)];
        for (const std::string& dependency : dependencies)
            list.push_back(PathUtils::GetFileName(dependency));
    }
    return names;
}
