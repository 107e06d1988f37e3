#pragma once

#include "framework/resources/LoaderBase.h"

// Loads from the built-in resources folder, one object a path.
class ResourcesLoader : public LoaderBase {
public:
    using LoaderBase::LoaderBase;

    Routine LoadAssetsIEnumerator(std::string path, const ClassInfo* resType, DataCallBack callBack) override;
    Ptr<AssetsData> LoadAssets(const std::string& path) override;
    Ptr<AssetsData> LoadAssets(const std::string& path, const ClassInfo& type) override;

private:
    Ptr<AssetsData> MakeData(const std::string& path, const Ptr<Asset>& asset);
};
