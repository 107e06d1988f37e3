#pragma once

#include <optional>
#include <string>

#include "base/Delegate.h"
#include "engine/assets/Asset.h"
#include "framework/resources/AssetsLoadController.h"
#include "framework/resources/AssetsLoadType.h"

// Loads everything the game shows and plays by its logical name, in any letter case, from the built-in folder
// or from bundles. A load is counted; whoever gives back what he no longer needs lets the cache drop it when
// memory runs short. What is still in use somewhere stays alive in any case.
//
//     Ptr<Sprite> icon = ResourceManager::Load<Sprite>("Relic_Crown");
//     ...
//     ResourceManager::DestoryAssetsCounter("Relic_Crown", 1);
//
// An unknown name throws Error; who may ask for one asks GetResourceIsExist first.
class ResourceManager {
public:
    // Drops everything that was loaded before. Bundles are always cached.
    static void Initialize() { Initialize(AssetsLoadType::Resources, false); }
    static void Initialize(AssetsLoadType loadType, bool useCache);

    static AssetsLoadType GetLoadType() { return loadType; }
    static bool GetUseCache() { return useCache; }
    static void SetUseCache(bool use) { useCache = use; }
    // None until Initialize has run.
    static const Ptr<AssetsLoadController>& GetLoadAssetsController() { return loadAssetsController; }

    // The first object of that name, or null.
    static Ptr<Asset> Load(const std::string& name);
    // The first one of exactly that class: Template, Sprite, Texture, AudioClip, Material... Null, with a
    // logged error, when there is none.
    template <class T>
    static Ptr<T> Load(const std::string& name) {
        return CastPtr<T>(Load(name, ClassOf<T>()));
    }
    static Ptr<Asset> Load(const std::string& name, const ClassInfo& type);
    static std::optional<std::string> LoadText(const std::string& name);

    // The callback comes on a later frame, and not at all when nothing could be loaded.
    static void LoadAsync(const std::string& name, const CallBack<const Ptr<Asset>&>& callBack);
    static void LoadAsync(const std::string& name, const ClassInfo& resType,
                          const CallBack<const Ptr<Asset>&>& callBack);

    // Gives back that many loads, at least one. An unknown name is fine.
    static void DestoryAssetsCounter(const std::string& name, int times = 1);
    static void DestoryAssetsCounter(const Ptr<Asset>& asset, int times = 1);

    // Drop what nobody has a load of; ReleaseAll drops everything. With isForceAB the cache also lets go of
    // the objects, else only of the bundle files.
    static void Release(const std::string& name);
    static void ReleaseByPath(const std::string& path);
    static void ReleaseAll(bool isForceAB);

    static bool GetResourceIsExist(const std::string& name);

private:
    static AssetsLoadType loadType;
    static bool useCache;
    // Outlives the end of the process: assets can't go after the scene and the graphics card have.
    static Ptr<AssetsLoadController>& loadAssetsController;
};
