#pragma once

#include <string>

struct CardDataGenerate;

// What the 3D card and the flat card both work out for their faces.

// The name of the card's sprite, or of a stand-in when the picture is withheld or missing.
std::string GetCardPicture(const CardDataGenerate& row);

// Rule texts come with a no-break space after every coloured word and number. Chinese has no spaces, and an
// English text brings its own, so the cards go without these.
std::string TidyRuleText(const std::string& text);
