/*
 * Turns resource names into load paths for the current mode and hands them to the
 * AssetsLoadController, which loads, caches and counts. Initialize has to run before any load,
 * since only the releasing methods check that a controller exists. A load that succeeds is given
 * back by name through DestoryAssetsCounter. Tables, languages and configurations reach the same
 * loads and counts through the source set up in ServeTexts.
 */
#include "framework/resources/ResourceManager.h"

#include <algorithm>

#include "base/Logger.h"
#include "engine/assets/TextAsset.h"
#include "framework/core/GameInfoCollecter.h"
#include "framework/data/config/TextResources.h"
#include "framework/resources/AssetsUnloadHandler.h"
#include "framework/resources/ResourcesConfigManager.h"

AssetsLoadType ResourceManager::loadType = AssetsLoadType::Resources;
bool ResourceManager::useCache = false;
// The pointer lives on the heap and is never deleted, so it stays usable while other static
// objects are destroyed at exit.
Ptr<AssetsLoadController>& ResourceManager::loadAssetsController = *new Ptr<AssetsLoadController>;

// Tables, languages and configurations ask for their texts through this.
static void ServeTexts() {
    TextResources::Source source;
    source.exists = &ResourceManager::GetResourceIsExist;
    source.load = [](const std::string& name) {
        std::optional<std::string> text = ResourceManager::LoadText(name);
        // Readers of texts get an exception for a missing one, where LoadText itself gives an
        // empty optional.
        if (!text) throw Error("Dont Find ->" + name + "<-");
        return *text;
    };
    source.release = [](const std::string& name, int count) {
        ResourceManager::DestoryAssetsCounter(name, count);
    };
    TextResources::SetSource(std::move(source));
}

void ResourceManager::Initialize(AssetsLoadType newType, bool wantsCache) {
    // Has to come first, while loadAssetsController is still the old one that holds the loaded
    // assets.
    ReleaseAll(true);
    // The two modes have different lists of names.
    if (newType != loadType) ResourcesConfigManager::ClearConfig();
    loadType = newType;
    // Bundle mode caches even when wantsCache is false.
    useCache = wantsCache || loadType == AssetsLoadType::AssetBundle;
    GameInfoCollecter::AddAppInfoValue("AssetsLoadType", loadType);
    // Built from the two values set above, so it must follow them.
    loadAssetsController = MakePtr<AssetsLoadController>(loadType, useCache);
    ServeTexts();
}

// Takes the first asset found under the path, whatever its type.
Ptr<Asset> ResourceManager::Load(const std::string& name) {
    Ptr<AssetsData> data =
        loadAssetsController->LoadAssets(ResourcesConfigManager::GetLoadPath(loadType, name));
    return data ? data->GetFirst() : nullptr;
}

Ptr<Asset> ResourceManager::Load(const std::string& name, const ClassInfo& type) {
    const std::string path = ResourcesConfigManager::GetLoadPath(loadType, name);
    Ptr<AssetsData> data = loadAssetsController->LoadAssets(path, type);
    // The path may have loaded and yet hold no asset of this type; then data is set while asset is
    // null, and the count just taken is returned below.
    Ptr<Asset> asset = data ? data->GetAssets(type) : nullptr;
    if (!asset) {
        Logger::Error("Error=> Load Name :" + name + "  Type:" + type.GetName() + "\n Load Object:");
        // Who gets nothing has nothing to give back.
        if (data && useCache) loadAssetsController->DestoryAssetsCounter(path);
    }
    return asset;
}

std::optional<std::string> ResourceManager::LoadText(const std::string& name) {
    // The count of this load stays taken after the text is copied; the caller gives it back by
    // name, as the text source does through its release.
    Ptr<TextAsset> text = Load<TextAsset>(name);
    return text ? std::optional(text->GetText()) : std::nullopt;
}

// The null type means that an asset of any type will do.
void ResourceManager::LoadAsync(const std::string& name, const CallBack<const Ptr<Asset>&>& callBack) {
    loadAssetsController->LoadAsync(ResourcesConfigManager::GetLoadPath(loadType, name), nullptr, callBack);
}
void ResourceManager::LoadAsync(const std::string& name, const ClassInfo& resType,
                                const CallBack<const Ptr<Asset>&>& callBack) {
    loadAssetsController->LoadAsync(ResourcesConfigManager::GetLoadPath(loadType, name), &resType, callBack);
}

void ResourceManager::DestoryAssetsCounter(const std::string& name, int times) {
    // Nothing was loaded yet, so the list of names need not be read either.
    if (!loadAssetsController || !GetResourceIsExist(name)) return;
    const std::string path = ResourcesConfigManager::GetLoadPath(loadType, name);
    // At least one count is given back: times 0 or -2 gives one, times 3 gives three.
    for (int i = 0; i < std::max(times, 1); ++i)
        loadAssetsController->DestoryAssetsCounter(path);
}
void ResourceManager::DestoryAssetsCounter(const Ptr<Asset>& asset, int times) {
    // Works only if the asset's own name is the one it is listed under; an unknown name is
    // ignored.
    DestoryAssetsCounter(asset->GetName(), times);
}

// Acts on the path as a whole, without the counting that DestoryAssetsCounter does.
void ResourceManager::Release(const std::string& name) {
    ReleaseByPath(ResourcesConfigManager::GetLoadPath(loadType, name));
}
void ResourceManager::ReleaseByPath(const std::string& path) {
    if (loadAssetsController) loadAssetsController->Release(path);
}
void ResourceManager::ReleaseAll(bool isForceAB) {
    if (loadAssetsController) loadAssetsController->ReleaseAll(isForceAB);
    AssetsUnloadHandler::Clear();  // else it would keep what the cache has let go
}

bool ResourceManager::GetResourceIsExist(const std::string& name) {
    return ResourcesConfigManager::GetIsExitRes(name);
}
