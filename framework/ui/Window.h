#pragma once

// Everything that the source of a window or an item usually needs.
#include "engine/render/TextMesh.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/ScrollRect.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/RawImage.h"
#include "engine/ui/graphics/Text.h"
#include "framework/data/LanguageManager.h"
#include "framework/ui/AnimSystem.h"
#include "framework/ui/UIManager.h"
