/*
 * Keeps the tree of scene objects and starts and ends the life of their components. Link and
 * Unlink keep the parent pointer and the list of siblings in step, with Scene::roots as the list
 * for objects without a parent. Wake, SetActive, SetParent and Destroy first change a flag or the
 * place in the tree and then call ActivityChanged, which works out the new state of the whole tree
 * before it runs hooks.
 */
#include "engine/scene/GameObject.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "base/Types.h"
#include "engine/scene/Hooks.h"
#include "engine/scene/Routines.h"
#include "engine/scene/Scene.h"
#include "engine/scene/TreeCopy.h"

namespace {

int lastInstanceId = 0;
uint64_t lastComponentNumber = 0;

}  // namespace

GameObject::GameObject(const std::string& name) : name(name), instanceId(++lastInstanceId) {}

// An object owns its components and children. Those detached or unlinked earlier are no longer in
// the lists and so aren't deleted with it.
GameObject::~GameObject() {
    for (Component* component : components)
        delete component;
    for (GameObject* child : children)
        delete child;
}

// --- Beginning and end

Ref<GameObject> GameObject::Create(const std::string& name, const Ref<GameObject>& parent) {
    GameObject* object = CreateAsleep(name);
    object->Wake(parent);
    return object;
}

GameObject* GameObject::CreateAsleep(const std::string& name) {
    auto* object = new GameObject(name);
    object->isAsleep = true;
    return object;
}

void GameObject::Wake(const Ref<GameObject>& newParent) {
    if (!isAsleep || parent) throw Error("only the root of a sleeping tree can be woken: " + name);
    Link(newParent.Get(), -1);
    // Below a sleeping parent the tree stays asleep; it wakes together with that parent's root.
    if (parent && parent->isAsleep) return;
    SetAwake();
    Scene::TreeChanged();
    // Told before the activity changes, so that WhenCreated finds the fields reported in the whole
    // tree. SetAwake has to come earlier still, because SpreadActivity counts a sleeping object as
    // inactive.
    TellFieldsSet();
    ActivityChanged();
}

void GameObject::SetAwake() {
    isAsleep = false;
    for (GameObject* child : children)
        child->SetAwake();
}

void GameObject::TellFieldsSet() {
    // By index, since a hook may add components, and a vector that grows can leave iterators
    // dangling.
    for (size_t i = 0; i < components.size(); ++i) {
        Component* component = components[i];
        CallHook(*component, "WhenFieldsSet", [&] { component->WhenFieldsSet(); });
    }
    for (size_t i = 0; i < children.size(); ++i)
        children[i]->TellFieldsSet();
}

Ref<GameObject> GameObject::Clone(const Ref<GameObject>& newParent) {
    GameObject* copy = TreeCopy().Copy(*this);
    copy->Wake(newParent);
    return copy;
}

void GameObject::Destroy() {
    if (isDestroyed) return;
    isDestroyed = true;
    ActivityChanged();  // the hooks may still move children out of the tree
    EndTree();
    Unlink();
    Scene::Bury(this);
}

void GameObject::DestroyAfter(float seconds) {
    Scene::DestroyLater(this, seconds);
}

// Runs after the disabling hooks, so children that they moved out are spared. The flag on each
// object and component makes a later Destroy on it return at once.
void GameObject::EndTree() {
    isDestroyed = true;
    EndLife();
    for (Component* component : components) {
        component->isDestroyed = true;
        component->EndLife();
    }
    for (GameObject* child : children)
        child->EndTree();
}

// --- Activity

void GameObject::SetActive(bool active) {
    if (active == isActiveSelf) return;
    isActiveSelf = active;
    ActivityChanged();
    if (parent) parent->TellChildrenChanged();
}

// Works in two passes: creation hooks first, then switching on or off, so that WhenEnabled finds
// its neighbours created. When a tree goes off, the first pass skips what is inactive, and the
// second stops the routines and runs WhenDisabled.
void GameObject::ActivityChanged() {
    bool wasActive = isActive;
    std::vector<Component*> affected;
    SpreadActivity(affected);
    if (isActive == wasActive) return;
    Scene::TreeChanged();

    // A hook may switch, add and destroy anything, so each one looks at what holds by then.
    for (Component* component : affected) {
        if (component->isCreated || component->isDestroyed || !component->gameObject->isActive) continue;
        // Set before the hook, so that an activity change inside it doesn't run WhenCreated a
        // second time.
        component->isCreated = true;
        CallHook(*component, "WhenCreated", [&] { component->WhenCreated(); });
    }
    for (Component* component : affected) {
        bool isActiveNow = component->gameObject->isActive && !component->isDestroyed;
        if (!isActiveNow) Routines::StopHostedBy(component);
        component->SetRunning(component->enabled && isActiveNow);
    }
}

void GameObject::SpreadActivity(std::vector<Component*>& affected) {
    bool active = isActiveSelf && !isAsleep && !isDestroyed && (!parent || parent->isActive);
    // Activity below depends on the parent's, so where nothing changes the subtree is left out. A
    // child with its own switch off ends the walk there when its parent comes on.
    if (active == isActive) return;
    isActive = active;
    affected.insert(affected.end(), components.begin(), components.end());
    for (GameObject* child : children)
        child->SpreadActivity(affected);
}

void GameObject::SetLayerOfTree(int newLayer) {
    layer = newLayer;
    for (GameObject* child : children)
        child->SetLayerOfTree(newLayer);
}

// --- Place in the tree

