#include "framework/resources/ResourcesLoader.h"

#include "base/Logger.h"
#include "engine/assets/BuiltInResources.h"
#include "framework/util/files/PathUtils.h"

Ptr<AssetsData> ResourcesLoader::MakeData(const std::string& path, const Ptr<Asset>& asset) {
    if (!asset) {
        Logger::Error("加载失败,Path:" + path);
        return nullptr;
    }
    Ptr<AssetsData> data = MakePtr<AssetsData>(path);
    data->SetAssets({asset});
    return data;
}

Ptr<AssetsData> ResourcesLoader::LoadAssets(const std::string& path) {
    return MakeData(path, BuiltInResources::Load(PathUtils::RemoveExtension(path)));
}
Ptr<AssetsData> ResourcesLoader::LoadAssets(const std::string& path, const ClassInfo& type) {
    return MakeData(path, BuiltInResources::Load(PathUtils::RemoveExtension(path), type));
}

Routine ResourcesLoader::LoadAssetsIEnumerator(std::string path, const ClassInfo* resType,
                                               DataCallBack callBack) {
    co_await WaitFrame();
    callBack(resType ? LoadAssets(path, *resType) : LoadAssets(path));
    co_await WaitEndOfFrame();
}
