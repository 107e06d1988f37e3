#pragma once

#include <map>
#include <string>
#include <vector>

#include "tools/packer/art/IconLibrary.h"
#include "tools/packer/art/Palette.h"

// Reads the palette, the styles and the recipes under content/art and draws
// single pictures from them. A recipe names a style and fills in its
// parameters; a style is the source of a vector picture with gaps.

struct ArtStyle {
    std::string name;
    std::string source;
    std::map<std::string, std::string> parameters;  // the defaults of its gaps
};

struct ArtRecipe {
    std::string name;  // the picture's logical name
    std::string file;  // for error texts
    const ArtStyle* style = nullptr;
    std::map<std::string, std::string> parameters;  // with the style's defaults filled in

    int GetWidth() const;
    int GetHeight() const;
    // A parameter of the form "a b c d" as numbers; missing ones are 0.
    std::vector<double> GetNumbers(const std::string& parameter) const;
};

class ArtRecipes {
public:
    ArtRecipes(const std::string& artFolder, const std::string& iconFile);

    const std::vector<ArtRecipe>& GetAll() const { return recipes; }

    // "#RRGGBB" for a colour of the palette, or the text as it is.
    std::string FindColour(const std::string& name) const;

    // The finished source of the picture: equal sources give equal pictures.
    std::string WriteSource(const ArtRecipe& recipe) const;

private:
    void ReadPalette(const std::string& file);
    void ReadStyle(const std::string& file);
    void ReadRecipes(const std::string& file);

    Palette palette;
    IconLibrary icons;
    std::string shared;  // gradients and filters that every style may use
    std::map<std::string, ArtStyle> styles;
    std::map<std::string, std::string> drawings;
    std::vector<ArtRecipe> recipes;
};
