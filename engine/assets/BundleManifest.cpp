/*
 * Answers questions about the packed list of bundles and computes the hashes in it. Lookups of
 * unknown bundles give empty results instead of errors.
 */
#include "engine/assets/BundleManifest.h"

#include "base/Encoding.h"
#include "base/MD5Utils.h"
#include "base/PlainText.h"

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

// The text that is hashed depends on the order of bundles and dependencies. A bundle "a" with hash
// "h" and dependency "b" adds a, line end, h, line end, b, tab.
std::string BundleManifest::ComputeChecksum() const {
    std::string all;
    for (const auto& [name, entry] : bundles) {
        all += name + '\n' + entry.hash + '\n';
        for (const std::string& dependency : entry.dependencies)
            all += dependency + '\t';
    }
    return HashOf(all);
}

std::string BundleManifest::HashOf(std::string_view bytes) {
    return PlainText::ToLower(Encoding::ToUpperHex(MD5Utils::Digest(bytes)));
}
