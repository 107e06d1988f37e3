#include "framework/resources/UnloadAssetInfo.h"

#include "base/GameTime.h"

UnloadAssetInfo::UnloadAssetInfo(bool isHaveDependencies, const Ptr<AssetsData>& assets)
    : assetsName(assets->assetName), isHaveDependencies(isHaveDependencies), assets(assets) {}

float UnloadAssetInfo::GetFrequency() const {
    return float((GameTime::GetRealTime() - discardTime) / useTimes);
}
