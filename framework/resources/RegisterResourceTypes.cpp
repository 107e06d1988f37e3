#include "framework/resources/RegisterResourceTypes.h"

#include "framework/resources/HotUpdatePathData.h"
#include "framework/resources/ImageLoadComponent.h"
#include "framework/resources/ParticleLODService.h"

void RegisterResourceTypes() {
    Types::Register<PoolObject>("PoolObject");
    Types::Register<ParticleLODService>("ParticleLODService");
    Types::Register<ImageLoadComponent>("ImageLoadComponent");
    Types::Register<HotUpdatePathData>("HotUpdatePathData");
}
