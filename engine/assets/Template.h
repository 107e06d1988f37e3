#pragma once

#include "engine/assets/PackedAsset.h"
#include "engine/scene/GameObject.h"

// A tree of objects with components, as it was written under content/templates: a window, a row, a monster.
// The tree is built once, asleep, when it is first needed; every use gets a copy.
class Template : public PackedAsset {
public:
    ~Template() override;

    // A new copy in the scene, named like the template. A tree that was saved switched off stays off.
    Ref<GameObject> Create(const Ref<GameObject>& parent = nullptr);

    // The sleeping original: to look things up in it, never to show or to change.
    Ref<GameObject> GetModel();

    size_t GetMemorySize() const override { return sizeof(*this) + GetData().GetSize() * 4; }

private:
    BOOST_DESCRIBE_CLASS(Template, (PackedAsset), (), (), ())

    Ref<GameObject> model;
};
