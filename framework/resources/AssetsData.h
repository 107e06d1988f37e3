#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/assets/AssetBundle.h"

// What one load path delivered: its objects, the bundle they came from while that is open, and how many loads
// have not been given back.
class AssetsData {
public:
    explicit AssetsData(const std::string& path);

    int refCount = 0;
    std::string assetName;  // the path without folder and extension; uses are counted under it
    std::string assetPath;

    const std::vector<Ptr<Asset>>& GetAssets() const { return assets; }
    void SetAssets(std::vector<Ptr<Asset>> newAssets);
    const Ptr<AssetBundle>& GetAssetBundle() const { return assetBundle; }
    void SetAssetBundle(const Ptr<AssetBundle>& bundle);

    // The first object of exactly that class, or null.
    Ptr<Asset> GetAssets(const ClassInfo& type) const;
    template <class T>
    Ptr<T> GetAssets() const {
        return CastPtr<T>(GetAssets(ClassOf<T>()));
    }
    Ptr<Asset> GetFirst() const { return assets.empty() ? nullptr : assets.front(); }

    // Bytes, as measured when the objects or the bundle were set; -1 before that.
    int64_t GetObjectsMemorySize() const { return objectsSize; }
    int64_t GetBundleMemorySize() const { return bundleSize; }
    int64_t GetTotalMemorySize() const { return objectsSize + bundleSize; }

private:
    std::vector<Ptr<Asset>> assets;
    Ptr<AssetBundle> assetBundle;
    int64_t objectsSize = -1;
    int64_t bundleSize = -1;
};
