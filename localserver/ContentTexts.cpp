/*
 * Indexes the .txt and .json files of a folder tree by lower-case name once, then reads the
 * requested file from disk at each call.
 */
#include "localserver/ContentTexts.h"

#include <filesystem>

#include "base/Error.h"
#include "base/PlainText.h"
#include "base/WholeFile.h"

ContentTexts::ContentTexts(const std::string& folder) : folder(folder) {
    if (!std::filesystem::is_directory(folder)) throw Error("there is no content in " + folder);
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        std::string extension = entry.path().extension();
        // The key has neither folder nor extension: Map.txt and sub/map.json would both be "map",
        // so names have to be unique across the tree.
        if (entry.is_regular_file() && (extension == ".txt" || extension == ".json"))
            paths[PlainText::ToLower(entry.path().stem().string())] = entry.path();
    }
}

std::string ContentTexts::operator()(const std::string& name) const {
    auto path = paths.find(PlainText::ToLower(name));
    std::optional<std::string> text = path == paths.end() ? std::nullopt : ReadWholeFile(path->second);
    if (!text) throw Error("the content in " + folder + " has no text " + name);
    return *text;
}
