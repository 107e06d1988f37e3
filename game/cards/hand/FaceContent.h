#pragma once

#include <string>

struct CardDataGenerate;

// What the 3D card and the flat card both work out for their faces.

// The name of the card's sprite, or of a stand-in when the picture is withheld or missing.
std::string GetCardPicture(const CardDataGenerate& row);

// Rule texts come with a no-break space after every coloured word and number. This drops the ones that
// stand before a space or a punctuation mark, so that a card does not read "Gain 6 armor ."
std::string TidyRuleText(std::string text);
