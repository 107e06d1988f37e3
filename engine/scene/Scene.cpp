/*
 * Keeps the roots of the object tree and takes destroyed objects and components out of memory.
 * BuryDestroyed first destroys the delayed objects that are due; then it calls WhenDestroyed, lets
 * Hooks forget the components and deletes them before the objects. TreeChanged raises a version by
 * which NumberTree tells whether its numbering still holds.
 */
#include "engine/scene/Scene.h"

#include <utility>

#include "base/GameTime.h"
#include "engine/scene/Hooks.h"

// References to vectors on the heap, which the destruction of statics at exit leaves alone.
std::vector<GameObject*>& Scene::roots = *new std::vector<GameObject*>;
std::vector<GameObject*>& Scene::endedObjects = *new std::vector<GameObject*>;
std::vector<Component*>& Scene::endedComponents = *new std::vector<Component*>;

namespace {

struct DelayedEnd {
    Ref<GameObject> object;
    double time;
};
std::vector<DelayedEnd> delayedEnds;

uint32_t treeVersion = 1;
// Differs from treeVersion at first, so the first NumberTree does its work.
uint32_t numberedVersion = 0;

}  // namespace

const std::vector<GameObject*>& Scene::GetRoots() {
    return roots;
}
uint32_t Scene::GetTreeVersion() {
    return treeVersion;
}
void Scene::TreeChanged() {
    ++treeVersion;
}

Ref<GameObject> Scene::Find(const std::string& name) {
    auto hasName = [&](const GameObject& object) { return object.GetName() == name; };
    for (const GameObject* root : roots)
        if (const GameObject* found = root->FindInTree(false, hasName)) return const_cast<GameObject*>(found);
    return nullptr;
}

void Scene::NumberTree() {
    if (numberedVersion == treeVersion) return;
    numberedVersion = treeVersion;
    uint32_t number = 0;
    auto count = [&](auto& self, const GameObject* object) -> void {
        // A parent comes before its children, and a whole branch before the next: root A with
        // children B and C, then root D, get 1, 2, 3 and 4.
        object->hierarchyOrder = ++number;
        for (const GameObject* child : object->children)
            self(self, child);
    };
    for (const GameObject* root : roots)
        count(count, root);
}

void Scene::DestroyLater(GameObject* object, float seconds) {
    delayedEnds.push_back({object, GameTime::GetTime() + seconds});
}

void Scene::DestroyDue() {
    // The hooks may add more while it goes on.
    for (size_t i = 0; i < delayedEnds.size(); ++i) {
        // A copy, because Destroy may lead to DestroyLater, which can move the contents of
        // delayedEnds.
        Ref<GameObject> object = delayedEnds[i].object;
        if (object && GameTime::GetTime() >= delayedEnds[i].time) object->Destroy();
    }
    std::erase_if(delayedEnds, [](const DelayedEnd& end) { return !end.object; });
}

void Scene::BuryDestroyed() {
    if (!delayedEnds.empty()) DestroyDue();
    // A destructor may destroy more.
    while (!endedObjects.empty() || !endedComponents.empty()) {
        TellDestroyed();
        Hooks::ForgetDestroyed();
        // The exchange empties the list before the first delete, so whatever a destructor adds
        // lands in the new list and waits for the next round.
        for (Component* component : std::exchange(endedComponents, {}))
            delete component;
        for (GameObject* object : std::exchange(endedObjects, {}))
            delete object;
    }
}

void Scene::TellDestroyed() {
    auto say = [](Component* component) {
        if (!component->isCreated) return;
        // Cleared before the call, so that a component reached twice, by itself and below an ended
        // object, is told once.
        component->isCreated = false;
        CallHook(*component, "WhenDestroyed", [&] { component->WhenDestroyed(); });
    };
    auto sayBelow = [&](auto& self, GameObject* object) -> void {
        for (size_t i = 0; i < object->components.size(); ++i)
            say(object->components[i]);
        for (size_t i = 0; i < object->children.size(); ++i)
            self(self, object->children[i]);
    };
    // The hooks may destroy more; everything stays in memory until the last one has run.
    for (size_t i = 0, j = 0; i < endedComponents.size() || j < endedObjects.size();) {
        if (i < endedComponents.size())
            say(endedComponents[i++]);
        else
            sayBelow(sayBelow, endedObjects[j++]);
    }
}

void Scene::Clear() {
    // Relies on Destroy taking the object out of roots. The outer loop is there because hooks and
    // destructors may create new roots during the burial.
    while (!roots.empty()) {
        while (!roots.empty())
            roots.back()->Destroy();
        BuryDestroyed();
    }
    BuryDestroyed();
    delayedEnds.clear();
}
