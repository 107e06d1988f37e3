#pragma once

#include "engine/assets/Sprite.h"

// Where the sprite's part of its texture lies on the texture pages.
TextureArea AreaOf(const Sprite& sprite);
