/*
 * Enters the asset classes into the registry of Types, which FieldReader searches by name for the
 * classes of packed records.
 */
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

// Asset and PackedAsset stand before classes derived from them, such as Font and AudioClip. A new
// asset class gets its line here, below its base.
void RegisterAssetTypes() {
    Types::Register<Asset>();
    Types::Register<PackedAsset>();
    Types::Register<TextAsset>();
    Types::Register<Font>();
    Types::Register<AudioClip>();
    Types::Register<Texture>();
    Types::Register<RenderTexture>();
    Types::Register<Sprite>();
    Types::Register<Material>();
    Types::Register<Shader>();
    Types::Register<AnimationClip>();
    Types::Register<SkeletonData>();
    Types::Register<BundleManifest>();
    Types::Register<Template>();
}
