/*
 * Turns the YAML file of a template into a tree of TemplateObject. Read hands the name to a
 * Reader; ReadTemplate loads the file and Make builds an object from it: it first reads the
 * template named under "from", if there is one, and then lets Apply lay the file's own entries
 * over the result. AddChildren goes back to Make and Apply for what stands below, so a new child
 * may start from a template too. Field names are kept as written and not checked.
 */
#include "tools/packer/TemplateTree.h"

#include <algorithm>

#include "base/Types.h"

void TemplateComponent::SetField(const std::string& name, const YAML::Node& value) {
    for (auto& [known, old] : fields) {
        if (known != name) continue;
        // reset points only this entry at the new value. Assigning with = would write into the
        // YAML node itself, which other handles may share.
        old.reset(value);
        return;
    }
    fields.emplace_back(name, value);
}

TemplateComponent* TemplateObject::FindComponent(const std::string& className) {
    // The first of that class counts when there are several. The pointer holds only until
    // components grows or shrinks.
    for (TemplateComponent& component : components)
        if (component.className == className) return &component;
    return nullptr;
}

TemplateObject* TemplateObject::FindChild(const std::string& path) {
    size_t slash = path.find('/');
    // Only the first child of a matching name is followed: "A/B" does not go on to a second A when
    // the first has no B.
    for (const auto& child : children)
        if (child->name == path.substr(0, slash))
            return slash == std::string::npos ? child.get() : child->FindChild(path.substr(slash + 1));
    return nullptr;
}

namespace {

template <size_t N>
std::array<float, N> ReadNumbers(const YAML::Node& node, const std::string& where) {
    std::array<float, N> numbers{};
    try {
        // One number stands for all: a scale of 2 gives 2, 2, 2.
        if (node.IsScalar()) {
            numbers.fill(node.as<float>());
            return numbers;
        }
        if (node.size() == N) {
            for (size_t i = 0; i < N; ++i)
                numbers[i] = node[i].as<float>();
            return numbers;
        }
    } catch (const YAML::Exception&) {
    }
    throw Error(where + " should be " + std::to_string(N) + " numbers, or one for all");
}

class Reader {
public:
    explicit Reader(const TemplateTree::FindFile& findFile) : findFile(findFile) {}

    std::unique_ptr<TemplateObject> ReadTemplate(const std::string& name) {
        // open holds the chain of templates still being read. When A starts from B and B from A,
        // the second A is caught here instead of recursing without end. Two children may use the
        // same template, since its name is taken off again after each reading.
        if (std::count(open.begin(), open.end(), name))
            throw Error("the template " + name + " starts from itself");
        std::string file = findFile(name);
        open.push_back(name);
        // Where builds its texts from currentFile, so the inner file stands there only while it is
        // read; afterwards Make goes on with the outer one.
        std::string outerFile = std::exchange(currentFile, file);
        YAML::Node source;
        try {
            source = YAML::LoadFile(file);
        } catch (const YAML::Exception& problem) {
            throw Error(file + ": " + problem.what());
        }
        auto object = Make(name, source);
        currentFile = outerFile;
        open.pop_back();
        return object;
    }

private:
    std::string Where(const YAML::Node& node) const {
        // yaml-cpp counts lines from 0.
        return currentFile + ":" + std::to_string(node.Mark().line + 1);
    }

    std::unique_ptr<TemplateObject> Make(const std::string& name, const YAML::Node& source) {
        std::unique_ptr<TemplateObject> object;
        if (source.IsMap() && source["from"]) {
            object = ReadTemplate(source["from"].as<std::string>());
        } else {
            object = std::make_unique<TemplateObject>();
        }
        // These replace the name and place of the template it started from, so errors point to
        // where the object is used. Apply comes last so that the object's own entries win over the
        // inherited ones.
        object->name = name;
        object->where = Where(source);
        Apply(*object, source);
        return object;
    }

