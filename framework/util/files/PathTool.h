#pragma once

#include <string>

#include "base/Types.h"

// The places a file can be read from: what came with the game, the player's own data, the cache.
enum class ResLoadLocation { Resource = 0, Streaming = 1, Persistent = 2, Catch = 3 };
BOOST_DESCRIBE_ENUM(ResLoadLocation, Resource, Streaming, Persistent, Catch)

// Puts the folder of a location before a relative path. The separator is '/' everywhere.
class PathTool {
public:
    // Ends so that a relative path can follow at once.
    static std::string GetPath(ResLoadLocation loadType);
    static std::string GetAbsolutePath(ResLoadLocation loadType, const std::string& relativelyPath);
    // path/fileName.expandName
    static std::string GetRelativelyPath(const std::string& path, const std::string& fileName,
                                         const std::string& expandName);
    // The folder of downloaded bundles, with a '/' at its end.
    static std::string GetAssetsBundlePersistentPath();
    // The full path with every occurrence of the folder's text taken out.
    static std::string GetDirectoryRelativePath(const std::string& DirectoryPath,
                                                const std::string& FullPath);
};
