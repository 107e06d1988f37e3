#pragma once

#include <string>

// The folders the game reads from and writes to. They have sound defaults on a desktop; the application and
// the tests may set others before anything is read. Paths are absolute, without a trailing '/'.
class Folders {
public:
    // The player's own data: records, saves, logs, downloads. It outlives updates of the game.
    static std::string GetPersistentDataPath();
    static void SetPersistentDataPath(const std::string& path);

    // What may be lost at any time.
    static std::string GetTemporaryCachePath();
    static void SetTemporaryCachePath(const std::string& path);

    // What came with the game: the built-in resources and, below "StreamingAssets", the packaged bundles.
    static std::string GetDataPath();
    static void SetDataPath(const std::string& path);
    static std::string GetStreamingAssetsPath();

    // Names the player's folders and the log files.
    static std::string GetProductName();
};
