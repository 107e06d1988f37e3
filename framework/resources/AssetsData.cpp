/*
 * Takes over the objects and the bundle of a load path and measures them at that moment; each
 * setter replaces content and size together, so the two stay in step.
 */
#include "framework/resources/AssetsData.h"

#include "framework/util/files/PathUtils.h"

AssetsData::AssetsData(const std::string& path)
    : assetName(PathUtils::RemoveExtension(PathUtils::GetFileName(path))), assetPath(path) {}

void AssetsData::SetAssets(std::vector<Ptr<Asset>> newAssets) {
    assets = std::move(newAssets);
    objectsSize = 0;
    for (const Ptr<Asset>& asset : assets)
        objectsSize += int64_t(asset->GetMemorySize());
}

void AssetsData::SetAssetBundle(const Ptr<AssetBundle>& bundle) {
    assetBundle = bundle;
    // No bundle counts as 0 bytes; -1 is left for never set.
    bundleSize = bundle ? int64_t(bundle->GetMemorySize()) : 0;
}

Ptr<Asset> AssetsData::GetAssets(const ClassInfo& type) const {
    for (const Ptr<Asset>& asset : assets) {
        const Asset& object = *asset;
        if (type.GetType() == typeid(object)) return asset;
    }
    return nullptr;
}
