#pragma once

#include <string>

#include "tools/packer/art/ArtRecipes.h"

// Draws all pictures whose name fits a pattern side by side into one PNG file, to judge them at a glance.
void DrawContactSheet(const ArtRecipes& art, const std::string& pattern, const std::string& file);
