/*
 * Takes the outlines out of the JSON file of an icon set once and hands them out by name.
 */
#include "tools/packer/art/IconLibrary.h"

#include <fstream>
#include <nlohmann/json.hpp>

#include "base/Error.h"

IconLibrary::IconLibrary(const std::string& jsonFile) {
    std::ifstream file(jsonFile);
    if (!file) throw Error(jsonFile + " is missing: run \"npm install\" in the project's folder");
    nlohmann::json set = nlohmann::json::parse(file);
    for (const auto& [name, icon] : set["icons"].items()) {
        std::string body = icon["body"];
        // The blank keeps id=" from matching. An icon without such a path is left out, and GetPath
        // then reports it as missing.
        size_t start = body.find(" d=\"");
        size_t end = start == std::string::npos ? start : body.find('"', start + 4);
        if (end != std::string::npos) paths[name] = body.substr(start + 4, end - start - 4);
    }
}

const std::string& IconLibrary::GetPath(const std::string& name) const {
    auto found = paths.find(name);
    if (found != paths.end()) return found->second;
    std::string near;
    // "sword-big" is searched as "sword", so its relatives are suggested.
    std::string stem = name.substr(0, name.find('-'));
    for (const auto& [other, path] : paths) {
        if (near.size() < 120 && other.find(stem) != std::string::npos) near += " " + other;
    }
    throw Error("there is no icon \"" + name + "\"" + (near.empty() ? "" : "; near it:" + near));
}