    void Apply(TemplateObject& object, const YAML::Node& source) {
        if (source.IsNull()) return;
        if (!source.IsMap())
            throw Error(Where(source) + ": " + object.name + " should be a map of what belongs to it");
        // Entries work in the order of the file, so a later one sees what the earlier ones did.
        // The first letter decides: "Image" is a component, "size" a word for Set.
        for (const auto& entry : source) {
            std::string key = entry.first.as<std::string>();
            if (key[0] >= 'A' && key[0] <= 'Z')
                AddComponents(object, key, entry.second);
            else
                Set(object, key, entry.second, Where(entry.first) + ": " + object.name + "." + key);
        }
    }

    void AddComponents(TemplateObject& object, const std::string& className, const YAML::Node& source) {
        if (source.IsSequence()) {  // several of one kind
            for (const YAML::Node& one : source) {
                object.components.push_back({className, {}});
                SetFields(object.components.back(), one);
            }
            return;
        }
        // An exact match comes first, then a more general class to take over, and only then a new
        // component. So naming a class again changes its fields and adds no twin.
        TemplateComponent* component = object.FindComponent(className);
        if (!component) component = TakeOver(object, className);
        if (!component) component = &object.components.emplace_back(TemplateComponent{className, {}});
        SetFields(*component, source);
    }

    // A MapWindow takes the place of the UIWindowBase that the window it starts from has, with its fields.
    static TemplateComponent* TakeOver(TemplateObject& object, const std::string& className) {
        const ClassInfo* info = Types::Find(className);
        for (TemplateComponent& component : object.components) {
            const ClassInfo* general = Types::Find(component.className);
            // A class that Types does not know is no error yet; TemplateWriter refuses it when it
            // is written.
            if (!info || !general || !info->Is(*general)) continue;
            component.className = className;
            return &component;
        }
        return nullptr;
    }

    void SetFields(TemplateComponent& component, const YAML::Node& source) {
        if (source.IsNull()) return;
        if (!source.IsMap())
            throw Error(Where(source) + ": " + component.className + " should be a map of its fields");
        for (const auto& field : source)
            component.SetField(field.first.as<std::string>(), field.second);
    }

    void Set(TemplateObject& object, const std::string& key, const YAML::Node& value,
             const std::string& where) {
        // Make has read this already; without the line it would count as unknown.
        if (key == "from") return;
        if (key == "active")
            object.isActive = value.as<bool>();
        else if (key == "layer")
            object.layer = value.as<std::string>();
        else if (key == "position")
            object.position = ReadNumbers<3>(value, where);
        else if (key == "angles")
            object.angles = ReadNumbers<3>(value, where);
        else if (key == "angle")
            object.angles = {0, 0, value.as<float>()};
        else if (key == "scale")
            object.scale = ReadNumbers<3>(value, where);
        else if (key == "rect")
            object.wantsRect = value.as<bool>();
        else if (key == "size")
            object.size = ReadNumbers<2>(value, where), object.wantsRect = true;
        else if (key == "at")
            object.at = ReadNumbers<2>(value, where), object.wantsRect = true;
        else if (key == "pivot")
            object.pivot = ReadNumbers<2>(value, where), object.wantsRect = true;
        else if (key == "anchor")
            SetAnchor(object, value, where);
        else if (key == "stretch")
            SetStretch(object, value, where);
        else if (key == "remove")
            Remove(object, value, where);
        else if (key == "children")
            AddChildren(object, value);
        else
            throw Error(where +
                        ": unknown; there are from, active, layer, position, angle, angles, scale, "
                        "rect, at, size, pivot, anchor, stretch, remove, children, and components, "
                        "which begin with a capital letter");
    }

