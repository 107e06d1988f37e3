/*
 * Stores handlers per key and calls them synchronously when an event is dispatched. Enumeration
 * values, texts and classes have separate maps, each with one map for handlers that stay and one
 * for those used once; a dispatch serves the staying ones first. Handlers may add, remove and
 * dispatch while they are being called, so each path holds on to what it is calling, by a copy or
 * a Ptr, instead of relying on the map entry. The maps are shared and have no lock.
 */
#include "base/GlobalEvent.h"

#include <algorithm>

std::unordered_map<GlobalEvent::EnumKey, EventHandle, GlobalEvent::EnumKeyHash> GlobalEvent::mEventDic;
GlobalEvent::HandlerLists<GlobalEvent::EnumKey, GlobalEvent::EnumKeyHash> GlobalEvent::mUseOnceEventDic;
GlobalEvent::HandlerLists<std::string> GlobalEvent::m_stringEventDic;
GlobalEvent::HandlerLists<std::string> GlobalEvent::m_stringOnceEventDic;
// GetEventDispatcher casts an entry to TypeEventDispatcher<T> on the strength of its key alone, so
// these two maps must be filled only through it.
std::unordered_map<std::type_index, Ptr<GlobalEvent::EventDispatcher>> GlobalEvent::mTypeEventDic;
std::unordered_map<std::type_index, Ptr<GlobalEvent::EventDispatcher>> GlobalEvent::mTypeUseOnceEventDic;

bool GlobalEvent::HandlerList::Contains(const EventHandle& handle) const {
    return std::any_of(entries.begin(), entries.end(),
                       [&](const Entry& entry) { return entry.handle == handle; });
}

void GlobalEvent::HandlerList::Add(const EventHandle& handle) {
    // Numbers rise and are not reused, not even after Clear, because Call finds its place in the
    // list by them.
    entries.push_back({++lastNumber, handle});
}

void GlobalEvent::HandlerList::Remove(const EventHandle& handle) {
    const auto found = std::find_if(entries.begin(), entries.end(),
                                    [&](const Entry& entry) { return entry.handle == handle; });
    if (found != entries.end()) entries.erase(found);
}

// Looks for its place anew at each step, since a handler may change the vector and invalidate
// iterators. With entries 1, 2 and 3, if handler 1 removes 2 and adds another, the walk goes on
// with 3 and then 4: what is added on the way still runs in this dispatch.
void GlobalEvent::HandlerList::Call(const Values& args) const {
    for (uint64_t last = 0;;) {
        const auto next = std::find_if(entries.begin(), entries.end(),
                                       [&](const Entry& entry) { return entry.number > last; });
        if (next == entries.end()) return;
        last = next->number;
        // The handle is copied because the handler may remove its own entry while it runs.
        Guard("DispatchEvent Exception: ", [&, handle = next->handle] { handle(args); });
    }
}

// Duplicates are looked for in this one list only: a handler added to the same key both to stay
// and for one use is called twice by the next event.
template <class K, class H>
void GlobalEvent::AddTo(HandlerLists<K, H>& lists, const K& key, const std::string& keyText,
                        const EventHandle& handle) {
    auto& list = lists[key];
    // The look-up above leaves an empty Ptr for a new key. It is filled at once, as the other
    // methods use the lists without a check.
    if (!list) list = MakePtr<HandlerList>();
    if (list->Contains(handle))
        Logger::Warning("already existing EventType: " + keyText + " handle: EventHandle");
    else
        list->Add(handle);
}

// A dispatch that is under way walks the emptied list and ends.
template <class K, class H>
void GlobalEvent::Drop(HandlerLists<K, H>& lists, const K& key) {
    const auto found = lists.find(key);
    if (found == lists.end()) return;
    // Clearing comes before erasing, because a running dispatch holds the list by its own Ptr and
    // would otherwise go on through the old entries.
    found->second->Clear();
    lists.erase(found);
}

