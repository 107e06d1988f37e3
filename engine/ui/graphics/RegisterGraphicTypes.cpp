#include "base/Types.h"
#include "engine/RegisterEngineTypes.h"
#include "engine/ui/graphics/HitArea.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Mask.h"
#include "engine/ui/graphics/RawImage.h"
#include "engine/ui/graphics/RectMask.h"
#include "engine/ui/graphics/Text.h"

void RegisterGraphicTypes() {
    Types::Register<Graphic>();
    Types::Register<Image>();
    Types::Register<RawImage>();
    Types::Register<Text>();
    Types::Register<HitArea>();
    Types::Register<Mask>();
    Types::Register<RectMask>();
}
