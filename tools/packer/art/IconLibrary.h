#pragma once

#include <map>
#include <string>

// The outlines of the icon set that the npm package brings: one path a name on
// a 512x512 field. Read once, then only looked up, so any thread may ask.
class IconLibrary {
public:
    explicit IconLibrary(const std::string& jsonFile);

    // Throws with the nearest names when there is no such icon.
    const std::string& GetPath(const std::string& name) const;

private:
    std::map<std::string, std::string> paths;
};
