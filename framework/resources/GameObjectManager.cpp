/*
 * Hands out game objects by resource name or prefab and takes them back for reuse. createPools
 * holds the objects in use and recyclePools the parked ones, both by key and instance id; origins
 * remembers how an object was made and whether a load of its resource was taken for it. Fetching
 * tries the parked objects first unless a new one is asked for, parking moves an object from one
 * map to the other, and ending it removes it from both and gives its load back. Objects with a
 * PoolObject get a hook at these steps.
 */
#include "framework/resources/GameObjectManager.h"

#include <algorithm>

#include "base/Logger.h"
#include "base/PlainText.h"
#include "engine/assets/Template.h"
#include "framework/resources/AssetsUnloadHandler.h"
#include "framework/resources/PoolObject.h"
#include "framework/resources/ResourceManager.h"
#include "framework/util/time/Timer.h"

const Vector3 GameObjectManager::s_OutOfRange(9000, 9000, 9000);
GameObjectManager::Pools GameObjectManager::createPools;
GameObjectManager::Pools GameObjectManager::recyclePools;
std::map<int, GameObjectManager::Origin> GameObjectManager::origins;
Ref<GameObject> GameObjectManager::s_poolParent;

static std::string TemplateName(const GameObject& go) {
    return PlainText::Replace(go.GetName(), "(Clone)", "");
}

static bool HasAny(const GameObjectManager::Pools& pools, const std::string& key) {
    auto pool = pools.find(key);
    return pool != pools.end() && !pool->second.empty();
}

// Calls that waited for an earlier use of the object, or of anything on it, lapse.
static void RenewTree(GameObject& go) {
    go.Renew();
    for (Component* component : go.GetComponents())
        component->Renew();
    for (GameObject* child : go.GetChildren())
        RenewTree(*child);
}

template <class F>
static void CallHook(const Ref<GameObject>& go, const char* operation, F hook) {
    Ref<PoolObject> pooled = go ? go->GetComponent<PoolObject>() : nullptr;
    if (pooled) Guard(std::string(operation) + " Error: ", [&] { hook(*pooled); });
}

// --- Handing out

Ref<GameObject> GameObjectManager::CreateGameObject(const std::string& name, const Ref<GameObject>& parent,
                                                    bool isSetActive) {
    return GetNewObject(true, name, nullptr, parent, isSetActive);
}
Ref<GameObject> GameObjectManager::CreateGameObject(const Ref<GameObject>& prefab,
                                                    const Ref<GameObject>& parent, bool isSetActive) {
    return GetNewObject(true, "", prefab, parent, isSetActive);
}
Ref<GameObject> GameObjectManager::CreateGameObjectByPool(const std::string& name,
                                                          const Ref<GameObject>& parent, bool isSetActive) {
    return GetNewObject(false, name, nullptr, parent, isSetActive);
}
Ref<GameObject> GameObjectManager::CreateGameObjectByPool(const Ref<GameObject>& prefab,
                                                          const Ref<GameObject>& parent, bool isSetActive) {
    return GetNewObject(false, "", prefab, parent, isSetActive);
}

Ref<GameObject> GameObjectManager::GetNewObject(bool isAlwaysNew, const std::string& objName,
                                                const Ref<GameObject>& prefab, const Ref<GameObject>& parent,
                                                bool isSetActive) {
    if (objName.empty() && !prefab) throw Error("CreateGameObject error : prefab  is null");
    // A prefab that the pool made itself has a key already, and GetKey passes it on, so its copies
    // share its pool.
    const std::string key = objName.empty() ? GetKey(*prefab) : objName;
    Ref<GameObject> go = isAlwaysNew ? nullptr : TakeParked(key);
    if (go) {
        RenewTree(*go);
    } else {
        // A load is taken just for objects made by name. It belongs to the object until that is
        // destroyed, also while it is parked.
        const bool tookLoad = !objName.empty();
        go = tookLoad ? NewGameObject(key, parent) : ObjectInstantiate(prefab, parent);
        origins[go->GetInstanceId()] = {key, go->GetName(), tookLoad};
        CallHook(go, "GetNewObject", [](PoolObject& pooled) { pooled.OnCreate(); });
    }
    createPools[key][go->GetInstanceId()] = go;
    static size_t nextLook = 1000;
    // Looks for destroyed objects only now and then, as it walks all of createPools. If 700
    // origins remain, the next look comes at 1400; if 300 remain, at 1000.
    if (origins.size() >= nextLook) {
        ForgetDestroyed();
        nextLook = std::max<size_t>(1000, origins.size() * 2);
    }
    // A reused object counts as a use of its asset too, although nothing was loaded for it.
    AssetsUnloadHandler::MarkUseAssets(key);
    CallHook(go, "GetNewObject", [](PoolObject& pooled) { pooled.OnFetch(); });
    if (!go) return nullptr;  // its own hook ended it
    if (go->GetParent() != parent.Get()) go->SetParent(parent);
    if (isSetActive) go->SetActive(true);
    return go;
}

