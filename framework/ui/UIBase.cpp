/*
 * Gives an element access to its parts by name and records what it registers, so that it can all
 * be undone later. Init sets the identity, then builds the part table, then lets the subclass set
 * itself up. Listeners and tweens go into lists as they are added, and teardown empties a list
 * before it walks through it. That makes teardown repeatable and keeps the walk intact if a
 * callback changes the list.
 */
#include "framework/ui/UIBase.h"

#include <algorithm>
#include <unordered_set>

#include "base/Logger.h"
#include "engine/ui/Canvas.h"
#include "framework/ui/input/InputUIEventProxy.h"
#include "framework/ui/tween/AnimSystem.h"

// --- Identity

const std::string& UIBase::GetUIName() {
    // The name is taken from the object at first use and then kept, so renaming the object later
    // does not change the event key.
    if (m_UIName.empty()) m_UIName = GetGameObject()->GetName();
    return m_UIName;
}

std::string UIBase::GetUIEventKey() {
    return GetUIName() + "@" + std::to_string(m_UIID);
}

// --- Lifecycle

void UIBase::Init(const std::string& UIEventKey, int id) {
    // Nested elements carry the key of their owner. With the key "ShopWindow@0", an object
    // "RankItem" and id 2, the name becomes "ShopWindow@0_RankItem" and the event key
    // "ShopWindow@0_RankItem@2".
    if (!UIEventKey.empty()) m_UIName = UIEventKey + "_" + GetGameObject()->GetName();
    m_UIID = id;
    m_canvas = GetGameObject()->GetComponent<Canvas>();
    CreateObjectTable();
    OnInit();
}

// Listeners, sprites and life components are left alone, so a closed window can be opened again.
// Tweens stop before the items they may be moving are released.
void UIBase::CleanUp() {
    CleanAnim();
    CleanItem(true);
    CleanModelShowCameraList();
}

// Listeners go early, so that no event reaches a half-dismantled element. When OnUIDestroy runs,
// the tweens, items and sprites are already released, but the nested life components still exist.
// The Guard around it lets those be disposed even if the hook throws.
void UIBase::Dispose() {
    ClearGuideModel();
    RemoveAllListener();
    CleanUp();
    ClearLoadSprite();
    Guard("UIBase Dispose Exception -> UIEventKey: " + GetUIEventKey() + " Exception: ",
          [&] { OnUIDestroy(); });
    DisposeLifeComponent();
}

void UIBase::AddLifeCycleComponent(const Ref<UILifeCycleInterface>& comp) {
    // The id is the position in the list, counted from 0. A component whose Init throws is not
    // added, and so is not disposed from here either.
    comp->Init(GetUIEventKey(), int(m_lifeComponent.size()));
    m_lifeComponent.push_back(comp);
}

void UIBase::DisposeLifeComponent() {
    // Each component has a Guard of its own, so one that fails does not keep the rest from being
    // disposed.
    for (const Ref<UILifeCycleInterface>& comp : std::exchange(m_lifeComponent, {}))
        if (comp)
            Guard("UIBase DisposeLifeComponent Exception -> UIEventKey: " + GetUIEventKey() + " Exception: ",
                  [&] { comp->Dispose(); });
}

// --- Parts

// All named objects down to the next element, that one included. Of equal names the first counts; the others
// are only there for the lives of their own.
static void CollectParts(const GameObject& above, std::unordered_set<std::string>& names,
                         std::vector<Ref<GameObject>>& parts) {
    for (GameObject* object : above.GetChildren()) {
        // The insert has to come first in this test: it also records the name of an object that
        // gets in only for its life component. The set is shared by the whole walk, which visits a
        // parent before its children and finishes one branch before the next; that order decides
        // which of equal names is first.
        if (names.insert(object->GetName()).second || object->GetComponent<UILifeCycleInterface>())
            parts.emplace_back(object);
        // The inside of a nested element is its own business. With children "Icon" and an element
        // "Row" that holds another "Icon", the list gets the outer "Icon" and "Row", and the inner
        // one is never visited.
        if (!object->GetComponent<UIBase>()) CollectParts(*object, names, parts);
    }
}

void UIBase::CreateObjectTable() {
    // A list that is already filled, by the template or by an earlier call, is used as it stands.
    // Objects added to the hierarchy afterwards are therefore not picked up.
    if (m_objectList.empty()) {
        std::unordered_set<std::string> names;
        CollectParts(*GetGameObject(), names, m_objectList);
    }
    m_objects.clear();
    // Cached components may belong to objects that the new table no longer names.
    m_cachedParts.clear();
    for (size_t i = 0; i < m_objectList.size(); i++) {
        const Ref<GameObject>& object = m_objectList[i];
        // Empty entries are reported by index and left out of the table. As emplace does not
        // overwrite, the first object of a name stays, and a repeat is an error only if it has no
        // life component to justify it.
        if (!object)
            Logger::Warning(Concat(GetGameObject()->GetName(), " m_objectList[", i, "] is Null !"));
        else if (!m_objects.emplace(object->GetName(), object).second &&
                 !object->GetComponent<UILifeCycleInterface>())
            Logger::Error("CreateObjectTable ContainsKey ->" + object->GetName() + "<-");
    }
}

