/*
 * Loads resources from packed files below the data folder, each opened as a bundle just for the
 * call.
 */
#include "engine/assets/BuiltInResources.h"

#include <unistd.h>

#include "base/Folders.h"
#include "base/Logger.h"
#include "engine/assets/AssetBundle.h"
#include "engine/assets/AssetReferences.h"

namespace {

std::string GetFile(const std::string& path) {
    return Folders::GetDataPath() + "/Resources/" + path + ".asset";
}

Ptr<AssetBundle> Open(const std::string& path) {
    Ptr<AssetBundle> file;
    // An error while opening leaves the pointer null, and both Load methods hand that on.
    if (BuiltInResources::Exists(path)) Guard("", [&] { file = AssetBundle::OpenFile(GetFile(path)); });
    return file;
}

}  // namespace

bool BuiltInResources::Exists(const std::string& path) {
    return access(GetFile(path).c_str(), R_OK) == 0;
}

// Without a class there is no search among living objects, so the file is opened at each call.
Ptr<Asset> BuiltInResources::Load(const std::string& path) {
    Ptr<AssetBundle> file = Open(path);
    return file ? file->GetMainObject() : nullptr;
}

Ptr<Asset> BuiltInResources::Load(const std::string& path, const ClassInfo& info) {
    // Sharing a living object comes before any access to the disk.
    if (Ptr<Asset> living = AssetReferences::FindLiving(path, info)) return living;
    Ptr<AssetBundle> file = Open(path);
    return file ? file->LoadExact("", info) : nullptr;
}
