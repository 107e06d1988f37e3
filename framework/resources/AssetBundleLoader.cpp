#include "framework/resources/AssetBundleLoader.h"

#include <filesystem>

#include "base/Logger.h"
#include "framework/resources/AssetsManifestManager.h"
#include "framework/util/files/PathTool.h"

// A downloaded file that fails is removed: the next start finds it missing and forgets it. Until then the
// packaged one answers under the same load path, so that counts and dependencies stay right.
static Ptr<AssetBundle> OpenPackaged(const std::string& path) {
    const std::string folder = PathTool::GetAssetsBundlePersistentPath();
    if (!path.starts_with(folder)) return nullptr;
    std::error_code ignored;
    std::filesystem::remove(path, ignored);
    Ptr<AssetBundle> bundle;
    Guard("", [&] {
        bundle = AssetBundle::OpenFile(
            PathTool::GetAbsolutePath(ResLoadLocation::Streaming, path.substr(folder.size())));
    });
    return bundle;
}

static bool IsOfType(const Asset& asset, const ClassInfo& type) {
    return type.GetType() == typeid(asset);
}

Ptr<AssetBundle> AssetBundleLoader::LoadAssetBundle(const std::string& path) {
    try {
        return AssetBundle::OpenFile(path);
    } catch (const Error& problem) {
        Logger::Error("Load Sources failed! path: " + path + "\n" + problem.what());
        return OpenPackaged(path);
    }
}

Ptr<AssetsData> AssetBundleLoader::LoadAssets(const std::string& path) {
    Ptr<AssetBundle> bundle = LoadAssetBundle(path);
    if (!bundle) return nullptr;
    Ptr<AssetsData> data = MakePtr<AssetsData>(path);
    data->SetAssets(bundle->LoadAll());
    data->SetAssetBundle(bundle);
    return data;
}

// All objects come at once; the cache picks the one that is asked for.
Ptr<AssetsData> AssetBundleLoader::LoadAssets(const std::string& path, const ClassInfo& /*type*/) {
    return LoadAssets(path);
}

Routine AssetBundleLoader::LoadAssetsIEnumerator(std::string path, const ClassInfo* resType,
                                                 DataCallBack callBack) {
    co_await WaitFrame();
    const Ptr<AssetsData> data = LoadAssets(path);
    if (data && resType) {
        std::vector<Ptr<Asset>> assets = data->GetAssets();
        std::erase_if(assets, [&](const Ptr<Asset>& asset) { return !IsOfType(*asset, *resType); });
        data->SetAssets(std::move(assets));
    }
    callBack(data);
    co_await WaitFrame();
}

std::vector<std::string> AssetBundleLoader::GetAllDependenciesName(const std::string& path) {
    return AssetsManifestManager::GetAllDependenciesPaths(path);
}
bool AssetBundleLoader::IsHaveDependencies(const std::string& path) {
    return AssetsManifestManager::IsHaveDependencies(path);
}
