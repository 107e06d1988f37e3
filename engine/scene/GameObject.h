#pragma once

#include <cstdint>
#include <string>
#include <type_traits>
#include <vector>

#include "base/Ref.h"
#include "base/Vectors.h"
#include "engine/scene/Component.h"
#include "engine/scene/RenderLayer.h"

class RectTransform;

// The one kind of node of the scene: a name, a place in 3D space, an active flag, a render layer, ordered
// children and components. A UI rectangle is one of its components, so monsters, effects and cards can
// stand inside windows. x points right, y up, z away from the viewer; angles are degrees.
class GameObject final : public Referable {
public:
    // A new active object, last among the parent's children, or a root of the scene.
    static Ref<GameObject> Create(const std::string& name, const Ref<GameObject>& parent = nullptr);

    // A copy of the whole tree under another parent (or at the root), with the same local place. Only
    // described fields are copied, and references inside the tree point into the copy.
    Ref<GameObject> Clone(const Ref<GameObject>& parent = nullptr);

    // The first of two steps to build a tree from data: it stands outside the scene and its components get
    // no created, enabled or frame hooks, while children, components, fields and references are set.
    // Whoever makes it keeps it, as a model to clone, or wakes it.
    static GameObject* CreateAsleep(const std::string& name);
    // The second step: puts a sleeping root into the scene and runs the hooks over the tree.
    void Wake(const Ref<GameObject>& parent = nullptr);
    bool IsAsleep() const { return isAsleep; }

    // The tree is switched off, leaves the scene and its references become null at once; the destroyed hooks
    // run and the memory goes at the end of the frame.
    void Destroy();
    // The same after so many scaled seconds.
    void DestroyAfter(float seconds);
    bool IsDestroyed() const { return isDestroyed; }

    const std::string& GetName() const { return name; }
    void SetName(const std::string& newName) { name = newName; }
    // Unique in the process and never used again.
    int GetInstanceId() const { return instanceId; }

    // The object's own switch, and whether it is on together with everything above it.
    void SetActive(bool active);
    bool IsActiveSelf() const { return isActiveSelf; }
    bool IsActive() const { return isActive; }

    // Cameras choose what they draw by layer.
    int GetLayer() const { return layer; }
    void SetLayer(int newLayer) { layer = newLayer; }
    // Also for everything below, inactive objects included.
    void SetLayerOfTree(int newLayer);

    // --- Place in the tree

    GameObject* GetParent() const { return parent; }
    // Last among the new parent's children; null makes it a root. It keeps its place, turn and size in the
    // world, unless told otherwise or the new parent's scale is 0: then it keeps the local ones.
    void SetParent(const Ref<GameObject>& newParent, bool keepWorld = true);
    GameObject* GetRoot();
    // Whether the other one is this object or stands above it.
    bool IsBelow(const GameObject* other) const;

    const std::vector<GameObject*>& GetChildren() const { return children; }
    int GetChildCount() const { return int(children.size()); }
    Ref<GameObject> GetChild(int index) const;
    // A direct child by name, or a path of names with "/" between them; inactive ones count.
    Ref<GameObject> FindChild(const std::string& path) const;
    // The first of that name anywhere below, depth first; inactive ones count.
    Ref<GameObject> FindBelow(const std::string& wanted) const;

    int GetSiblingIndex() const;
    // Takes it out and puts it in again; an index past the end means last.
    void SetSiblingIndex(int index);
    void SetAsFirstSibling() { SetSiblingIndex(0); }
    void SetAsLastSibling();

    // Its number when all objects of the scene are counted depth first: later ones are drawn above.
    uint32_t GetHierarchyOrder() const;

    // --- Place in space

    const Vector3& GetLocalPosition() const { return localPosition; }
    void SetLocalPosition(const Vector3& position);
    Vector3 GetPosition() const;
    void SetPosition(const Vector3& position);

    // A quaternion may be set unnormalised, as easing leaves it; it reads back as it was set.
    const Quaternion& GetLocalRotation() const { return localRotation; }
    void SetLocalRotation(const Quaternion& rotation);
    Quaternion GetRotation() const;
    void SetRotation(const Quaternion& rotation);

    Vector3 GetLocalEulerAngles() const;
    void SetLocalEulerAngles(const Vector3& degrees);
    Vector3 GetEulerAngles() const;
    void SetEulerAngles(const Vector3& degrees);

    const Vector3& GetLocalScale() const { return localScale; }
    void SetLocalScale(const Vector3& scale);
    // The scale in the world, as well as three numbers can tell it.
    Vector3 GetScale() const;