template <class K, class H>
void GlobalEvent::CallOnce(HandlerLists<K, H>& lists, const K& key, const Values& args) {
    const auto found = lists.find(key);
    if (found == lists.end()) return;
    // Keeps the list alive if a handler drops the key during the call.
    const Ptr<HandlerList> list = found->second;
    list->Call(args);
    // A handler may have dropped the key and begun a new list, which waits for the next event.
    const auto left = lists.find(key);
    // For example, a handler removes itself as the last one, which erases the key, and then
    // subscribes again: the key now has another list, and that one must stay.
    if (left != lists.end() && left->second == list) Drop(lists, key);
}

void GlobalEvent::AddEvent(const EnumKey& type, const EventHandle& handle, bool isUseOnce) {
    if (isUseOnce)
        AddTo(mUseOnceEventDic, type, type.ToText(), handle);
    else
        mEventDic[type] += handle;
}

void GlobalEvent::RemoveEvent(const EnumKey& type, const EventHandle& handle) {
    if (const auto once = mUseOnceEventDic.find(type); once != mUseOnceEventDic.end()) {
        once->second->Remove(handle);
        // An emptied list goes at once, so a later AddEvent begins a new one, which a dispatch
        // still under way doesn't reach.
        if (once->second->IsEmpty()) mUseOnceEventDic.erase(once);
    }
    if (const auto chain = mEventDic.find(type); chain != mEventDic.end()) chain->second -= handle;
}

void GlobalEvent::RemoveEvent(const EnumKey& type) {
    Drop(mUseOnceEventDic, type);
    // A chain that is already being called runs on to its end, because DispatchEvent calls a copy.
    mEventDic.erase(type);
}

void GlobalEvent::DispatchEvent(const EnumKey& type, const Values& args) {
    // The chain is copied, since a handler may erase this key or change its handlers. Such changes
    // count from the next event. One Guard surrounds the whole chain, so an error skips the rest
    // of it but not the handlers for one use below.
    if (const auto found = mEventDic.find(type); found != mEventDic.end())
        Guard("DispatchEvent Exception: ", [&, chain = found->second] { chain(args); });
    CallOnce(mUseOnceEventDic, type, args);
}

void GlobalEvent::AddEvent(const std::string& eventKey, const EventHandle& handle, bool isUseOnce) {
    AddTo(isUseOnce ? m_stringOnceEventDic : m_stringEventDic, eventKey, eventKey, handle);
}

void GlobalEvent::RemoveEvent(const std::string& eventKey, const EventHandle& handle) {
    // Emptied lists stay in the maps here; a dispatch simply finds nothing to call in them.
    for (auto* lists : {&m_stringEventDic, &m_stringOnceEventDic})
        if (const auto found = lists->find(eventKey); found != lists->end()) found->second->Remove(handle);
}

void GlobalEvent::RemoveEvent(const std::string& eventKey) {
    Drop(m_stringEventDic, eventKey);
    Drop(m_stringOnceEventDic, eventKey);
}

void GlobalEvent::DispatchEvent(const std::string& eventKey, const Values& args) {
    if (const auto found = m_stringEventDic.find(eventKey); found != m_stringEventDic.end()) {
        // Own Ptr, as a handler may remove the key while the list is being walked.
        const Ptr<HandlerList> list = found->second;
        list->Call(args);
    }
    CallOnce(m_stringOnceEventDic, eventKey, args);
}

void GlobalEvent::RemoveAllEvent() {
    // The lists are emptied before the maps let go of them, which ends dispatches that are walking
    // one. Handlers for one use of texts and all handlers by class are left in place.
    for (auto& [key, list] : m_stringEventDic)
        list->Clear();
    for (auto& [key, list] : mUseOnceEventDic)
        list->Clear();
    mUseOnceEventDic.clear();
    mEventDic.clear();
    m_stringEventDic.clear();
}

int GlobalEvent::GetHandlerCount() {
    size_t count = 0;
    const auto add = [&](const auto&... maps) {
        (std::ranges::for_each(maps, [&](const auto& entry) { count += entry.second->Count(); }), ...);
    };
    add(mUseOnceEventDic, m_stringEventDic, m_stringOnceEventDic, mTypeEventDic, mTypeUseOnceEventDic);
    // This map holds the chains themselves instead of pointers with a Count, so it can't join the
    // call above.
    for (const auto& [key, handle] : mEventDic)
        count += handle.Handlers().size();
    return int(count);
}
