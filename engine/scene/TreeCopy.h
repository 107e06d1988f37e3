#pragma once

#include <unordered_map>
#include <vector>

#include "base/Types.h"
#include "engine/scene/GameObject.h"

// Copies a tree of objects field by field, and then turns every reference that points into the model to
// the same place in the copy. Assets stay shared; other records behind pointers are copied, so that a copy
// shares nothing that can change with its model.
class TreeCopy {
public:
    // Gives a sleeping tree without a parent.
    GameObject* Copy(const GameObject& model);

private:
    void CopyObject(const GameObject& model, GameObject& copy);
    void CopyComponent(const Component& model, GameObject& object);
    void Repoint(const ValueType& type, void* value);

    struct FieldToRepoint {
        const ValueType* type;
        void* value;
    };
    std::unordered_map<const Referable*, Referable*> copies;
    std::vector<FieldToRepoint> fieldsToRepoint;
};