void UIBase::ClearObject() {
    // Has to come before the sort, which reads the name of every entry.
    std::erase(m_objectList, nullptr);
    // Stable, so that objects of equal name keep their order and the same one still wins in the
    // table.
    std::stable_sort(m_objectList.begin(), m_objectList.end(),
                     [](const auto& a, const auto& b) { return a->GetName() < b->GetName(); });
    std::vector<Ref<GameObject>> once;
    // Compares objects, not names: two objects called "Icon" both stay. Searching all kept entries
    // matters because equal names can interleave: A, B, A becomes A, B, where a check of
    // neighbours would miss the second A. The lookup table is not rebuilt here.
    for (const Ref<GameObject>& object : m_objectList)
        if (std::find(once.begin(), once.end(), object) == once.end()) once.push_back(object);
    m_objectList = std::move(once);
}

Ref<GameObject> UIBase::GetGameObject(const std::string& name) {
    // An empty table is taken as not built yet, so lookups work before Init too. For an element
    // without parts this collects again on each lookup.
    if (m_objects.empty()) CreateObjectTable();
    const auto found = m_objects.find(name);
    if (found == m_objects.end())
        throw Error("UIWindowBase GetGameObject error: " + GetUIName() + " dont find ->" + name + "<-");
    // Empty entries never enter the table, so this object has gone since it was built.
    if (!found->second)
        throw Error("UIWindowBase GetGameObject error: " + GetUIName() + " m_objects[" + name +
                    "] is null !!");
    return found->second;
}

// Unlike HaveObject, this builds the table when needed and counts a part whose object has gone as
// absent.
bool UIBase::GetHasGameObject(const std::string& name) {
    if (m_objects.empty()) CreateObjectTable();
    const auto found = m_objects.find(name);
    return found != m_objects.end() && found->second;
}

Component* UIBase::FindCachedPart(const std::string& name, const std::type_info& type) const {
    // One name can have several entries, one for each component type asked for. Entries whose
    // component has gone are passed over, so GetPart looks it up anew and adds a fresh entry
    // beside the old one. Types are compared by address; a miss costs only another lookup.
    for (auto [entry, end] = m_cachedParts.equal_range(name); entry != end; ++entry)
        if (entry->second.first == &type && entry->second.second) return entry->second.second.Get();
    return nullptr;
}

void UIBase::CachePart(const std::string& name, const std::type_info& type, Component* part) {
    m_cachedParts.insert({name, {&type, part}});
}

void UIBase::ThrowMissing(const std::string& name, const char* operation) {
    throw Error(GetUIName() + " " + operation + " ->" + name + "<- is Null !");
}

// --- Handlers

template <class T>
void UIBase::Keep(std::vector<Ptr<T>>& list, const Ptr<T>& record) {
    // Recorded only after it was added, so a failed registration leaves nothing in the list to
    // remove.
    record->AddListener();
    list.push_back(record);
}

void UIBase::AddOnClickListener(const std::string& buttonName,
                                const InputEventHandle<InputUIOnClickEvent>& callback,
                                const std::string& parm) {
    AddOnClickListenerByCreate(GetButton(buttonName), buttonName, callback, parm);
}

// The name is not looked up here, only recorded with the listener. Removal has to pass the same
// compName, callback and parm.
void UIBase::AddOnClickListenerByCreate(const Ref<Button>& button, const std::string& compName,
                                        const InputEventHandle<InputUIOnClickEvent>& callback,
                                        const std::string& parm) {
    Keep(m_OnClickEvents,
         InputUIEventProxy::GetOnClickListener(button, GetUIEventKey(), compName, parm, callback));
}

void UIBase::AddLongPressListener(const std::string& compName,
                                  const InputEventHandle<InputUILongPressEvent>& callback,
                                  const std::string& parm) {
    Keep(m_LongPressEvents, InputUIEventProxy::GetLongPressListener(
                                GetLongPressComp(compName), GetUIEventKey(), compName, parm, callback));
}

void UIBase::AddBeginDragListener(const std::string& compName,
                                  const InputEventHandle<InputUIOnBeginDragEvent>& callback,
                                  const std::string& parm) {
    Keep(m_BeginDragEvents, InputUIEventProxy::GetOnBeginDragListener(GetDragComp(compName), GetUIEventKey(),
                                                                      compName, parm, callback));
}

void UIBase::AddOnDragListener(const std::string& compName,
                               const InputEventHandle<InputUIOnDragEvent>& callback,
                               const std::string& parm) {
    Keep(m_DragEvents, InputUIEventProxy::GetOnDragListener(GetDragComp(compName), GetUIEventKey(), compName,
                                                            parm, callback));
}

