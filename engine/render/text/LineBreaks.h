#pragma once

#include <vector>

#include "engine/render/text/RichText.h"

// Where a line may end, and where it reads best when it does.

bool IsSpace(char32_t code);
bool CanBreakBetween(char32_t before, char32_t after);

// Moves the breaks of a paragraph, which the first line start and `end` enclose, so that its lines are about
// equally long and end at a comma or full stop where they can, but never within a coloured term. `places` tells
// how far each character begins from the start of the text. Without such breaks the lines stay as they are.
void EvenLines(const std::vector<TextCharacter>& characters, const std::vector<float>& places, int end,
               float width, std::vector<int>& lineStarts);
