#pragma once

#include "engine/render/Bitmap.h"

// In two ways the pixels of a texture differ from those of a Bitmap: their rows begin at the bottom, and
// their colours are multiplied by alpha.
void FlipRows(Bitmap& picture);
void MultiplyByAlpha(Bitmap& picture);

// The next mipmap level.
Bitmap Halved(const Bitmap& picture);
