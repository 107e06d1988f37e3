#pragma once

#include <string_view>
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
    // Over everything above; empty in lists that were packed without one.
    std::string checksum;

    std::vector<std::string> GetAllBundles() const;
    // Empty for an unknown bundle, as is the hash.
    std::vector<std::string> GetDirectDependencies(const std::string& bundle) const;
    std::string GetHash(const std::string& bundle) const;

    std::string ComputeChecksum() const;
    // The MD5 hash of a file's bytes in the form of the list.
    static std::string HashOf(std::string_view bytes);

private:
    BOOST_DESCRIBE_CLASS(BundleManifest, (Asset), (bundles, checksum), (), ())
};
