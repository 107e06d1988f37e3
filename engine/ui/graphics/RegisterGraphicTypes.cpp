#include "base/Types.h"
#include "engine/RegisterEngineTypes.h"
#include "engine/ui/graphics/HitArea.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Mask.h"
#include "engine/ui/graphics/RawImage.h"
#include "engine/ui/graphics/RectMask.h"
#include "engine/ui/graphics/Text.h"

void RegisterGraphicTypes() {
    Types::Register<Graphic>("Graphic");
    Types::Register<Image>("Image");
    Types::Register<RawImage>("RawImage");
    Types::Register<Text>("Text");
    Types::Register<HitArea>("HitArea");
    Types::Register<Mask>("Mask");
    Types::Register<RectMask>("RectMask");
}
