#include "engine/ui/controls/TemplateMethods.h"

#include <map>

#include "base/Types.h"
#include "engine/scene/GameObject.h"

namespace {

using Method = std::function<void(Component&, Vector2)>;
std::map<std::pair<std::string, std::type_index>, Method>& Known() {
    static auto& methods = *new std::map<std::pair<std::string, std::type_index>, Method>;
    return methods;
}

// Also the methods of its base classes.
const Method* Find(const Component& component, const std::string& name) {
    for (const ClassInfo* info = Types::OfObject(component); info; info = info->GetBase())
        if (auto found = Known().find({name, info->GetType()}); found != Known().end()) return &found->second;
    return nullptr;
}

}  // namespace

void TemplateMethods::Add(const std::string& name, std::type_index type, Method method) {
    Known()[{name, type}] = std::move(method);
}

void TemplateMethods::Call(const Component& control, const std::string& name, Vector2 value) {
    if (name.empty()) return;
    for (GameObject* object = control.GetGameObject(); object; object = object->GetParent())
        for (Component* component : object->GetComponents())
            if (const Method* method = Find(*component, name)) return (*method)(*component, value);
    throw Error(control.GetGameObject()->GetName() + ": nothing above it has a method " + name);
}
