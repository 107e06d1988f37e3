#pragma once

#include <map>
#include <string>

#include "tools/packer/art/IconLibrary.h"
#include "tools/packer/art/Palette.h"

// Expands the text of an art style: the source of a vector picture with
// ${expressions}, ${if x} ${else} ${end}, ${for i 0 5} ${end} and ${draw x}.
// An expression is a number, a 'text', a parameter of the recipe, a colour of
// the palette, a sum or product of them, or one of the functions that
// content/README.md lists. Equal inputs always give equal text.
class StyleText {
public:
    using Parameters = std::map<std::string, std::string>;
    using Drawings = std::map<std::string, std::string>;  // what ${draw x} expands, by name

    StyleText(const Palette& palette, const IconLibrary& icons, const Drawings& drawings)
        : palette(palette), icons(icons), drawings(drawings) {}

    std::string Expand(const std::string& text, const Parameters& parameters) const;

private:
    const Palette& palette;
    const IconLibrary& icons;
    const Drawings& drawings;
};
