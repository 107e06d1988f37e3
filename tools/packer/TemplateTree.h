#pragma once

#include <array>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include <yaml-cpp/yaml.h>

// A template as it was written: objects with what the files say about them, before anything is checked
// against the classes. Starting from another template, and changing parts of it, happens here.

struct TemplateComponent {
    std::string className;
    std::vector<std::pair<std::string, YAML::Node>>
        fields;  // a later word on a field replaces the earlier one

    void SetField(const std::string& name, const YAML::Node& value);
};

struct TemplateObject {
    using Pair = std::array<float, 2>;

    std::string name;
    std::string where;  // file and line, for errors
    bool isActive = true;
    std::string layer;  // empty: as its parent
    std::array<float, 3> position{0, 0, 0}, angles{0, 0, 0}, scale{1, 1, 1};
    std::optional<bool> wantsRect;  // std::nullopt: as its parent
    std::optional<Pair> anchorMin, anchorMax, pivot, size, at;
    std::optional<std::array<float, 4>> margins;  // left, bottom, right, top, on the stretched axes
    std::vector<TemplateComponent> components;
    std::vector<std::unique_ptr<TemplateObject>> children;

    TemplateComponent* FindComponent(const std::string& className);
    // A path of names below this object; null when there is none.
    TemplateObject* FindChild(const std::string& path);
};

class TemplateTree {
public:
    // Gives the file of a template; throws when there is none of that name.
    using FindFile = std::function<std::string(const std::string& name)>;

    static std::unique_ptr<TemplateObject> Read(const std::string& name, const FindFile& findFile);
};
