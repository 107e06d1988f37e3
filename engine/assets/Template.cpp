#include "engine/assets/Template.h"

#include "engine/assets/FieldReader.h"
#include "engine/scene/RenderLayer.h"

// The packed tree: the number of objects; for each, depth first, its parent's number, name, layer, active
// flag, place, turn and scale, and the classes of its components; then the fields of all components in the
// same order. Objects count from 1; 0 is null.

namespace {

Vector3 ReadVector(FieldReader& reader) {
    float x = reader.ReadReal(), y = reader.ReadReal();
    return {x, y, reader.ReadReal()};
}

class TreeReader {
public:
    TreeReader(const PackedData& data, const std::string& name) : reader(data, name) {
        reader.connect = [this](void* value, const ValueType& type, uint64_t number) {
            Connect(value, type, number);
        };
    }

    Ref<GameObject> Read() {
        try {
            uint64_t count = reader.ReadNumber();
            for (uint64_t i = 0; i < count; ++i)
                ReadObject();
            if (objects.empty()) throw Error(reader.GetSource() + " holds no object");
            for (GameObject* object : objects)
                for (Component* component : object->GetComponents())
                    ReadFields(*object, *component);
            return objects.front();
        } catch (...) {
            if (!objects.empty()) objects.front()->Destroy();
            throw;
        }
    }

private:
    void ReadObject() {
        uint64_t parent = reader.ReadNumber();
        if (objects.empty() != (parent == 0) || parent > objects.size())
            throw Error(reader.GetSource() + " is damaged");
        GameObject* object = GameObject::CreateAsleep(reader.ReadText());
        if (parent > 0) object->Wake(objects[parent - 1]);  // below a sleeping parent it sleeps on
        objects.push_back(object);
        object->SetLayer(RenderLayer::ByName(reader.ReadText()));
        object->SetActive(reader.ReadNumber() != 0);
        object->SetLocalPosition(ReadVector(reader));
        object->SetLocalEulerAngles(ReadVector(reader));
        object->SetLocalScale(ReadVector(reader));
        for (uint64_t count = reader.ReadNumber(); count > 0; --count)
            object->AddComponent(reader.ReadText());
    }

    void ReadFields(const GameObject& object, Component& component) {
        try {
            reader.ReadFields(dynamic_cast<void*>(&component), *Types::OfObject(component));
        } catch (const Error& problem) {
            throw Error(std::string(problem.what()) + " (" + component.GetClassName() + " of " +
                        object.GetName() + ")");
        }
    }

    // A reference names an object; the field's own type tells whether it wants that or one of its components.
    void Connect(void* value, const ValueType& type, uint64_t number) {
        if (number > objects.size()) throw Error(reader.GetSource() + " is damaged");
        if (number == 0) return type.Reset(value);
        GameObject* target = objects[number - 1];
        if (type.SetReference(value, target)) return;
        for (Component* component : target->GetComponents())
            if (type.SetReference(value, component)) return;
        throw Error(reader.GetSource() + ": " + target->GetName() +
                    " has no component of the class that a field wants");
    }

    FieldReader reader;
    std::vector<GameObject*> objects;
};

}  // namespace

Template::~Template() {
    if (model) model->Destroy();
}

Ref<GameObject> Template::GetModel() {
    if (!model) model = TreeReader(GetData(), GetName()).Read();
    return model;
}

Ref<GameObject> Template::Create(const Ref<GameObject>& parent) {
    return GetModel()->Clone(parent);
}
