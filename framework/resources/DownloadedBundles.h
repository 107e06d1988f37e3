#pragma once

#include <string>

// The record of the bundles that were downloaded: those are loaded in place of the packaged ones. It outlives
// the game, so it is checked against the files before it is trusted.
class DownloadedBundles {
public:
    // The record's key of the package's version; no bundle may bear that name.
    static constexpr const char* c_PackageVersionKey = "PackageVersion";

    // Whether an update has been completed, so that the downloaded lists hold.
    static bool IsComplete();
    static void SetComplete();

    // Of the downloaded file; empty when there is none.
    static std::string GetHash(const std::string& bundle);
    static void SetHash(const std::string& bundle, const std::string& hash);

    // The package beside which the downloads were begun.
    static std::string GetPackageVersion();
    static void SetPackageVersion(const std::string& version);

    static std::string GetPath(const std::string& bundle);
    // Back to the packaged content. The files stay.
    static void Forget();
    // Deletes the files that no longer have their hash. It reads them all, so call it once, at launch.
    static void RemoveDamaged();
    // Drops the entries of files that are gone.
    static void ForgetMissing();
};
