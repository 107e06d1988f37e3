#pragma once

#include <map>
#include <string>

#include "engine/scene/GameObject.h"

// Hands out scene objects made from templates, and parks them for the next request instead of destroying
// them: cards, rows, monsters, effects. A template is named, or is itself an object, such as the hidden row
// of a list; the latter's copies are pooled by its path, so two windows may both have a row called Item.
//
//     Ref<GameObject> card = GameObjectManager::CreateGameObjectByPool("CardFace", parent);
//     ...
//     GameObjectManager::DestroyGameObjectByPool(card);
//
// An object keeps its place in the world when it is handed out, so its user places it. Delayed calls and
// tweens that belong to an earlier use of the object lapse.
class GameObjectManager {
public:
    using Objects = std::map<int, Ref<GameObject>>;  // by instance id
    using Pools = std::map<std::string, Objects>;    // by template

    // Always a new object.
    static Ref<GameObject> CreateGameObject(const std::string& name, const Ref<GameObject>& parent = nullptr,
                                            bool isSetActive = true);
    static Ref<GameObject> CreateGameObject(const Ref<GameObject>& prefab,
                                            const Ref<GameObject>& parent = nullptr, bool isSetActive = true);
    // A parked one when there is one.
    static Ref<GameObject> CreateGameObjectByPool(const std::string& name,
                                                  const Ref<GameObject>& parent = nullptr,
                                                  bool isSetActive = true);
    static Ref<GameObject> CreateGameObjectByPool(const Ref<GameObject>& prefab,
                                                  const Ref<GameObject>& parent = nullptr,
                                                  bool isSetActive = true);

    // Parks it, now or in so many seconds. With isSetInactive false it stays switched on, far outside the
    // view: for objects that are costly to switch on.
    static void DestroyGameObjectByPool(const Ref<GameObject>& go, bool isSetInactive = true);
    static void DestroyGameObjectByPool(const Ref<GameObject>& go, float time);
    // Ends it for good.
    static void DestroyGameObject(const Ref<GameObject>& go);

    // Ends all parked objects, or those of one template.
    static void CleanPool();
    static void CleanPoolByName(const std::string& name);

    // Whether there are parked or handed-out objects of the template.
    static bool IsExist(const std::string& objectName);
    static bool IsExist(const Ref<GameObject>& go);
    static const Pools& GetCreatePool() { return createPools; }
    static const Pools& GetRecyclePool() { return recyclePools; }
    static Ref<GameObject> GetPoolParent();

    static const Vector3 s_OutOfRange;

private:
    // What the pool remembers of each object that it made.
    struct Origin {
        std::string key;   // of its pools
        std::string name;  // of its template
        bool tookLoad = false;
    };

    static Ref<GameObject> GetNewObject(bool isAlwaysNew, const std::string& objName,
                                        const Ref<GameObject>& prefab, const Ref<GameObject>& parent,
                                        bool isSetActive);
    static Ref<GameObject> NewGameObject(const std::string& gameObjectName, const Ref<GameObject>& parent);
    static Ref<GameObject> ObjectInstantiate(const Ref<GameObject>& prefab, const Ref<GameObject>& parent);
    static Ref<GameObject> TakeParked(const std::string& key);
    static std::string GetKey(const GameObject& go);
    static void EndParked(const Objects& objects);
    static void GiveLoadBack(int id);
    static void ForgetDestroyed();

    static Pools createPools;   // handed out
    static Pools recyclePools;  // parked
    static std::map<int, Origin> origins;
    static Ref<GameObject> s_poolParent;
};
