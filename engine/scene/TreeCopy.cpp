/*
 * Copies in two passes. The first walks the model from the top, creates a sleeping object for each
 * object in it, copies the component fields as they are and notes which copy belongs to which
 * model. The second goes through the fields noted on the way and turns their references round. It
 * has to wait for the whole tree, since a field of the first object may refer to the last one.
 */
#include "engine/scene/TreeCopy.h"

#include "engine/assets/Asset.h"

namespace {

// A described field of a component, found once a class.
struct CopiedField {
    FieldInfo field;
    bool mayPointIntoTree;
};

// Decides which records stay common to model and copy; MayPointIntoTree and Repoint must agree on
// it.
bool IsShared(const ClassInfo& info) {
    return info.Is<Asset>();
}

// A record that holds a list of its own kind has no end: beyond some depth the answer is yes.
bool MayPointIntoTree(const ValueType& type, int depth = 0) {
    if (depth > 8) return true;
    switch (type.kind) {
        case ValueKind::Reference:
            return true;
        case ValueKind::Optional:
        case ValueKind::List:
        case ValueKind::Map:
            return MayPointIntoTree(type.GetElement(), depth + 1);
        case ValueKind::Pointer:
            return !IsShared(type.GetClass());
        case ValueKind::Object:
            for (const FieldInfo& field : type.GetClass().GetFields())
                if (MayPointIntoTree(*field.type, depth + 1)) return true;
            return false;
        default:
            return false;
    }
}

// The answer is worked out once for each class and kept. The returned reference stays good while
// other classes are added, because an unordered_map doesn't move its entries when it grows.
const std::vector<CopiedField>& FieldsOf(const ClassInfo& info) {
    static std::unordered_map<const ClassInfo*, std::vector<CopiedField>> known;
    auto [entry, isNew] = known.try_emplace(&info);
    if (isNew)
        for (const FieldInfo& field : info.GetFields())
            entry->second.push_back({field, MayPointIntoTree(*field.type)});
    return entry->second;
}

}  // namespace

GameObject* TreeCopy::Copy(const GameObject& model) {
    GameObject* copy = GameObject::CreateAsleep(model.name);
    try {
        CopyObject(model, *copy);
        for (const FieldToRepoint& field : fieldsToRepoint)
            Repoint(*field.type, field.value);
    } catch (...) {
        // An unregistered component can stop the copying halfway; destroying the top object takes
        // the unfinished tree along.
        copy->Destroy();
        throw;
    }
    return copy;
}

void TreeCopy::CopyObject(const GameObject& model, GameObject& copy) {
    copies[&model] = &copy;
    copy.layer = model.layer;
    copy.isActiveSelf = model.isActiveSelf;
    copy.localPosition = model.localPosition;
    copy.localRotation = model.localRotation;
    copy.localScale = model.localScale;
    copy.components.reserve(model.components.size());
    for (const Component* component : model.components)
        CopyComponent(*component, copy);
    copy.children.reserve(model.children.size());
    for (const GameObject* child : model.children) {
        GameObject* childCopy = GameObject::CreateAsleep(child->name);
        childCopy->parent = &copy;
        copy.children.push_back(childCopy);
        CopyObject(*child, *childCopy);
    }
}

void TreeCopy::CopyComponent(const Component& model, GameObject& object) {
    const ClassInfo* info = Types::OfObject(model);
    if (!info)
        throw Error(model.GetClassName() + " on " + object.name + " can't be copied: it is not registered");
    auto* copy = info->CreateRaw<Component>();
    object.AddAttached(copy);
    copies[&model] = copy;
    // The cast to void gives the start of the whole object, from which its fields are found. With
    // several base classes the Component part may lie elsewhere in it.
    const void* from = dynamic_cast<const void*>(&model);
    void* to = dynamic_cast<void*>(copy);
    for (const CopiedField& copied : FieldsOf(*info)) {
        copied.field.type->Copy(copied.field.In(to), copied.field.In(from));
        if (copied.mayPointIntoTree) fieldsToRepoint.push_back({copied.field.type, copied.field.In(to)});
    }
}

void TreeCopy::Repoint(const ValueType& type, void* value) {
    switch (type.kind) {
        case ValueKind::Reference: {
            auto found = copies.find(type.GetReference(value));
            // A target that isn't among the copies lies outside the model, and the reference keeps
            // it.
            if (found != copies.end()) type.SetReference(value, found->second);
            break;
        }
        case ValueKind::Optional:
            if (const void* target = type.GetTarget(value))
                Repoint(type.GetElement(), const_cast<void*>(target));
            break;
        case ValueKind::List:
        case ValueKind::Map:
            // The items share one type, so a single check spares the walk through, say, a long
            // list of numbers.
            if (!MayPointIntoTree(type.GetElement())) break;
            for (size_t i = 0; i < type.GetCount(value); ++i)
                Repoint(type.GetElement(), type.GetMutableItem(value, i));
            break;
        case ValueKind::Pointer: {
            const void* shared = type.GetTarget(value);
            if (!shared) break;
            // The field was noted for its declared class. The object behind it may be of a derived
            // one, so sharing is decided again by the actual class.
            const ClassInfo& info = type.GetTargetClass(value);
            if (IsShared(info)) break;
            // A new record of the same actual class takes the place of the shared one and is
            // filled from it. Each field is repointed right after its copy, so pointers nested in
            // the record get records of their own too.
            void* own = type.EmplaceClass(value, info);
            for (const FieldInfo& field : info.GetFields()) {
                field.type->Copy(field.In(own), field.In(shared));
                Repoint(*field.type, field.In(own));
            }
            break;
        }
        case ValueKind::Object:
            for (const FieldInfo& field : type.GetClass().GetFields())
                Repoint(*field.type, field.In(value));
            break;
        default:
            break;
    }
}
