#include "base/Types.h"
#include "engine/RegisterEngineTypes.h"
#include "engine/assets/AnimationClip.h"
#include "engine/assets/AudioClip.h"
#include "engine/assets/BundleManifest.h"
#include "engine/assets/Font.h"
#include "engine/assets/Material.h"
#include "engine/assets/SkeletonData.h"
#include "engine/assets/Template.h"
#include "engine/assets/TextAsset.h"
#include "engine/render/RenderTexture.h"

void RegisterAssetTypes() {
    Types::Register<Asset>("Asset");
    Types::Register<PackedAsset>("PackedAsset");
    Types::Register<TextAsset>("TextAsset");
    Types::Register<Font>("Font");
    Types::Register<AudioClip>("AudioClip");
    Types::Register<Texture>("Texture");
    Types::Register<RenderTexture>("RenderTexture");
    Types::Register<Sprite>("Sprite");
    Types::Register<Material>("Material");
    Types::Register<Shader>("Shader");
    Types::Register<AnimationClip>("AnimationClip");
    Types::Register<SkeletonData>("SkeletonData");
    Types::Register<BundleManifest>("BundleManifest");
    Types::Register<Template>("Template");
}
