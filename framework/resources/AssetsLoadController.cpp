/*
 * Loads assets by path through one of two loaders and, when caching is on, keeps them in
 * assetsCaches with a count of uses. A load, at once or over several frames, goes through the
 * path's dependencies first, then looks in the cache, then asks the loader, stores the result and
 * counts it. Giving back walks the same dependencies and lowers the same counts, so loads and
 * returns must come in pairs. An entry whose count reaches 0 stays cached and is reported to
 * AssetsUnloadHandler; Release or ReleaseAll removes it.
 */
#include "framework/resources/AssetsLoadController.h"

#include <algorithm>

#include "base/Logger.h"
#include "engine/assets/Material.h"
#include "framework/core/KestroBehaviourRuntime.h"
#include "framework/resources/AssetBundleLoader.h"
#include "framework/resources/AssetsUnloadHandler.h"
#include "framework/resources/ResourcesLoader.h"

namespace {

// Bundles that need each other in a circle are each counted once: a walk passes over what it is inside of.
std::vector<std::string> walked;

// Loading and giving back share this walk, so what one counts up the other counts down. If A needs
// B and B needs A, a load of A visits B with walked = [A, B], and B's way back to A is passed
// over: one count for each. A bundle that two others need is off the list again by the second
// visit, so it is counted twice.
template <class F>
void EachDependency(const std::string& path, const std::vector<std::string>& dependencies, F visit) {
    // The destructor takes the path off even when visit throws; a path left behind would be passed
    // over in later walks.
    struct Step {
        explicit Step(const std::string& path) { walked.push_back(path); }
        ~Step() { walked.pop_back(); }
    } step(path);
    for (const std::string& dependency : dependencies)
        if (std::find(walked.begin(), walked.end(), dependency) == walked.end()) visit(dependency);
}

}  // namespace

AssetsLoadController::AssetsLoadController(AssetsLoadType loadType, bool useCache)
    : loadType(loadType), useCache(useCache) {
    if (loadType == AssetsLoadType::AssetBundle)
        loader = MakePtr<AssetBundleLoader>(this);
    else
        loader = MakePtr<ResourcesLoader>(this);
}

// --- Loading

Ptr<AssetsData> AssetsLoadController::LoadAssets(const std::string& path) {
    return LoadAssetsLogic(path, nullptr);
}
Ptr<AssetsData> AssetsLoadController::LoadAssets(const std::string& path, const ClassInfo& type) {
    return LoadAssetsLogic(path, &type);
}

// Dependencies are loaded even when the path itself is cached, because DestoryAssetsCounter lowers
// their counts with each return of the path.
Ptr<AssetsData> AssetsLoadController::LoadAssetsLogic(const std::string& path, const ClassInfo* type) {
    LoadAssetsDependencie(path);
    Ptr<AssetsData> result = FindCached(path, type);
    if (!result) result = type ? loader->LoadAssets(path, *type) : loader->LoadAssets(path);
    if (!result) {
        Logger::Error("资源加载失败：" + path);
        return nullptr;
    }
    if (!useCache) return result;
    const Ptr<AssetsData> entry = Store(path, result);
    CountUse(entry, path);
    return entry;
}

// For single resources, a path cached as one class and now wanted as another finds nothing here:
// the loader reads again and Store merges the two.
Ptr<AssetsData> AssetsLoadController::FindCached(const std::string& path, const ClassInfo* type) const {
    const auto known = assetsCaches.find(path);
    if (known == assetsCaches.end()) return nullptr;
    // A bundle's entry holds all its objects: reading the file again would find no more.
    const bool isEnough = !type || loadType == AssetsLoadType::AssetBundle || known->second->GetAssets(*type);
    return isEnough ? known->second : nullptr;
}

// try_emplace leaves an older entry in place, so its refCount and the pointers that callers hold
// stay good. A result that came from the cache is the entry itself and needs no merging.
Ptr<AssetsData> AssetsLoadController::Store(const std::string& path, const Ptr<AssetsData>& loaded) {
    const Ptr<AssetsData> entry = assetsCaches.try_emplace(path, loaded).first->second;
    if (entry != loaded) AddNewObjects(*entry, *loaded);
    return entry;
}

void AssetsLoadController::LoadAssetsDependencie(const std::string& path) {
    EachDependency(path, loader->GetAllDependenciesName(path),
                   [this](const std::string& dependency) { LoadAssets(dependency); });
}

void AssetsLoadController::AddNewObjects(AssetsData& entry, const AssetsData& loaded) {
    std::vector<Ptr<Asset>> all = entry.GetAssets();
    for (const Ptr<Asset>& asset : loaded.GetAssets())
        if (std::find(all.begin(), all.end(), asset) == all.end()) all.push_back(asset);
    entry.SetAssets(std::move(all));
}

void AssetsLoadController::CountUse(const Ptr<AssetsData>& entry, const std::string& path) {
    ++entry->refCount;
    AssetsUnloadHandler::MarkUseAssets(entry, loader->IsHaveDependencies(path));
}

