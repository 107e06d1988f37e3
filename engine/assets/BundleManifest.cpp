#include "engine/assets/BundleManifest.h"

std::vector<std::string> BundleManifest::GetAllBundles() const {
    std::vector<std::string> names;
    for (const auto& [name, entry] : bundles)
        names.push_back(name);
    return names;
}

std::vector<std::string> BundleManifest::GetDirectDependencies(const std::string& bundle) const {
    const BundleEntry* entry = bundles.Find(bundle);
    return entry ? entry->dependencies : std::vector<std::string>();
}

std::string BundleManifest::GetHash(const std::string& bundle) const {
    const BundleEntry* entry = bundles.Find(bundle);
    return entry ? entry->hash : "";
}
