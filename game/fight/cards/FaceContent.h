#pragma once

#include <string>

// Rule texts come with a no-break space after every coloured word and number. This drops the ones that
// stand before a space or a punctuation mark, so that a card does not read "Gain 6 armor ."
std::string TidyRuleText(std::string text);
