/*
 * Keeps entries under their lower-case names, so lookups ignore letter case while results and
 * messages keep the spelling given to Add. Find checks both the name and the kind before it hands
 * out a reference into the map.
 */
#include "tools/packer/Catalogue.h"

#include "base/Error.h"
#include "base/PlainText.h"
#include "base/WholeFile.h"

std::string ReadSource(const std::string& file) {
    std::optional<std::string> text = ReadWholeFile(file);
    if (!text) throw Error("there is no file " + file);
    return *text;
}

void Catalogue::Add(const std::string& name, const std::vector<std::string>& classNames,
                    const std::string& source) {
    if (name.empty() || name.find_first_of("/\\\t\r\n") != std::string::npos)
        throw Error(source + ": \"" + name + "\" can't be a name");
    Entry entry{name, {classNames.begin(), classNames.end()}, source};
    // emplace leaves an existing entry alone, so on a clash found is the earlier owner that the
    // message names.
    auto [found, isNew] = entries.emplace(PlainText::ToLower(name), entry);
    if (!isNew)
        throw Error(source + ": the name \"" + name + "\" is already taken by " + found->second.source);
}

bool Catalogue::Contains(const std::string& name) const {
    return entries.count(PlainText::ToLower(name)) > 0;
}

const std::string& Catalogue::Find(const std::string& name, const std::string& className) const {
    auto found = entries.find(PlainText::ToLower(name));
    if (found == entries.end()) {
        std::string near;
        // Suggestions share the first half of the name and one letter more: "MapWindow" has 9, so
        // 9 / 2 + 1 = 5 gives "mapwi". The map is sorted, so they follow each other from
        // lower_bound on.
        const std::string start = PlainText::ToLower(name).substr(0, name.size() / 2 + 1);
        for (auto at = entries.lower_bound(start);
             at != entries.end() && at->first.rfind(start, 0) == 0 && near.size() < 120; ++at)
            near += " " + at->second.name;
        throw Error("there is no asset \"" + name + "\"" + (near.empty() ? "" : "; near it:" + near));
    }
    if (!found->second.classNames.count(className))
        throw Error("\"" + name + "\" (" + found->second.source + ") is no " + className);
    return found->second.name;
}
