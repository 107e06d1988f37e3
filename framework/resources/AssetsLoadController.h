#pragma once

#include <map>

#include "framework/resources/AssetsLoadType.h"
#include "framework/resources/LoaderBase.h"

// The cache behind the resource manager: what was loaded, by load path, with a count of the loads that have
// not been given back. What a bundle depends on is loaded and counted before it. A count of 0 unloads
// nothing; the AssetsUnloadHandler decides when memory is needed.
class AssetsLoadController : public Referable {
public:
    AssetsLoadController(AssetsLoadType loadType, bool useCache);

    const std::map<std::string, Ptr<AssetsData>>& GetLoadAssets() const { return assetsCaches; }

    // None, with a logged error, when nothing could be loaded.
    Ptr<AssetsData> LoadAssets(const std::string& path);
    // The same, but what is cached only counts when it has an object of exactly that class.
    Ptr<AssetsData> LoadAssets(const std::string& path, const ClassInfo& type);
    template <class T>
    Ptr<AssetsData> LoadAssets(const std::string& path) {
        return LoadAssets(path, ClassOf<T>());
    }
    void LoadAssetsDependencie(const std::string& path);

    // The callback gets the first object of the type, or of any if that is null. It doesn't come when there
    // is none.
    using AssetCallBack = CallBack<const Ptr<Asset>&>;
    void LoadAsync(const std::string& path, const ClassInfo* assetType, const AssetCallBack& callBack);
    // `loading` are the bundles that wait for this one.
    Routine LoadAssetsIEnumerator(std::string path, const ClassInfo* assetType, AssetCallBack callBack,
                                  std::vector<std::string> loading = {});
    Routine LoadAssetsIDependencieEnumerator(std::string path, std::vector<std::string> loading = {});

    // Gives back one load of the path and of what it depends on.
    void DestoryAssetsCounter(const std::string& path);
    // Drops the entry if nobody has a load of it.
    void Release(const std::string& path);
    // Drops all entries, whatever their counts.
    void ReleaseAll(bool isForceAB);

private:
    // Any class when type is null.
    Ptr<AssetsData> LoadAssetsLogic(const std::string& path, const ClassInfo* type);
    Ptr<AssetsData> FindCached(const std::string& path, const ClassInfo* type) const;
    // Returns the path's entry, which may be an older one that takes the new objects.
    Ptr<AssetsData> Store(const std::string& path, const Ptr<AssetsData>& loaded);
    void AddNewObjects(AssetsData& entry, const AssetsData& loaded);
    void CountUse(const Ptr<AssetsData>& entry, const std::string& path);
    void UnloadAssets(AssetsData& assets, bool isForceAB);
    void UnloadObject(const Ptr<Asset>& asset);

    std::map<std::string, Ptr<AssetsData>> assetsCaches;
    AssetsLoadType loadType;
    bool useCache;
    Ptr<LoaderBase> loader;
    std::vector<Ptr<Asset>> shaders;  // never unloaded
};
