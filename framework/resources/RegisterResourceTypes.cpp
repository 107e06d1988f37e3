/*
 * Makes the listed types known to Types by one call. PreloadManager and ResourceIOTool are not
 * among them; their own code creates them through AddComponent.
 */
#include "framework/resources/RegisterResourceTypes.h"

#include "framework/resources/HotUpdatePathData.h"
#include "framework/resources/ImageLoadComponent.h"
#include "framework/resources/ParticleLODService.h"
#include "framework/resources/PreloadResourcesDataGenerate.h"

void RegisterResourceTypes() {
    Types::Register<PoolObject>();
    Types::Register<ParticleLODService>();
    Types::Register<ImageLoadComponent>();
    Types::Register<HotUpdatePathData>();
    Types::RegisterEnum<ReloadResType>();
    Types::Register<PreloadResourcesDataGenerate>();
}
