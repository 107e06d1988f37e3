/*
 * Finds the loaded object that a path stands for. Process-wide state holds weak links to living
 * objects and plain pointers to the open bundles, so a bundle has to be removed before it is
 * destroyed. Find asks the living objects, then the bundles, then the built-in resources, and the
 * first hit ends the search. An object has to pass through Remember to be found among the living
 * ones.
 */
#include "engine/assets/AssetReferences.h"

#include <algorithm>
#include <unordered_map>

#include "base/Logger.h"
#include "base/PlainText.h"
#include "engine/assets/AssetBundle.h"
#include "engine/assets/BuiltInResources.h"

std::function<Ptr<Asset>(const std::string&, const ClassInfo&)> AssetReferences::substitute;

namespace {

struct Known {
    std::unordered_map<std::string, std::vector<std::weak_ptr<Asset>>> living;  // by name in lower case
    std::vector<AssetBundle*> bundles;
};

// Never destroyed: bundles and assets may live in other statics.
Known& GetKnown() {
    static auto* known = new Known;
    return *known;
}

// Without a slash rfind gives npos, and npos + 1 is 0, so the whole name stays; "UI/Icons/Coin"
// becomes "coin".
std::string NameKey(const std::string& path) {
    return PlainText::ToLower(path.substr(path.rfind('/') + 1));
}

const std::type_info& TypeOf(const Asset& asset) {
    return typeid(asset);
}

}  // namespace

Ptr<Asset> AssetReferences::FindLiving(const std::string& name, const ClassInfo& info) {
    auto found = GetKnown().living.find(NameKey(name));
    if (found == GetKnown().living.end()) return nullptr;
    for (const std::weak_ptr<Asset>& link : found->second) {
        const Ptr<Asset> asset(link.lock());
        // The class must match exactly; an object of a derived class is passed over.
        if (asset && TypeOf(*asset) == info.GetType()) return asset;
    }
    return nullptr;
}

void AssetReferences::Remember(const Ptr<Asset>& asset) {
    std::vector<std::weak_ptr<Asset>>& same = GetKnown().living[NameKey(asset->GetName())];
    const std::type_info& type = TypeOf(*asset);
    // Dead links go, and so does an older object of the same class: the newest one is found from
    // now on. Objects of other classes keep the shared name.
    std::erase_if(same, [&](const std::weak_ptr<Asset>& link) {
        const std::shared_ptr<Asset> other = link.lock();
        return !other || TypeOf(*other) == type;
    });
    same.push_back(asset);
}

void AssetReferences::AddBundle(AssetBundle* bundle) {
    GetKnown().bundles.push_back(bundle);
}
void AssetReferences::RemoveBundle(AssetBundle* bundle) {
    std::erase(GetKnown().bundles, bundle);
}

Ptr<Asset> AssetReferences::Find(const std::string& path, const ClassInfo& info,
                                 const std::string& wantedBy) {
    if (substitute) return substitute(path, info);
    if (Ptr<Asset> living = FindLiving(path, info)) return living;
    const std::string key = NameKey(path);
    const std::vector<AssetBundle*> bundles = GetKnown().bundles;  // loading may open others
    // The name picks the bundle, the class alone picks the object in it.
    for (AssetBundle* bundle : bundles)
        if (NameKey(bundle->GetName()) == key)
            if (Ptr<Asset> found = bundle->LoadExact("", info)) return found;
    if (Ptr<Asset> builtIn = BuiltInResources::Load(path, info)) return builtIn;
    Logger::Error(wantedBy + " needs the " + info.GetName() + " \"" + path + "\", which can't be loaded");
    return nullptr;
}