Ref<GameObject> GameObjectManager::NewGameObject(const std::string& gameObjectName,
                                                 const Ref<GameObject>& parent) {
    Ptr<Template> prefab = ResourceManager::Load<Template>(gameObjectName);
    if (!prefab) throw Error("CreateGameObject error dont find :" + gameObjectName);
    // Load has counted a use that no object holds yet. If cloning fails, no origin will ever give
    // it back, so it is done here.
    try {
        return ObjectInstantiate(prefab->GetModel(), parent);
    } catch (...) {
        ResourceManager::DestoryAssetsCounter(gameObjectName);
        throw;
    }
}

Ref<GameObject> GameObjectManager::ObjectInstantiate(const Ref<GameObject>& prefab,
                                                     const Ref<GameObject>& parent) {
    Ref<GameObject> go = prefab->Clone(parent);
    go->SetName(TemplateName(*prefab));
    return go;
}

Ref<GameObject> GameObjectManager::TakeParked(const std::string& key) {
    auto pool = recyclePools.find(key);
    if (pool == recyclePools.end()) return nullptr;
    Ref<GameObject> go;
    while (!go && !pool->second.empty()) {
        // Copied out, because the next line erases the entry. The lowest instance id goes first,
        // and entries whose object is gone are used up until a living one turns up or the pool is
        // empty.
        auto [id, parked] = *pool->second.begin();
        pool->second.erase(pool->second.begin());
        go = parked;
        if (!go) GiveLoadBack(id);  // somebody destroyed it while it was parked
    }
    if (pool->second.empty()) recyclePools.erase(pool);
    return go;
}

// Below the nearest object that the pool made, names tell the way: every copy of a window has the same rows.
std::string GameObjectManager::GetKey(const GameObject& go) {
    // For a "Row(Clone)" under "List", in a window made with the key "Shop", this gives
    // "Shop/List/Row". The climb stops at the first object with an origin, or at the root.
    if (auto origin = origins.find(go.GetInstanceId()); origin != origins.end()) return origin->second.key;
    const std::string name = TemplateName(go);
    return go.GetParent() ? GetKey(*go.GetParent()) + "/" + name : name;
}

// --- Parking

void GameObjectManager::DestroyGameObjectByPool(const Ref<GameObject>& object, bool isSetInactive) {
    Ref<GameObject> go = object;  // the caller may keep it in what is being parked
    if (!go) return;
    const int id = go->GetInstanceId();
    auto made = origins.find(id);
    const bool isOwn = made != origins.end();
    // An object that the pool didn't make gets an origin without a load. It is parked like the
    // others and can be handed out later; the error at the end just reports it.
    if (!isOwn) made = origins.emplace(id, Origin{TemplateName(*go), TemplateName(*go), false}).first;
    // A copy, because the OnRecycle hook may end the object and erase its origin, while the last
    // line still needs the name.
    const Origin origin = made->second;

    Objects& parked = recyclePools[origin.key];
    // Already parked: nothing more may happen, or the hook would run twice for one use.
    if (!parked.emplace(id, go).second) {
        Logger::Error("DestroyGameObjectByPool:-> Repeat Destroy GameObject !" + go->GetName());
        return;
    }
    if (isOwn) createPools[origin.key].erase(id);
    // An object parked while active is moved far away instead. Fetching doesn't move it back, so
    // whoever gets it must place it.
    if (isSetInactive)
        go->SetActive(false);
    else
        go->SetPosition(s_OutOfRange);
    go->SetName(origin.name);
    go->SetParent(GetPoolParent());
    CallHook(go, "OnRecycle", [](PoolObject& pooled) { pooled.OnRecycle(); });
    if (!isOwn) Logger::Error("创建池不存在GameObject：" + origin.name + " 不能回收！");
}

