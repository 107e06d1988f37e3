#pragma once

#include "framework/resources/LoaderBase.h"

// Loads bundles: all objects of the file at once. A downloaded bundle that is missing or damaged is removed
// and the packaged one takes its place.
class AssetBundleLoader : public LoaderBase {
public:
    using LoaderBase::LoaderBase;

    Routine LoadAssetsIEnumerator(std::string path, const ClassInfo* resType, DataCallBack callBack) override;
    Ptr<AssetsData> LoadAssets(const std::string& path) override;
    Ptr<AssetsData> LoadAssets(const std::string& path, const ClassInfo& type) override;
    std::vector<std::string> GetAllDependenciesName(const std::string& path) override;
    bool IsHaveDependencies(const std::string& path) override;

    // None, with a logged error, when the file can't be opened.
    Ptr<AssetBundle> LoadAssetBundle(const std::string& path);
};
