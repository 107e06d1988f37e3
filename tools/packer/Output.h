#pragma once

#include <map>
#include <mutex>
#include <string>
#include <vector>

#include "engine/assets/BundleManifest.h"

// The folder of packed content. Every asset file stands there twice: in "Resources" under its name, and in
// "StreamingAssets" under its name in lower case, as a bundle. What is costly to make (pictures, sounds) is
// also kept in a folder that all worktrees share, by a key of everything it was made from. All of these are
// names of one file, which takes its room on the disk once; so nobody may write into it, only put another in
// its place.
class Output {
public:
    explicit Output(const std::string& folder);

    // Both forms; an unchanged file is left alone. Any thread.
    void Write(const std::string& name, const std::string& bytes, std::vector<std::string> dependencies = {});
    // Only one of the forms.
    void WriteResource(const std::string& name, const std::string& bytes);
    void WriteBundle(const std::string& name, const std::string& bytes,
                     std::vector<std::string> dependencies = {});
    // The list of all bundles, which is no bundle of its own list.
    void WriteManifest(const std::string& bytes) { Put("StreamingAssets/StreamingAssets", bytes); }
    // A file as it is, below the folder.
    void WritePlain(const std::string& path, const std::string& bytes);

    // What was made from the same key before; false when there is nothing.
    bool WriteKept(const std::string& name, const std::string& key);
    // The same as Write, and keeps it under the key.
    void WriteAndKeep(const std::string& name, const std::string& key, const std::string& bytes);

    // Deletes what this run did not write.
    void RemoveOld();

    const std::map<std::string, BundleEntry>& GetBundles() const { return bundles; }
    int GetChangeCount() const { return changes; }

private:
    void Put(const std::string& path, const std::string& bytes);
    void Link(const std::string& path, const std::string& source);
    void AddBundle(const std::string& name, const std::string& hash, std::vector<std::string> dependencies);

    std::string folder, keepFolder;
    std::mutex mutex;
    std::map<std::string, BundleEntry> bundles;
    std::map<std::string, bool> written;
    int changes = 0;
};