    // The object's own axes in the world.
    Vector3 GetRight() const;
    Vector3 GetUp() const;
    Vector3 GetForward() const;
    // Turns it so that its y axis shows that way; a zero vector changes nothing.
    void SetUp(const Vector3& direction);

    Vector3 LocalToWorld(const Vector3& point) const;
    Vector3 WorldToLocal(const Vector3& point) const;
    const Matrix& GetWorldMatrix() const;
    // Changes with the world matrix: what was computed from the matrix holds while this stays the same.
    uint32_t GetWorldVersion() const;

    // --- Components

    // The creation hooks run inside the call, unless the object is switched off or asleep.
    template <class T>
    Ref<T> AddComponent();
    // By the name under which the class is registered; an unknown one is an error.
    Ref<Component> AddComponent(const std::string& className);

    // T is a class, a base class or an interface. Null when there is no such component.
    template <class T>
    Ref<T> GetComponent() const;
    template <class T>
    std::vector<Ref<T>> GetComponents() const;
    // The object itself and everything below it, depth first.
    template <class T>
    Ref<T> GetComponentBelow(bool includeInactive = false) const;
    template <class T>
    std::vector<Ref<T>> GetComponentsBelow(bool includeInactive = false) const;
    // The object itself, then its parents.
    template <class T>
    Ref<T> GetComponentAbove() const;
    // All of them, in the order they were added.
    const std::vector<Component*>& GetComponents() const { return components; }

    // The UI rectangle, or null. RectTransform sets it when it is attached.
    RectTransform* GetRect() const { return rect; }
    void SetRect(RectTransform* newRect) { rect = newRect; }

private:
    friend class Component;
    friend class Scene;
    friend class TreeCopy;

    explicit GameObject(const std::string& name);
    ~GameObject() override;

    void AddAttached(Component* component);
    void Detach(Component* component);
    // The first object of this tree, depth first, for which the answer is true, or null.
    template <class F>
    const GameObject* FindInTree(bool includeInactive, const F& isWanted) const;

    void Link(GameObject* newParent, int index);
    void Unlink();
    void TellChildrenChanged() const;
    void ActivityChanged();
    void SpreadActivity(std::vector<Component*>& affected);
    void SetAwake();
    void TellFieldsSet();
    void EndTree();

    void PlaceChanged() const;
    void RefreshWorld() const;
    bool IsFlat() const;

    std::string name;
    int instanceId;
    int layer = 0;
    bool isActiveSelf = true;
    bool isActive = false;
    bool isAsleep = false;
    bool isDestroyed = false;

    GameObject* parent = nullptr;
    std::vector<GameObject*> children;
    std::vector<Component*> components;
    RectTransform* rect = nullptr;

    Vector3 localPosition{0, 0, 0};
    Quaternion localRotation{1, 0, 0, 0};
    Vector3 localScale{1, 1, 1};

    mutable bool isWorldOld = true;
    mutable uint32_t worldVersion = 0;
    mutable uint32_t hierarchyOrder = 0;
    mutable Matrix worldMatrix{1};
};

template <class T>
Ref<T> GameObject::AddComponent() {
    auto* component = new T();
    AddAttached(component);
    return component;
}

template <class T>
Ref<T> GameObject::GetComponent() const {
    for (Component* component : components)
        if (auto* found = dynamic_cast<T*>(component)) return found;
    return nullptr;
}

template <class T>
std::vector<Ref<T>> GameObject::GetComponents() const {
    std::vector<Ref<T>> all;
    for (Component* component : components)
        if (auto* found = dynamic_cast<T*>(component)) all.push_back(found);
    return all;
}

template <class F>
const GameObject* GameObject::FindInTree(bool includeInactive, const F& isWanted) const {
    if (!isActive && !includeInactive) return nullptr;
    if (isWanted(*this)) return this;
    for (const GameObject* child : children)
        if (const GameObject* found = child->FindInTree(includeInactive, isWanted)) return found;
    return nullptr;
}

template <class T>
Ref<T> GameObject::GetComponentBelow(bool includeInactive) const {
    Ref<T> found;
    FindInTree(includeInactive, [&](const GameObject& object) {
        found = object.GetComponent<T>();
        return bool(found);
    });
    return found;
}

template <class T>
std::vector<Ref<T>> GameObject::GetComponentsBelow(bool includeInactive) const {
    std::vector<Ref<T>> all;
    FindInTree(includeInactive, [&](const GameObject& object) {
        for (Component* component : object.components)
            if (auto* found = dynamic_cast<T*>(component)) all.push_back(found);
        return false;
    });
    return all;
}

template <class T>
Ref<T> GameObject::GetComponentAbove() const {
    for (const GameObject* object = this; object; object = object->parent)
        if (Ref<T> found = object->GetComponent<T>()) return found;
    return nullptr;
}
