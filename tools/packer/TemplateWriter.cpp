/*
 * Writes the tree of a template as flat lists. List walks it depth first, settles what is
 * inherited (the layer, and whether there is a rectangle) and numbers the objects from 1. Then
 * WriteObject puts out every object with the names of its components, and WriteFields follows with
 * their fields in the same order. References become numbers through FindObject, which needs the
 * finished lists. The tree itself is changed on the way.
 */
#include "tools/packer/TemplateWriter.h"

#include <algorithm>

#include "base/Error.h"
#include "engine/scene/Component.h"

namespace {

template <size_t N>
YAML::Node ToNode(const std::array<float, N>& numbers) {
    YAML::Node node;
    for (float number : numbers)
        node.push_back(number);
    return node;
}

const ClassInfo& FindClass(const std::string& name, const std::string& where) {
    const ClassInfo* info = Types::Find<Component>(name);
    if (info && !info->IsAbstract()) return *info;
    if (info)
        throw Error(where + ": " + name +
                    " is only a base: the class that takes its place is missing or not registered");
    // Only the first four letters are compared: "Rectangle" brings up RectTransform. The limit on
    // the length keeps the message readable.
    std::string near;
    for (const ClassInfo* other : Types::Subclasses(ClassOf<Component>()))
        if (other->GetName().find(name.substr(0, 4)) != std::string::npos && near.size() < 120)
            near += " " + other->GetName();
    throw Error(where + ": there is no component " + name + (near.empty() ? "" : "; near it:" + near));
}

}  // namespace

void TemplateWriter::Write(TemplateObject& root) {
    // List adds to objects and parents without emptying them, so each template needs a
    // TemplateWriter of its own.
    List(root, 0, "", false);
    out.Number(objects.size());
    for (size_t i = 0; i < objects.size(); ++i)
        WriteObject(*objects[i], parents[i]);
    for (const TemplateObject* object : objects)
        WriteFields(*object);
}

void TemplateWriter::List(TemplateObject& object, size_t parent, const std::string& layer,
                          bool parentHasRect) {
    bool hasRect = object.wantsRect.value_or(parentHasRect || object.FindComponent("RectTransform"));
    if (hasRect) SetRect(object);
    // The choice is stored and handed down: below a root on "Default", a child with a rectangle
    // and no layer of its own is on "Default" too, not on "UI".
    if (object.layer.empty()) object.layer = !layer.empty() ? layer : hasRect ? "UI" : "Default";
    objects.push_back(&object);
    parents.push_back(parent);
    // Taken before the children are listed, because they make the list longer.
    size_t number = objects.size();
    for (const auto& child : object.children)
        List(*child, number, object.layer, hasRect);
}

// The short forms become fields of the rectangle, which always comes first.
void TemplateWriter::SetRect(TemplateObject& object) {
    TemplateComponent rect{"RectTransform", {}};
    if (TemplateComponent* own = object.FindComponent("RectTransform")) {
        rect = std::move(*own);
        std::erase_if(object.components, [](const TemplateComponent& component) {
            return component.className == "RectTransform";
        });
    }
    // The pivot is final by now, whatever the order in the file. Margins of 10, 20, 30, 40 around
    // the middle give a size of {-40, -60} and a place of {10 - 20, 20 - 30} = {-10, -10}. A
    // missing pivot counts as the middle but is not written.
    if (object.margins) {
        auto [left, bottom, right, top] = *object.margins;
        TemplateObject::Pair pivot = object.pivot.value_or(TemplateObject::Pair{0.5f, 0.5f});
        const TemplateObject::Pair size{-left - right, -bottom - top};
        // Those that are set here were written after the margins, to replace them.
        if (!object.at) object.at = {left + size[0] * pivot[0], bottom + size[1] * pivot[1]};
        if (!object.size) object.size = size;
    }
    // SetField replaces, so a short form wins over the same field written under RectTransform.
    if (object.anchorMin) rect.SetField("anchorMin", ToNode(*object.anchorMin));
    if (object.anchorMax) rect.SetField("anchorMax", ToNode(*object.anchorMax));
    if (object.pivot) rect.SetField("pivot", ToNode(*object.pivot));
    if (object.size) rect.SetField("sizeDelta", ToNode(*object.size));
    if (object.at) rect.SetField("anchoredPosition", ToNode(*object.at));
    object.components.insert(object.components.begin(), std::move(rect));
}

void TemplateWriter::WriteObject(const TemplateObject& object, size_t parent) {
    out.Number(parent);
    out.Text(object.name);
    out.Text(object.layer);
    out.Number(object.isActive);
    for (const auto* numbers : {&object.position, &object.angles, &object.scale})
        for (float number : *numbers)
            out.Real(number);
    out.Number(object.components.size());
    for (const TemplateComponent& component : object.components)
        out.Text(FindClass(component.className, object.where + ": " + object.name).GetName());
}

void TemplateWriter::WriteFields(const TemplateObject& object) {
    // Names are searched from the object being written, so this is set anew for each one.
    out.findObject = [&](const std::string& name, const ValueType&) { return FindObject(object, name); };
    for (const TemplateComponent& component : object.components) {
        std::string where = object.where + ": " + object.name + ": " + component.className;
        const ClassInfo& info = FindClass(component.className, where);
        out.Number(component.fields.size());
        for (const auto& [name, value] : component.fields)
            out.Field(name, value, info, where);
    }
}

// "this", or what is nearest: a path or the first object of that name below the object, then below its
// parent, and so on. So the parts of a template that is used several times find each other.
uint64_t TemplateWriter::FindObject(const TemplateObject& from, const std::string& name) const {
    auto own = size_t(std::find(objects.begin(), objects.end(), &from) - objects.begin()) + 1;
    if (name == "this") return own;
    for (size_t scope = own; scope > 0; scope = parents[scope - 1]) {
        // What FindChild gives wins over a mere name further down. Objects below number scope have
        // a parent of scope or higher, and the first lower parent ends the search: with parents 0,
        // 1, 2, 1, the search below object 2 sees object 3 and stops at object 4.
        const TemplateObject* found = objects[scope - 1]->FindChild(name);
        // What stands below an object follows it in the list.
        for (size_t i = scope; i < objects.size() && parents[i] >= scope; ++i)
            if (objects[i] == found || (!found && objects[i]->name == name)) return i + 1;
    }
    // The loop looks only below each scope, so the root's own name is left for here.
    if (objects.front()->name == name) return 1;
    throw Error(from.where + ": " + from.name + " refers to \"" + name +
                "\", which the template does not have");
}