// --- Loading on later frames

void AssetsLoadController::LoadAsync(const std::string& path, const ClassInfo* assetType,
                                     const AssetCallBack& callBack) {
    KestroBehaviourRuntime::GetInstance().StartRoutine(LoadAssetsIEnumerator(path, assetType, callBack));
}

Routine AssetsLoadController::LoadAssetsIDependencieEnumerator(std::string path,
                                                               std::vector<std::string> loading) {
    // The walk goes on over several frames, so it can't use the shared list of EachDependency.
    loading.push_back(path);
    const AssetCallBack nobody;
    for (const std::string& dependency : loader->GetAllDependenciesName(path))
        if (std::find(loading.begin(), loading.end(), dependency) == loading.end())
            co_await LoadAssetsIEnumerator(dependency, nullptr, nobody, loading);
}

// The routine goes on after its caller's arguments are gone, so it takes path, callBack and
// loading by value. assetType stays a bare pointer: the class info must live until the routine
// ends.
Routine AssetsLoadController::LoadAssetsIEnumerator(std::string path, const ClassInfo* assetType,
                                                    AssetCallBack callBack,
                                                    std::vector<std::string> loading) {
    co_await LoadAssetsIDependencieEnumerator(path, loading);
    Ptr<AssetsData> entry = FindCached(path, assetType);
    if (!entry) {
        Ptr<Ptr<AssetsData>> loaded = MakePtr<Ptr<AssetsData>>();
        LoaderBase::DataCallBack keep = [loaded](const Ptr<AssetsData>& data) { *loaded = data; };
        // A bundle is cached whole, whatever type the first caller wants.
        const ClassInfo* loadedType = loadType == AssetsLoadType::AssetBundle ? nullptr : assetType;
        co_await loader->LoadAssetsIEnumerator(path, loadedType, keep);
        entry = *loaded;
        if (!entry) co_return;
        // Something else may have cached the path during the wait. Store then returns that older
        // entry, and it is the one to count.
        if (useCache) entry = Store(path, entry);
    }
    const Ptr<Asset> asset = assetType ? entry->GetAssets(*assetType) : entry->GetFirst();
    // Dependencies are loaded with no type, so they are counted whatever they hold. A wanted class
    // that is absent ends the routine before the count and the callback.
    if (assetType && !asset) {
        Logger::Error("资源加载失败：" + path);
        co_return;
    }
    if (useCache) CountUse(entry, path);
    callBack(asset);
}

// --- Giving back

void AssetsLoadController::DestoryAssetsCounter(const std::string& path) {
    auto known = assetsCaches.find(path);
    if (known == assetsCaches.end()) {
        if (useCache) Logger::Error("未加载资源，不能Destroy ：" + path);
        return;
    }
    Ptr<AssetsData> entry = known->second;
    // From 2 to 1 just the number changes. One return too many gives -1, is logged and set back to
    // 0, so the next load counts from 1 again.
    if (--entry->refCount < 0) {
        Logger::Error("资源引用计数错误：(" + std::to_string(entry->refCount) + ") " + entry->assetPath);
        entry->refCount = 0;
    }
    if (entry->refCount == 0) AssetsUnloadHandler::DiscardAssets(entry);
    // Done even while the entry is still in use, since each load of the path counted these too.
    EachDependency(path, loader->GetAllDependenciesName(path),
                   [this](const std::string& dependency) { DestoryAssetsCounter(dependency); });
}

void AssetsLoadController::Release(const std::string& path) {
    auto known = assetsCaches.find(path);
    if (known == assetsCaches.end() || known->second->refCount > 0) return;
    UnloadAssets(*known->second, true);
    assetsCaches.erase(known);
    Logger::Warning("彻底释放" + path);
}

void AssetsLoadController::ReleaseAll(bool isForceAB) {
    for (const auto& [path, entry] : assetsCaches)
        UnloadAssets(*entry, isForceAB);
    assetsCaches.clear();
}

// Without force the data keeps its objects and gives up just the bundle. With force its list is
// emptied too, which others who hold the same data will see.
void AssetsLoadController::UnloadAssets(AssetsData& assets, bool isForceAB) {
    if (!useCache) return;
    if (isForceAB) {
        for (const Ptr<Asset>& asset : assets.GetAssets()) {
            Logger::Warning("释放资源" + asset->GetName());
            UnloadObject(asset);
        }
        assets.SetAssets({});
    }
    if (assets.GetAssetBundle()) {
        assets.GetAssetBundle()->Close(isForceAB);
        assets.SetAssetBundle(nullptr);
    }
}

// An asset goes when its last user lets go of it, so there is nothing to take away from anybody here.
void AssetsLoadController::UnloadObject(const Ptr<Asset>& asset) {
    // The list holds a shader for as long as the controller lives, so it outlasts its cache entry.
    if (CastPtr<Shader>(asset)) shaders.push_back(asset);
}
