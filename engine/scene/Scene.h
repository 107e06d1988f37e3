#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/scene/GameObject.h"

// The tree of all living objects. There is one scene for the life of the process: what other parts call a
// scene change closes windows and parks objects, but unloads nothing here.
class Scene {
public:
    static const std::vector<GameObject*>& GetRoots();

    // The first active object of that name, depth first.
    static Ref<GameObject> Find(const std::string& name);
    // The first active component of a class, base class or interface; and all of them.
    template <class T>
    static Ref<T> FindComponent();
    template <class T>
    static std::vector<Ref<T>> FindComponents();

    // Changes whenever an object is added, removed, moved in the tree, or switched on or off, and when a
    // component is destroyed. What was collected from the tree holds while this stays the same.
    static uint32_t GetTreeVersion();

    // Runs the destroyed hooks of what was destroyed and frees it. The frame loop does this each frame.
    static void BuryDestroyed();
    // Destroys everything: at the end of the process and between tests.
    static void Clear();

private:
    friend class GameObject;
    friend class Component;

    static void TreeChanged();
    static void NumberTree();
    static void Bury(GameObject* object) { endedObjects.push_back(object); }
    static void Bury(Component* component) { endedComponents.push_back(component); }
    static void DestroyLater(GameObject* object, float seconds);
    static void DestroyDue();
    static void TellDestroyed();

    // These outlive the statics of all files: what those still hold at exit is destroyed through here.
    static std::vector<GameObject*>& roots;
    static std::vector<GameObject*>& endedObjects;
    static std::vector<Component*>& endedComponents;
};

template <class T>
Ref<T> Scene::FindComponent() {
    for (GameObject* root : GetRoots())
        if (Ref<T> found = root->GetComponentBelow<T>()) return found;
    return nullptr;
}

template <class T>
std::vector<Ref<T>> Scene::FindComponents() {
    std::vector<Ref<T>> all;
    for (GameObject* root : GetRoots())
        for (Ref<T>& found : root->GetComponentsBelow<T>())
            all.push_back(std::move(found));
    return all;
}
