#pragma once

#include <string>

#include "engine/render/Bitmap.h"

// Draws the source text of a vector picture. Any thread may call it.
Bitmap DrawVectorPicture(const std::string& svg, int width, int height);
