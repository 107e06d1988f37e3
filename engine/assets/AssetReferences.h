#pragma once

#include <functional>
#include <string>

#include "base/Types.h"
#include "engine/assets/Asset.h"

class AssetBundle;

// How an asset that names another one gets hold of it: the one that somebody already uses, else from an open
// bundle, else from the built-in resources. Main thread only.
class AssetReferences {
public:
    // Both arguments tell the same asset: a path in the built-in folder ends with the asset's logical name.
    // None, with a logged error, when it can't be had.
    static Ptr<Asset> Find(const std::string& path, const ClassInfo& info, const std::string& wantedBy);

    // Each loaded object is known as long as it lives.
    static void Remember(const Ptr<Asset>& asset);
    static Ptr<Asset> FindLiving(const std::string& name, const ClassInfo& info);

    static void AddBundle(AssetBundle* bundle);
    static void RemoveBundle(AssetBundle* bundle);

    // For tools that check templates without their pictures: what Find does instead.
    static std::function<Ptr<Asset>(const std::string& path, const ClassInfo& info)> substitute;
};
