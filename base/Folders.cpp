/*
 * Works out where the program reads and writes. A getter with a setter returns the folder that was
 * set or, while none is, a default worked out anew on each call from the environment or the place
 * of the executable. Nothing here creates a folder, and the shared strings have no lock, so they
 * must be set before other threads read them.
 */
#include "base/Folders.h"

#include <cstdlib>
#include <filesystem>

namespace {

std::string s_persistent;
std::string s_temporary;
std::string s_data;
const std::string c_product = "card-roguelike";

std::string Absolute(const std::string& path) {
    std::string text = std::filesystem::absolute(path).lexically_normal().generic_string();
    // Normalising keeps a trailing slash, so "/a/b/" is cut to "/a/b" here, while the root "/"
    // stays.
    while (text.size() > 1 && text.back() == '/')
        text.pop_back();
    return text;
}

// The user's folder of one kind: the one the desktop names, else the usual one below the home folder.
std::string UserFolder(const char* variable, const char* belowHome) {
    const char* named = std::getenv(variable);
    // A relative or empty value is passed over. XDG_DATA_HOME=/d gives /d/card-roguelike; without
    // it, HOME=/home/p gives /home/p/.local/share/card-roguelike.
    if (named != nullptr && named[0] == '/') return Absolute(std::string(named) + "/" + c_product);
    const char* home = std::getenv("HOME");
    const std::string base = home != nullptr && home[0] == '/' ? home : "/tmp";
    return Absolute(base + "/" + belowHome + "/" + c_product);
}

std::string ProgramFolder() {
    std::error_code error;
    const auto program = std::filesystem::read_symlink("/proc/self/exe", error);
    // If the link can't be read, the working directory stands in.
    return error ? std::filesystem::current_path().generic_string() : program.parent_path().generic_string();
}

}  // namespace

std::string Folders::GetPersistentDataPath() {
    return s_persistent.empty() ? UserFolder("XDG_DATA_HOME", ".local/share") : s_persistent;
}
void Folders::SetPersistentDataPath(const std::string& path) {
    s_persistent = Absolute(path);
}

std::string Folders::GetTemporaryCachePath() {
    return s_temporary.empty() ? UserFolder("XDG_CACHE_HOME", ".cache") : s_temporary;
}
void Folders::SetTemporaryCachePath(const std::string& path) {
    s_temporary = Absolute(path);
}

std::string Folders::GetDataPath() {
    return s_data.empty() ? Absolute(ProgramFolder() + "/content") : s_data;
}
void Folders::SetDataPath(const std::string& path) {
    s_data = Absolute(path);
}

std::string Folders::GetStreamingAssetsPath() {
    return GetDataPath() + "/StreamingAssets";
}

std::string Folders::GetProductName() {
    return c_product;
}
