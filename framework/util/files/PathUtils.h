#pragma once

#include <string>
#include <vector>

#include "base/Types.h"

enum class SpecialPathType { Resources = 0, Persistent = 1, StreamingAssets = 2 };
BOOST_DESCRIBE_ENUM(SpecialPathType, Resources, Persistent, StreamingAssets)

// Cuts, rebuilds and lists paths. Extensions are given and compared with their dot (".txt") and exactly.
class PathUtils {
public:
    // Empty pieces, from doubled or trailing '/', are dropped.
    static std::string CreatePlatformPath(const std::string& path);

    // The part of the path before or after the folder, with or without it. The latter part ends where the
    // folder's name occurs again. A path without the folder comes back whole.
    static std::string CutPath(const std::string& fullPath, const std::string& cutFolderName,
                               bool returnLatterPart, bool includeCutFolderName);
    static std::string GetSpecialPath(const std::string& assetPath, SpecialPathType type);

    static std::string RemoveExtension(const std::string& path);
    static std::string GetExtension(const std::string& path);
    static std::string GetFileName(const std::string& path);

    // The paths with none of these extensions.
    static std::vector<std::string> RemovePathWithEnds(const std::vector<std::string>& paths,
                                                       const std::vector<std::string>& endsWith);

    // The files with one of these extensions, or all; those of subfolders stand first. A missing folder is
    // logged and gives an empty list.
    static std::vector<std::string> GetDirectoryFilePath(const std::string& path,
                                                         const std::vector<std::string>& endsWith = {},
                                                         bool isIncludeChildFolder = true);
    static std::vector<std::string> GetDirectoryFileNames(const std::string& path,
                                                          const std::vector<std::string>& endsWith = {},
                                                          bool isNeedExtension = false,
                                                          bool isIncludeChildFolder = true);
    static std::vector<std::string> GetDirectorys(const std::string& path, bool isIncludeChildFolder = true);

    // Turns every '\' into '/'.
    static std::string ToSlashes(std::string path);

    // What stands directly in a folder, sorted by name, so that the same files give the same order anywhere.
    static std::vector<std::string> ListFiles(const std::string& folder);
    static std::vector<std::string> ListFolders(const std::string& folder);
};
