/*
 * Passes each request for a text resource to one replaceable set of functions, shared by the whole
 * program. SetSource() or SetFolder() must come before the first Load() or Release().
 */
#include "framework/data/config/TextResources.h"

#include <filesystem>
#include <map>
#include <utility>

#include "base/Error.h"
#include "base/PlainText.h"
#include "base/WholeFile.h"

namespace {

TextResources::Source s_source;

const TextResources::Source& GetSource() {
    if (!s_source.load) throw Error("No source of text resources has been set");
    return s_source;
}

}  // namespace

void TextResources::SetSource(Source source) {
    s_source = std::move(source);
}

// The folder is scanned once, here: files added later are not found. "UI/Tips.txt" is kept as
// "tips", without its subfolder, so of two files with the same name the one visited last stays.
void TextResources::SetFolder(const std::string& folder) {
    std::map<std::string, std::string> paths;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.is_regular_file())
            paths[PlainText::ToLower(entry.path().stem().string())] = entry.path().string();

    Source source;
    source.exists = [paths](const std::string& name) { return paths.contains(PlainText::ToLower(name)); };
    source.load = [paths](const std::string& name) {
        const auto path = paths.find(PlainText::ToLower(name));
        if (path == paths.end()) throw Error("Dont Find ->" + name + "<-");
        return ReadWholeFile(path->second).value_or("");
    };
    // Files are read afresh on each load, so there is nothing to give back.
    source.release = [](const std::string&, int) {};
    SetSource(std::move(source));
}

bool TextResources::Exists(const std::string& name) {
    // Without a source this answers false, where Load() and Release() throw.
    return s_source.exists && s_source.exists(name);
}
std::string TextResources::Load(const std::string& name) {
    return GetSource().load(name);
}
void TextResources::Release(const std::string& name, int count) {
    GetSource().release(name, count);
}
std::string TextResources::Read(const std::string& name) {
    std::string text = Load(name);
    Release(name);
    return text;
}