void GameObjectManager::DestroyGameObjectByPool(const Ref<GameObject>& go, float time) {
    if (!go) return;
    // If the object is parked by hand before the time is up, the check leaves it alone and no
    // repeat is logged. If it has been handed out again by then, RenewTree has made the lease
    // lapse, so its new user doesn't lose it.
    Timer::DelayCallBack(Lease(go), time, [go] {
        auto pool = recyclePools.find(GetKey(*go));
        const bool isParked = pool != recyclePools.end() && pool->second.contains(go->GetInstanceId());
        if (!isParked) DestroyGameObjectByPool(go, true);
    });
}

Ref<GameObject> GameObjectManager::GetPoolParent() {
    // Made on first use, and again if the old one has been destroyed.
    if (!s_poolParent) s_poolParent = GameObject::Create("ObjectPool");
    return s_poolParent;
}

// --- Ending

void GameObjectManager::DestroyGameObject(const Ref<GameObject>& object) {
    Ref<GameObject> go = object;
    if (!go) return;
    const int id = go->GetInstanceId();
    // Id and key are read before the hook, which may end the object; the pools and the load still
    // have to be put in order then.
    const std::string key = GetKey(*go);
    CallHook(go, "OnObjectDestroy", [](PoolObject& pooled) { pooled.OnObjectDestroy(); });
    for (Pools* pools : {&createPools, &recyclePools}) {
        auto pool = pools->find(key);
        if (pool == pools->end()) continue;
        pool->second.erase(id);
        if (pool->second.empty()) pools->erase(pool);
    }
    GiveLoadBack(id);
    if (go) go->Destroy();
}

void GameObjectManager::GiveLoadBack(int id) {
    auto origin = origins.find(id);
    if (origin == origins.end()) return;
    const Origin ended = origin->second;
    // Erased before the load is given back, so a second call for the same id finds nothing and the
    // load can't be returned twice.
    origins.erase(origin);
    if (ended.tookLoad) ResourceManager::DestoryAssetsCounter(ended.key, 1);
}

void GameObjectManager::EndParked(const Objects& objects) {
    // Callers take these objects out of recyclePools first, so hooks may change the pools during
    // the loop. The load goes back by id, even if the object itself is gone.
    for (const auto& [id, go] : objects) {
        CallHook(go, "OnObjectDestroy", [](PoolObject& pooled) { pooled.OnObjectDestroy(); });
        GiveLoadBack(id);
        if (go) go->Destroy();
    }
}

// Objects may also end with their parent, without a word to the pool.
void GameObjectManager::ForgetDestroyed() {
    for (auto pool = createPools.begin(); pool != createPools.end();) {
        for (auto entry = pool->second.begin(); entry != pool->second.end();) {
            if (entry->second) {
                ++entry;
                continue;
            }
            // The reference is empty by now, but the id is enough to find the origin and its load.
            GiveLoadBack(entry->first);
            entry = pool->second.erase(entry);
        }
        pool = pool->second.empty() ? createPools.erase(pool) : std::next(pool);
    }
}

void GameObjectManager::CleanPool() {
    ForgetDestroyed();
    // The map is emptied before the hooks run: what they park goes into a new map and isn't ended
    // here. Living objects in createPools stay.
    for (const auto& [key, objects] : std::exchange(recyclePools, {}))
        EndParked(objects);
}

void GameObjectManager::CleanPoolByName(const std::string& name) {
    Logger::Log("CleanPool :" + name);
    auto pool = recyclePools.find(name);
    if (pool != recyclePools.end()) {
        const Objects objects = std::move(pool->second);
        recyclePools.erase(pool);
        EndParked(objects);
    }
    // Parking leaves empty pools behind in createPools; one that still has objects in use is kept.
    if (auto live = createPools.find(name); live != createPools.end() && live->second.empty())
        createPools.erase(live);
}

// --- Asking

bool GameObjectManager::IsExist(const std::string& objectName) {
    if (objectName.empty()) {
        Logger::Error("GameObjectManager objectName is null!");
        return false;
    }
    // An entry whose object was destroyed from outside still counts until ForgetDestroyed or
    // TakeParked comes across it.
    return HasAny(recyclePools, objectName) || HasAny(createPools, objectName);
}
bool GameObjectManager::IsExist(const Ref<GameObject>& go) {
    return IsExist(go ? GetKey(*go) : "");
}
