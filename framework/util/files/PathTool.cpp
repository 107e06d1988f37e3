#include "framework/util/files/PathTool.h"

#include "base/Folders.h"
#include "base/Logger.h"
#include "base/PlainText.h"
#include "framework/util/files/PathUtils.h"

namespace {

// On a phone the packaged files are read out of the installed package itself.
std::string PackagedFiles() {
#ifdef __ANDROID__
    return Folders::GetDataPath() + "!assets/";
#else
    return Folders::GetStreamingAssetsPath() + "/";
#endif
}

}  // namespace

std::string PathTool::GetPath(ResLoadLocation loadType) {
    switch (loadType) {
        case ResLoadLocation::Resource:
        case ResLoadLocation::Streaming:
            return PackagedFiles();
        case ResLoadLocation::Persistent:
            return Folders::GetPersistentDataPath() + "/";
        case ResLoadLocation::Catch:
            return Folders::GetTemporaryCachePath() + "/";
    }
    Logger::Error("Type Error !" + EnumName(loadType));
    return "";
}

std::string PathTool::GetAbsolutePath(ResLoadLocation loadType, const std::string& relativelyPath) {
    return GetPath(loadType) + relativelyPath;
}

std::string PathTool::GetRelativelyPath(const std::string& path, const std::string& fileName,
                                        const std::string& expandName) {
    return path + "/" + fileName + "." + expandName;
}

std::string PathTool::GetAssetsBundlePersistentPath() {
    return Folders::GetPersistentDataPath() + "/Resources/";
}

std::string PathTool::GetDirectoryRelativePath(const std::string& DirectoryPath,
                                               const std::string& FullPath) {
    return PlainText::Replace(PathUtils::ToSlashes(FullPath), PathUtils::ToSlashes(DirectoryPath), "");
}
