#pragma once

#include <vector>

#include "base/OrderedMap.h"
#include "engine/assets/Asset.h"

// What the packer says about a set of bundles: their names, what each needs to be loaded before it, and the
// MD5 hash of each file's bytes, by which a download is checked.

struct BundleEntry {
    std::string hash;  // 32 lower-case hexadecimal digits
    std::vector<std::string> dependencies;
};
BOOST_DESCRIBE_STRUCT(BundleEntry, (), (hash, dependencies))

class BundleManifest : public Asset {
public:
    OrderedMap<std::string, BundleEntry> bundles;

    std::vector<std::string> GetAllBundles() const;
    // Empty for an unknown bundle, as is the hash.
    std::vector<std::string> GetDirectDependencies(const std::string& bundle) const;
    std::string GetHash(const std::string& bundle) const;

private:
    BOOST_DESCRIBE_CLASS(BundleManifest, (Asset), (bundles), (), ())
};