    // "top-left", "bottom-wide" and so on: one word an axis, the middle when it is left out; or two or four
    // numbers.
    void SetAnchor(TemplateObject& object, const YAML::Node& value, const std::string& where) {
        object.wantsRect = true;
        if (value.IsSequence()) {
            if (value.size() == 2) {
                object.anchorMin = object.anchorMax = ReadNumbers<2>(value, where);
            } else {
                // The low corner, then the high one. ReadNumbers refuses lists of any other
                // length.
                auto all = ReadNumbers<4>(value, where);
                object.anchorMin = {all[0], all[1]};
                object.anchorMax = {all[2], all[3]};
            }
            return;
        }
        TemplateObject::Pair low{0.5f, 0.5f}, high{0.5f, 0.5f};
        // The added dash closes the last word too. "top-left" becomes "top-left-": top sets both y
        // to 1, left both x to 0, so min and max are {0, 1}. "bottom-wide" gives min {0, 0} and
        // max {1, 0}.
        std::string text = value.as<std::string>() + "-";
        for (size_t end = 0; (end = text.find('-')) != std::string::npos; text.erase(0, end + 1)) {
            std::string word = text.substr(0, end);
            if (word == "left")
                low[0] = high[0] = 0;
            else if (word == "right")
                low[0] = high[0] = 1;
            else if (word == "wide")
                low[0] = 0, high[0] = 1;
            else if (word == "bottom")
                low[1] = high[1] = 0;
            else if (word == "top")
                low[1] = high[1] = 1;
            else if (word == "tall")
                low[1] = 0, high[1] = 1;
            else if (word != "center")
                throw Error(where + ": unknown \"" + word +
                            "\"; there are left, right, wide, bottom, top, tall, center");
        }
        object.anchorMin = low;
        object.anchorMax = high;
    }

    void SetStretch(TemplateObject& object, const YAML::Node& value, const std::string& where) {
        object.wantsRect = true;
        object.anchorMin = {0, 0};
        object.anchorMax = {1, 1};
        object.margins = ReadNumbers<4>(value, where);
        // An inherited size or place would beat the margins in TemplateWriter::SetRect, so both
        // are dropped. One that is written after the stretch is set again and wins.
        object.size.reset();
        object.at.reset();
    }

    void Remove(TemplateObject& object, const YAML::Node& names, const std::string& where) {
        for (const YAML::Node& node : names) {
            std::string name = node.as<std::string>();
            size_t slash = name.rfind('/');
            TemplateObject* owner =
                slash == std::string::npos ? &object : object.FindChild(name.substr(0, slash));
            // Without a slash, slash + 1 wraps round to 0 and the whole name is taken. "A/B/C"
            // gives the owner A/B and the last part C.
            std::string last = name.substr(slash + 1);
            auto isChild = [&](const std::unique_ptr<TemplateObject>& child) { return child->name == last; };
            auto isComponent = [&](const TemplateComponent& component) {
                return component.className == last;
            };
            // Both lists are searched, and everything of that name goes. Erasing nothing is an
            // error, so a misspelt name does not pass silently.
            if (!owner ||
                std::erase_if(owner->children, isChild) + std::erase_if(owner->components, isComponent) == 0)
                throw Error(where + ": there is no " + name);
        }
    }

    // A map changes the children that are there and adds the others; a list always adds.
    void AddChildren(TemplateObject& object, const YAML::Node& source) {
        if (source.IsSequence()) {
            for (const YAML::Node& one : source)
                for (const auto& entry : one)
                    object.children.push_back(Make(entry.first.as<std::string>(), entry.second));
            return;
        }
        for (const auto& entry : source) {
            std::string name = entry.first.as<std::string>();
            // The name may be a path such as "Panel/Title", which reaches into what a template
            // brought along. A path can change an object but not create one, since Make would take
            // the slash as part of the name.
            TemplateObject* known = object.FindChild(name);
            if (known) {
                Apply(*known, entry.second);
            } else if (name.find('/') != std::string::npos) {
                throw Error(Where(entry.first) + ": there is no " + name + " to change");
            } else {
                object.children.push_back(Make(name, entry.second));
            }
        }
    }

    // Only borrowed: the function must outlive the Reader, as it does in Read.
    const TemplateTree::FindFile& findFile;
    std::vector<std::string> open;
    std::string currentFile;
};

}  // namespace

std::unique_ptr<TemplateObject> TemplateTree::Read(const std::string& name, const FindFile& findFile) {
    return Reader(findFile).ReadTemplate(name);
}
