#pragma once

#include <map>
#include <vector>

#include "framework/resources/UnloadAssetInfo.h"

// Follows the use of all cached assets. It closes the file of a bundle some seconds after its last use, and
// when memory runs short it drops what nobody has a load of, the least valuable first.
class AssetsUnloadHandler {
public:
    // After each counted load.
    static void MarkUseAssets(const Ptr<AssetsData>& assets, bool isHaveDependencies);
    // When a pool hands out an object that was made from the asset.
    static void MarkUseAssets(const std::string& assetsName);
    // The last load of it was given back.
    static void DiscardAssets(const Ptr<AssetsData>& assets);

    static void UnloadOne();
    static void UnloadAll();

    // Each frame; closes one bundle file at the most.
    static void LateUpdate();

    // 1 when x is worth more than y, -1 when less.
    static int SortNoUsedAssetsInfo(const UnloadAssetInfo& x, const UnloadAssetInfo& y);

    using InfoMap = std::map<std::string, Ptr<UnloadAssetInfo>>;  // by asset name in lower case
    static const std::vector<Ptr<UnloadAssetInfo>>& GetNoUsedAssets() { return noUsedAssetsList; }
    // Forgets everything, when the cache is emptied.
    static void Clear();

private:
    static Ptr<UnloadAssetInfo> MakeUseLogic(const std::string& assetName, const Ptr<AssetsData>& assets,
                                             bool isHaveDependencies);

    // These outlive the end of the process: assets can't go after the scene and the graphics card have.
    static InfoMap& usedAssetsDic;
    static InfoMap& noUsedAssetsDic;
    static std::vector<Ptr<UnloadAssetInfo>>& noUsedAssetsList;  // the first one goes first
    static InfoMap& unloadBundleQue;
};
