/*
 * Writes packed files, replacing only those whose bytes differ, and counts the changes. Put and
 * Link both record their path in written, and RemoveOld deletes what isn't recorded, so it must
 * come after all writing has ended. The mutex guards written, changes and bundles but isn't held
 * during disk work, so threads can write different names side by side. RemoveOld and the getters
 * don't take it.
 */
#include "tools/packer/Output.h"

#include <unistd.h>

#include <chrono>
#include <filesystem>
#include <fstream>
#include <sstream>

#include "base/Error.h"
#include "base/Folders.h"
#include "base/PlainText.h"

namespace {

namespace fs = std::filesystem;

// Opening at the end makes tellg the size. A missing file and a short read both give false.
bool Read(const std::string& path, std::string& bytes) {
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    if (!file) return false;
    bytes.resize(size_t(file.tellg()));
    file.seekg(0);
    file.read(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    return bool(file);
}

// Whole or not at all, but without waiting for the disk: after a crash the packer simply runs again.
void WriteWhole(const std::string& path, const std::string& bytes) {
    // The process id and the address of the bytes keep writers in other processes or with other
    // bytes off this passing file.
    std::ostringstream name;
    name << path << '.' << getpid() << '.' << &bytes;
    std::ofstream file(name.str(), std::ios::binary);
    file.write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    file.close();
    if (!file) throw Error(path + " can't be written");
    // Renaming swaps the name to a new file, so other hard links of the old one keep their bytes.
    fs::rename(name.str(), path);
}

}  // namespace

Output::Output(const std::string& folder)
    : folder(folder), keepFolder(Folders::GetTemporaryCachePath() + "/packed") {
    fs::create_directories(folder + "/Resources");
    fs::create_directories(folder + "/StreamingAssets");
    fs::create_directories(keepFolder);
}

void Output::Put(const std::string& path, const std::string& bytes) {
    std::string old, full = folder + "/" + path;
    bool isSame = Read(full, old) && old == bytes;
    if (!isSame) WriteWhole(full, bytes);
    std::lock_guard lock(mutex);
    written[path] = true;
    changes += !isSame;
}

// The same file under another name.
void Output::Link(const std::string& path, const std::string& source) {
    const std::string full = folder + "/" + path, passing = full + "." + std::to_string(getpid());
    std::error_code problem;
    // True when both names already are one file; a missing target gives false, not an exception.
    bool isSame = fs::equivalent(full, source, problem);
    if (!isSame) {
        // A leftover with this name from a broken run would make the link fail.
        fs::remove(passing, problem);
        fs::create_hard_link(source, passing, problem);
        if (problem) fs::copy_file(source, passing);  // on another disk
        fs::rename(passing, full);
    }
    std::lock_guard lock(mutex);
    written[path] = true;
    changes += !isSame;
}

void Output::AddBundle(const std::string& name, const std::string& hash,
                       std::vector<std::string> dependencies) {
    std::lock_guard lock(mutex);
    bundles[PlainText::ToLower(name)] = {hash, std::move(dependencies)};
}

void Output::Write(const std::string& name, const std::string& bytes, std::vector<std::string> dependencies) {
    WriteResource(name, bytes);
    // The resource has to be there first, since the link points to it: "MapWindow" gives
    // Resources/MapWindow.asset and StreamingAssets/mapwindow.
    Link("StreamingAssets/" + PlainText::ToLower(name), folder + "/Resources/" + name + ".asset");
    AddBundle(name, BundleManifest::HashOf(bytes), std::move(dependencies));
}

void Output::WriteResource(const std::string& name, const std::string& bytes) {
    Put("Resources/" + name + ".asset", bytes);
}

void Output::WriteBundle(const std::string& name, const std::string& bytes,
                         std::vector<std::string> dependencies) {
    Put("StreamingAssets/" + PlainText::ToLower(name), bytes);
    AddBundle(name, BundleManifest::HashOf(bytes), std::move(dependencies));
}

bool Output::WriteKept(const std::string& name, const std::string& key) {
    const std::string kept = keepFolder + "/" + key;
    std::string hash;
    // The hash is written after the content, so finding it means the content was finished.
    if (!fs::exists(kept) || !Read(kept + ".md5", hash)) return false;
    std::error_code problem;
    // RemoveOld judges age by the hash file's time, so each use has to renew it.
    fs::last_write_time(kept + ".md5", fs::file_time_type::clock::now(), problem);  // still in use
    Link("Resources/" + name + ".asset", kept);
    Link("StreamingAssets/" + PlainText::ToLower(name), kept);
    AddBundle(name, hash, {});
    return true;
}

void Output::WriteAndKeep(const std::string& name, const std::string& key, const std::string& bytes) {
    // Content first, hash second: a run that breaks off between them leaves a key that WriteKept
    // takes as absent.
    WriteWhole(keepFolder + "/" + key, bytes);
    WriteWhole(keepFolder + "/" + key + ".md5", BundleManifest::HashOf(bytes));
    WriteKept(name, key);
}

void Output::WritePlain(const std::string& path, const std::string& bytes) {
    fs::create_directories(fs::path(folder + "/" + path).parent_path());
    Put(path, bytes);
}

void Output::RemoveOld() {
    // What no worktree has used for a month.
    const auto limit = fs::file_time_type::clock::now() - std::chrono::hours(24 * 30);
    // Collected first and deleted later, so the folder doesn't change while it is being walked.
    std::vector<fs::path> unused;
    for (const auto& entry : fs::directory_iterator(keepFolder)) {
        std::error_code problem;
        if (entry.path().extension() == ".md5" && entry.last_write_time(problem) < limit && !problem)
            unused.push_back(entry.path());
    }
    for (fs::path path : unused) {
        std::error_code problem;
        fs::remove(path, problem);
        // Without an argument the extension is dropped, so "k.md5" becomes "k", the content. Its
        // hash goes first, so content alone never counts as kept.
        fs::remove(path.replace_extension(), problem);
    }
    for (const char* part : {"Resources", "StreamingAssets", "Texts"}) {
        if (!fs::exists(folder + "/" + part)) continue;
        std::vector<fs::path> old;
        // Paths are compared relative to the folder, in the form Put and Link recorded, such as
        // "Resources/A.asset". Files outside these three parts stay.
        for (const auto& entry : fs::recursive_directory_iterator(folder + "/" + part))
            if (entry.is_regular_file() && !written.count(fs::relative(entry.path(), folder).string()))
                old.push_back(entry.path());
        for (const fs::path& path : old)
            fs::remove(path);
        // A deleted file counts as a change too.
        changes += int(old.size());
    }
}
