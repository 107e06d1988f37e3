#pragma once

#include "framework/resources/AssetsData.h"

// How much an asset was used, and since when nobody has a load of it.
class UnloadAssetInfo {
public:
    UnloadAssetInfo(bool isHaveDependencies, const Ptr<AssetsData>& assets);

    std::string assetsName;
    int useTimes = 0;
    double discardTime = 0;  // real time at which the last load was given back
    bool isHaveDependencies;
    Ptr<AssetsData> assets;
    float unloadBundleTime = 0;  // seconds until the bundle's file is closed

    // Seconds without use for each use it had: the larger, the less it is worth keeping.
    float GetFrequency() const;
};