void GameObject::Link(GameObject* newParent, int index) {
    parent = newParent;
    std::vector<GameObject*>& siblings = parent ? parent->children : Scene::roots;
    bool isLast = index < 0 || index >= int(siblings.size());
    siblings.insert(isLast ? siblings.end() : siblings.begin() + index, this);
    PlaceChanged();
    if (parent) parent->TellChildrenChanged();
}

void GameObject::Unlink() {
    std::erase(parent ? parent->children : Scene::roots, this);
    if (!isAsleep) Scene::TreeChanged();
    GameObject* oldParent = std::exchange(parent, nullptr);
    if (oldParent) oldParent->TellChildrenChanged();
}

void GameObject::TellChildrenChanged() const {
    for (size_t i = 0; i < components.size(); ++i)
        components[i]->WhenChildrenChanged();
}

void GameObject::SetParent(const Ref<GameObject>& newParent, bool keepWorld) {
    GameObject* target = newParent.Get();
    if (target == parent) return;
    if (isDestroyed) throw Error("can't move " + name + ", which has been destroyed");
    if (target && target->IsBelow(this)) throw Error("can't put " + name + " below itself");
    // Wake is the way from sleep into the scene, because it also runs the hooks that the tree has
    // not had.
    if (isAsleep != (target && target->isAsleep))
        throw Error("can't move " + name + " between sleep and scene");

    Vector3 position = GetPosition(), scale = GetScale();
    Quaternion rotation = GetRotation();
    bool wasFlat = parent && parent->IsFlat();
    Unlink();
    Link(target, -1);
    bool keepsWorld = keepWorld && !wasFlat && !(parent && parent->IsFlat());
    if (keepsWorld) {
        SetPosition(position);
        SetRotation(rotation);
        // With a local scale of 1, GetScale tells what the parents contribute. A world scale of 4
        // below a parent scale of 2 gives 4 / 2, so the local scale becomes 2. A flat parent would
        // mean dividing by 0, which keepsWorld rules out.
        SetLocalScale({1, 1, 1});
        SetLocalScale(scale / GetScale());
    }
    for (size_t i = 0; i < components.size(); ++i)
        components[i]->WhenParentChanged(keepsWorld);
    Scene::TreeChanged();
    ActivityChanged();
}

GameObject* GameObject::GetRoot() {
    GameObject* root = this;
    while (root->parent)
        root = root->parent;
    return root;
}

bool GameObject::IsBelow(const GameObject* other) const {
    for (const GameObject* object = this; object; object = object->parent)
        if (object == other) return true;
    return false;
}

Ref<GameObject> GameObject::GetChild(int index) const {
    return index >= 0 && index < GetChildCount() ? children[size_t(index)] : nullptr;
}

Ref<GameObject> GameObject::FindChild(const std::string& path) const {
    size_t slash = path.find('/');
    // For "a/b" the first child named "a" is asked for "b"; later siblings of the same name aren't
    // tried. Without a slash the whole path is compared.
    for (GameObject* child : children)
        if (path.compare(0, slash, child->name) == 0)
            return slash == std::string::npos ? child : child->FindChild(path.substr(slash + 1));
    return nullptr;
}

Ref<GameObject> GameObject::FindBelow(const std::string& wanted) const {
    return const_cast<GameObject*>(
        FindInTree(true, [&](const GameObject& object) { return &object != this && object.name == wanted; }));
}

int GameObject::GetSiblingIndex() const {
    const std::vector<GameObject*>& siblings = parent ? parent->children : Scene::roots;
    return int(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void GameObject::SetSiblingIndex(int index) {
    std::vector<GameObject*>& siblings = parent ? parent->children : Scene::roots;
    auto from = std::find(siblings.begin(), siblings.end(), this);
    if (from == siblings.end()) return;
    auto to = siblings.begin() + std::clamp(index, 0, int(siblings.size()) - 1);
    if (from == to) return;
    // Rotating shifts only the objects between the two places. In A B C D, moving A to 2 gives B C
    // A D, and moving D to 1 gives A D B C.
    if (from < to)
        std::rotate(from, from + 1, to + 1);
    else
        std::rotate(to, from, from + 1);
    if (!isAsleep) Scene::TreeChanged();
    if (parent) parent->TellChildrenChanged();
}

void GameObject::SetAsLastSibling() {
    SetSiblingIndex(std::numeric_limits<int>::max());
}

uint32_t GameObject::GetHierarchyOrder() const {
    Scene::NumberTree();
    return hierarchyOrder;
}

// --- Components

Ref<Component> GameObject::AddComponent(const std::string& className) {
    const ClassInfo* info = Types::Find<Component>(className);
    if (!info) throw Error("there is no component class " + className + " (for " + name + ")");
    auto* component = info->CreateRaw<Component>();
    AddAttached(component);
    return component;
}

void GameObject::AddAttached(Component* component) {
    component->gameObject = this;
    component->number = ++lastComponentNumber;
    components.push_back(component);
    component->WhenAttached();
    // On an inactive or sleeping object isCreated stays false, and ActivityChanged runs the hook
    // at the first activation.
    if (!isActive) return;
    component->isCreated = true;
    CallHook(*component, "WhenCreated", [&] { component->WhenCreated(); });
    // Asked anew, because WhenCreated may have switched the object off or destroyed the component.
    component->SetRunning(component->enabled && isActive && !component->isDestroyed);
}

void GameObject::Detach(Component* component) {
    // RectTransform is only declared here, so the two are compared as bare addresses; dynamic_cast
    // to void* gives the start of the complete object.
    if (rect && static_cast<void*>(rect) == dynamic_cast<void*>(component)) rect = nullptr;
    std::erase(components, component);
}
