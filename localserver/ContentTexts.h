#pragma once

#include <map>
#include <string>

// The text files of the packed content by name, wherever in the folder they lie. A name is the file's without
// its extension, in any letter case.
class ContentTexts {
public:
    explicit ContentTexts(const std::string& folder);

    // Throws for a name that no file has.
    std::string operator()(const std::string& name) const;

private:
    std::string folder;
    std::map<std::string, std::string> paths;
};