void UIBase::AddEndDragListener(const std::string& compName,
                                const InputEventHandle<InputUIOnEndDragEvent>& callback,
                                const std::string& parm) {
    Keep(m_EndDragEvents, InputUIEventProxy::GetOnEndDragListener(GetDragComp(compName), GetUIEventKey(),
                                                                  compName, parm, callback));
}

void UIBase::AddEventListener(const GlobalEvent::EnumKey& EventEnum, const EventHandle& handle) {
    GlobalEvent::AddEvent(EventEnum, handle);
    m_EventListeners.push_back({EventEnum, handle});
}

void UIBase::AddEventListener(const std::string& eventKey, const EventHandle& handle) {
    GlobalEvent::AddEvent(eventKey, handle);
    // The key and the handle are captured by value, since the references end with this call.
    m_unsubscribers.push_back([eventKey, handle] { GlobalEvent::RemoveEvent(eventKey, handle); });
}

// By what it was registered for: the element may have got another name since.
template <class T, class Callback>
static Ptr<T> FindRecord(const std::vector<Ptr<T>>& list, const std::string& name, const Callback& callback,
                         const std::string& parm) {
    // All three have to match, so one button can have the same callback twice, with parm "1" and
    // with parm "2", and each can be removed by itself. Of identical registrations the earliest is
    // returned.
    for (const Ptr<T>& info : list)
        if (info->m_compName == name && info->m_parm == parm && info->callBack == callback) return info;
    return nullptr;
}

Ptr<InputButtonClickRegisterInfo> UIBase::GetClickRegisterInfo(
    const std::string& buttonName, const InputEventHandle<InputUIOnClickEvent>& callback,
    const std::string& parm) const {
    if (const auto info = FindRecord(m_OnClickEvents, buttonName, callback, parm)) return info;
    throw Error("GetClickRegisterInfo Exception not find RegisterInfo by " + buttonName + " parm " + parm);
}

Ptr<InputlongPressRegisterInfo> UIBase::GetLongPressRegisterInfo(
    const std::string& compName, const InputEventHandle<InputUILongPressEvent>& callback,
    const std::string& parm) const {
    if (const auto info = FindRecord(m_LongPressEvents, compName, callback, parm)) return info;
    throw Error("GetLongPressRegisterInfo Exception not find RegisterInfo by " + compName + " parm " + parm);
}

void UIBase::RemoveOnClickListener(const std::string& buttonName,
                                   const InputEventHandle<InputUIOnClickEvent>& callback,
                                   const std::string& parm) {
    // Throws before anything has changed if there is no such registration. The local pointer keeps
    // the record alive after it leaves the list, so that it can still remove its listener.
    const auto info = GetClickRegisterInfo(buttonName, callback, parm);
    std::erase(m_OnClickEvents, info);
    info->RemoveListener();
}

void UIBase::RemoveLongPressListener(const std::string& compName,
                                     const InputEventHandle<InputUILongPressEvent>& callback,
                                     const std::string& parm) {
    const auto info = GetLongPressRegisterInfo(compName, callback, parm);
    std::erase(m_LongPressEvents, info);
    info->RemoveListener();
}

template <class T>
static void RemoveListeners(std::vector<Ptr<T>>& list) {
    for (const Ptr<T>& info : std::exchange(list, {}))
        info->RemoveListener();
}

// Runs when a window closes and again from Dispose; the second time it finds just what was added
// in between.
void UIBase::RemoveAllListener() {
    for (const EventHandRegisterInfo& info : std::exchange(m_EventListeners, {}))
        info.RemoveListener();
    // An entry made by ListenTo refers to its delegate directly, so that delegate must still exist
    // now.
    for (const CallBack<>& remove : std::exchange(m_unsubscribers, {}))
        remove();
    RemoveListeners(m_OnClickEvents);
    RemoveListeners(m_LongPressEvents);
    RemoveListeners(m_DragEvents);
    RemoveListeners(m_BeginDragEvents);
    RemoveListeners(m_EndDragEvents);
}

// --- Tweens

Ptr<AnimData> UIBase::AddAnimData(const Ptr<AnimData>& animData) {
    // Drops finished tweens, so the list of a long-lived window does not keep growing. With three
    // recorded and two of them finished, it holds two after this call. The new one is added
    // unchecked, whether or not it is running yet.
    std::erase_if(animDataList, [](const Ptr<AnimData>& data) { return !AnimSystem::IsRunning(data); });
    animDataList.push_back(animData);
    return animData;
}

void UIBase::CleanAnim() {
    // A tween added while these are being stopped goes into the new list and keeps running.
    for (const Ptr<AnimData>& data : std::exchange(animDataList, {}))
        AnimSystem::StopAnim(data, false);
}
