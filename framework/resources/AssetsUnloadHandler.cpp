/*
 * Keeps a record of use for each cached asset and moves it between two maps: usedAssetsDic while
 * somebody has a load of it, noUsedAssetsDic once the last load was given back. noUsedAssetsList
 * holds the unused ones in the order in which UnloadOne drops them. Beside that, unloadBundleQue
 * counts down the time until a bundle's file is closed, which LateUpdate does while the loaded
 * objects stay in the cache.
 */
#include "framework/resources/AssetsUnloadHandler.h"

#include <algorithm>

#include "base/GameTime.h"
#include "base/PlainText.h"
#include "framework/resources/ResourceManager.h"

static constexpr float c_secondsUntilClosed = 5;

AssetsUnloadHandler::InfoMap& AssetsUnloadHandler::usedAssetsDic = *new InfoMap;
AssetsUnloadHandler::InfoMap& AssetsUnloadHandler::noUsedAssetsDic = *new InfoMap;
std::vector<Ptr<UnloadAssetInfo>>& AssetsUnloadHandler::noUsedAssetsList =
    *new std::vector<Ptr<UnloadAssetInfo>>;
AssetsUnloadHandler::InfoMap& AssetsUnloadHandler::unloadBundleQue = *new InfoMap;

// --- Counting uses

Ptr<UnloadAssetInfo> AssetsUnloadHandler::MakeUseLogic(const std::string& assetName,
                                                       const Ptr<AssetsData>& assets,
                                                       bool isHaveDependencies) {
    // Pools know an asset by its resource name, bundles by their file: the two differ in letter case.
    const std::string key = PlainText::ToLower(assetName);
    Ptr<UnloadAssetInfo>& info = usedAssetsDic[key];
    if (auto unused = noUsedAssetsDic.find(key); unused != noUsedAssetsDic.end()) {
        // The old record comes back with the useTimes it had gathered. It leaves the list and the
        // map of the unused, so a key is never in both maps and UnloadOne can't drop what is in
        // use again.
        info = unused->second;
        std::erase(noUsedAssetsList, info);
        noUsedAssetsDic.erase(unused);
    } else if (!info) {
        info = MakePtr<UnloadAssetInfo>(isHaveDependencies, assets);
    }
    // After a release and a new load the record still points to the old data, so it is replaced. A
    // pool passes null and leaves it alone.
    if (assets) info->assets = assets;
    ++info->useTimes;
    return info;
}

void AssetsUnloadHandler::MarkUseAssets(const Ptr<AssetsData>& assets, bool isHaveDependencies) {
    if (!assets) return;
    Ptr<UnloadAssetInfo> info = MakeUseLogic(assets->assetName, assets, isHaveDependencies);
    // The file of a bundle that others need stays open. For the rest a new use sets the time back
    // to 5 seconds; emplace adds nothing when the bundle is already waiting, as the queue holds
    // this same record.
    if (!assets->GetAssetBundle() || isHaveDependencies) return;
    info->unloadBundleTime = c_secondsUntilClosed;
    unloadBundleQue.emplace(PlainText::ToLower(assets->assetName), info);
}

void AssetsUnloadHandler::MarkUseAssets(const std::string& assetsName) {
    // The check keeps MakeUseLogic from making a record with no data, which LateUpdate and
    // UnloadOne couldn't work with.
    if (ResourceManager::GetUseCache() && usedAssetsDic.contains(PlainText::ToLower(assetsName)))
        MakeUseLogic(assetsName, nullptr, true);
}

void AssetsUnloadHandler::DiscardAssets(const Ptr<AssetsData>& assets) {
    auto used = usedAssetsDic.find(PlainText::ToLower(assets->assetName));
    if (used == usedAssetsDic.end()) return;
    Ptr<UnloadAssetInfo> info = used->second;
    info->discardTime = GameTime::GetRealTime();
    noUsedAssetsDic[used->first] = info;
    usedAssetsDic.erase(used);
    noUsedAssetsList.push_back(info);
    std::sort(noUsedAssetsList.begin(), noUsedAssetsList.end(),
              [](const Ptr<UnloadAssetInfo>& x, const Ptr<UnloadAssetInfo>& y) {
                  return SortNoUsedAssetsInfo(*x, *y) < 0;
              });
}

int AssetsUnloadHandler::SortNoUsedAssetsInfo(const UnloadAssetInfo& x, const UnloadAssetInfo& y) {
    float a = x.GetFrequency(), b = y.GetFrequency();
    // The larger GetFrequency is sorted to the front and dropped first: 0.5 against 2 gives 1, so
    // the 2 goes before it.
    return a < b ? 1 : a > b ? -1 : 0;
}

// --- Dropping what is unused

void AssetsUnloadHandler::UnloadOne() {
    if (noUsedAssetsList.empty()) return;
    Ptr<UnloadAssetInfo> info = noUsedAssetsList.front();
    // Taken off before the release, so the loop in UnloadAll comes to an end whatever the release
    // does. The record stays in noUsedAssetsDic, and a later load goes on with its useTimes.
    noUsedAssetsList.erase(noUsedAssetsList.begin());
    unloadBundleQue.erase(PlainText::ToLower(info->assetsName));
    ResourceManager::ReleaseByPath(info->assets->assetPath);
}

void AssetsUnloadHandler::UnloadAll() {
    while (!noUsedAssetsList.empty())
        UnloadOne();
}

void AssetsUnloadHandler::LateUpdate() {
    for (auto entry = unloadBundleQue.begin(); entry != unloadBundleQue.end(); ++entry) {
        UnloadAssetInfo& info = *entry->second;
        info.unloadBundleTime -= GameTime::GetUnscaledDeltaTime();
        if (info.unloadBundleTime > 0) continue;
        if (Ptr<AssetBundle> bundle = info.assets->GetAssetBundle()) {
            bundle->Close(false);
            info.assets->SetAssetBundle(nullptr);
        }
        // Erasing makes the iterator invalid, so the loop must not step on from here. Bundles
        // further on in the map are not counted down in this frame.
        unloadBundleQue.erase(entry);
        return;
    }
}

void AssetsUnloadHandler::Clear() {
    usedAssetsDic.clear();
    noUsedAssetsDic.clear();
    noUsedAssetsList.clear();
    unloadBundleQue.clear();
}
