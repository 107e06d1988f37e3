#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

// Every logical name of the content with the kinds of assets behind it. It is complete before anything is
// packed, so that a reference to a missing name fails the packer and not the player.
class Catalogue {
public:
    // Throws when another source has taken the name, in any letter case.
    void Add(const std::string& name, const std::vector<std::string>& classNames, const std::string& source);

    // The name as it was written where it was added; throws when it is unknown or of another kind.
    const std::string& Find(const std::string& name, const std::string& className) const;
    bool Contains(const std::string& name) const;

    struct Entry {
        std::string name;
        std::set<std::string> classNames;
        std::string source;
    };
    // By name in lower case.
    const std::map<std::string, Entry>& GetAll() const { return entries; }

private:
    std::map<std::string, Entry> entries;
};

// The whole text of a source; throws when there is no such file.
std::string ReadSource(const std::string& file);
