/*
 * Loads all that pictures are made from and puts together the SVG text of one picture at a time.
 * The constructor reads the files once; ReadRecipes lays the words of each recipe over the
 * defaults of its style, so the styles must be there first. WriteSource then adds the size and a
 * seed, and StyleText expands the shared part and the style with them. Recipes point into styles,
 * so they are good only while their ArtRecipes lives.
 */
#include "tools/packer/art/ArtRecipes.h"

#include <yaml-cpp/yaml.h>

#include <algorithm>
#include <filesystem>
#include <sstream>

#include "base/Error.h"
#include "tools/packer/Catalogue.h"
#include "tools/packer/art/StyleText.h"

namespace {

std::vector<std::string> ListFiles(const std::string& folder, const std::string& extension) {
    std::vector<std::string> files;
    if (!std::filesystem::exists(folder)) return files;
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
        if (entry.path().extension() == extension) files.push_back(entry.path().string());
    }
    // A directory is listed in no fixed order; sorting gives the recipes the same order on every
    // run.
    std::sort(files.begin(), files.end());
    return files;
}

int HashName(const std::string& name) {
    // FNV-1a over the bytes, cut to 0 to 99999. It depends on the name alone, so a picture keeps
    // its seed from run to run, which std::hash does not promise.
    unsigned hash = 2166136261u;
    for (unsigned char c : name)
        hash = (hash ^ c) * 16777619u;
    return int(hash % 100000);
}

std::string Stem(const std::string& file) {
    return std::filesystem::path(file).stem().string();
}

// A list is written with blanks between its parts, as styles expect it.
std::string ToText(const YAML::Node& node) {
    if (!node.IsSequence()) return node.as<std::string>();
    std::string text;
    for (const YAML::Node& part : node)
        text += (text.empty() ? "" : " ") + part.as<std::string>();
    return text;
}

}  // namespace

int ArtRecipe::GetWidth() const {
    // at cannot fail, as GetNumbers gives at least four numbers; without a size the width is 0.
    return int(GetNumbers("size").at(0));
}
int ArtRecipe::GetHeight() const {
    return int(GetNumbers("size").at(1));
}

std::vector<double> ArtRecipe::GetNumbers(const std::string& parameter) const {
    std::vector<double> numbers;
    auto found = parameters.find(parameter);
    if (found != parameters.end()) {
        std::istringstream text(found->second);
        // Stops at the first part that is no number: "12 auto 5" ends as 12, 0, 0, 0.
        for (double value = 0; text >> value;)
            numbers.push_back(value);
    }
    // One number means a square: "64" is 64 by 64. This must come before the zeros are added,
    // which hide how many numbers were written.
    if (parameter == "size" && numbers.size() == 1) numbers.push_back(numbers[0]);
    numbers.resize(std::max<size_t>(numbers.size(), 4));
    return numbers;
}

ArtRecipes::ArtRecipes(const std::string& artFolder, const std::string& iconFile) : icons(iconFile) {
    ReadPalette(artFolder + "/styles/palette.yaml");
    shared = ReadSource(artFolder + "/styles/shared.svg");
    for (const std::string& file : ListFiles(artFolder + "/styles", ".yaml")) {
        // The palette lies in the same folder but is no style; ReadPalette has read it.
        if (Stem(file) != "palette") ReadStyle(file);
    }
    for (const std::string& file : ListFiles(artFolder + "/drawings", ".svg"))
        drawings[Stem(file)] = ReadSource(file);
    for (const std::string& file : ListFiles(artFolder, ".yaml"))
        ReadRecipes(file);
}

void ArtRecipes::ReadPalette(const std::string& file) {
    for (const auto& entry : YAML::LoadFile(file))
        palette[entry.first.as<std::string>()] = ParseColour(entry.second.as<std::string>());
}

void ArtRecipes::ReadStyle(const std::string& file) {
    YAML::Node source = YAML::LoadFile(file);
    ArtStyle& style = styles[Stem(file)];
    style.name = Stem(file);
    style.source = source["svg"].as<std::string>();
    // These are also the words that the map of a recipe may set: ReadRecipes refuses others, so
    // even a gap that each recipe fills needs an entry here.
    for (const auto& entry : source["parameters"])
        style.parameters[entry.first.as<std::string>()] = ToText(entry.second);
}

void ArtRecipes::ReadRecipes(const std::string& file) {
    for (const auto& group : YAML::LoadFile(file)) {
        auto style = styles.find(group.first.as<std::string>());
        if (style == styles.end())
            throw Error(file + ": there is no art style \"" + group.first.as<std::string>() + "\"");
        for (const auto& entry : group.second) {
            ArtRecipe recipe;
            recipe.name = entry.first.as<std::string>();
            recipe.file = file;
            recipe.style = &style->second;
            // Defaults first, then the recipe's own words over them. An entry with nothing after
            // its name is drawn from the defaults alone.
            recipe.parameters = style->second.parameters;
            recipe.parameters["name"] = recipe.name;
            // The short form: a single word after the name is the icon.
            if (entry.second.IsScalar()) recipe.parameters["icon"] = entry.second.as<std::string>();
            if (entry.second.IsMap()) {
                for (const auto& value : entry.second) {
                    std::string key = value.first.as<std::string>();
                    if (!style->second.parameters.count(key))
                        throw Error(file + ": " + recipe.name + ": style " + style->first + " knows no \"" +
                                    key + "\"");
                    recipe.parameters[key] = ToText(value.second);
                }
            }
            recipes.push_back(std::move(recipe));
        }
    }
}

std::string ArtRecipes::FindColour(const std::string& name) const {
    auto found = palette.find(name);
    // A palette colour that is not opaque comes out as rgba(...) instead.
    return found == palette.end() ? name : WriteColour(found->second);
}

std::string ArtRecipes::WriteSource(const ArtRecipe& recipe) const {
    // A copy, so that size and seed do not end up in the recipe itself.
    auto parameters = recipe.parameters;
    std::string w = std::to_string(recipe.GetWidth()), h = std::to_string(recipe.GetHeight());
    parameters["w"] = w;
    parameters["h"] = h;
    // A seed of its own unless the recipe shares one.
    if (!parameters.count("seed")) parameters["seed"] = std::to_string(HashName(recipe.name));
    try {
        StyleText style(palette, icons, drawings);
        return "<svg xmlns=\"http://www.w3.org/2000/svg\" xmlns:xlink=\"http://www.w3.org/1999/xlink\" "
               "width=\"" +
               w + "\" height=\"" + h + "\" viewBox=\"0 0 " + w + " " + h + "\">" +
               style.Expand(shared, parameters) + style.Expand(recipe.style->source, parameters) + "</svg>";
    } catch (const std::exception& problem) {
        throw Error(recipe.file + ": " + recipe.name + " (style " + recipe.style->name +
                    "): " + problem.what());
    }
}
