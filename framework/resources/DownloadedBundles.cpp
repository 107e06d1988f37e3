/*
 * Keeps a saved record with the hash of each downloaded bundle, the version of the package and a
 * mark that the update is complete. The last two share the table with the bundles, so the walks
 * over it must pass over their keys. RemoveDamaged deletes files but leaves the record as it is;
 * ForgetMissing then drops the entries whose files are gone, so it has to run second.
 */
#include "framework/resources/DownloadedBundles.h"

#include <unistd.h>

#include "base/Logger.h"
#include "base/WholeFile.h"
#include "engine/assets/BundleManifest.h"
#include "framework/data/records/RecordManager.h"
#include "framework/resources/HotUpdateManager.h"
#include "framework/resources/ResourcesConfigManager.h"
#include "framework/util/files/PathTool.h"

static const std::string c_record = HotUpdateManager::c_HotUpdateRecordName;
static const std::string c_completeKey = HotUpdateManager::c_useHotUpdateRecordKey;

bool DownloadedBundles::IsComplete() {
    return RecordManager::GetBoolRecord(c_record, c_completeKey, false);
}
void DownloadedBundles::SetComplete() {
    RecordManager::SaveRecord(c_record, c_completeKey, true);
}

std::string DownloadedBundles::GetHash(const std::string& bundle) {
    // "null" stands for no entry, so callers get an empty string and needn't know the marker.
    std::string hash = RecordManager::GetStringRecord(c_record, bundle, "null");
    return hash == "null" ? "" : hash;
}
void DownloadedBundles::SetHash(const std::string& bundle, const std::string& hash) {
    RecordManager::SaveRecord(c_record, bundle, hash);
}

std::string DownloadedBundles::GetPackageVersion() {
    return RecordManager::GetStringRecord(c_record, c_PackageVersionKey, "");
}
void DownloadedBundles::SetPackageVersion(const std::string& version) {
    RecordManager::SaveRecord(c_record, c_PackageVersionKey, version);
}

std::string DownloadedBundles::GetPath(const std::string& bundle) {
    return PathTool::GetAssetsBundlePersistentPath() + bundle;
}

void DownloadedBundles::Forget() {
    // This takes the completion mark along with the hashes, so IsComplete turns false and GetHash
    // gives an empty string for every bundle.
    RecordManager::CleanRecord(c_record);
    ResourcesConfigManager::ClearConfig();
}

void DownloadedBundles::RemoveDamaged() {
    for (const auto& [name, hash] : *RecordManager::GetData(c_record)) {
        if (name == c_completeKey || name == c_PackageVersionKey) continue;
        const std::optional<std::string> bytes = ReadWholeFile(GetPath(name));
        // A file that can't be read is left to ForgetMissing. Deleting just the file also leaves
        // the table unchanged while the loop runs over it.
        if (bytes && BundleManifest::HashOf(*bytes) != GetHash(name)) unlink(GetPath(name).c_str());
    }
}

void DownloadedBundles::ForgetMissing() {
    Ptr<RecordTable> table = RecordManager::GetData(c_record);
    // Names are collected first, because removing entries inside the loop would disturb the walk
    // over the table.
    std::vector<std::string> missing;
    for (const auto& [name, hash] : *table)
        if (name != c_completeKey && name != c_PackageVersionKey && access(GetPath(name).c_str(), R_OK) != 0)
            missing.push_back(name);
    if (missing.empty()) return;

    for (const std::string& name : missing) {
        Logger::Warning("The downloaded bundle " + name + " is gone; the packaged one takes its place");
        table->Remove(name);
    }
    // Saved once, after all removals. If an ordinary bundle is gone, the completion mark and the
    // other entries stay.
    RecordManager::SaveData(c_record, *table);
    // Without the list of names nobody knows what the other downloads are.
    for (const std::string& name : missing)
        if (name == ResourcesConfigManager::c_ManifestBundle) return Forget();
}
