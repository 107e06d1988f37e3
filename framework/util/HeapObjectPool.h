#pragma once

#include <string>
#include <type_traits>
#include <vector>

#include "base/OrderedMap.h"
#include "base/Ptr.h"
#include "base/Value.h"

// A record that wants to know when it is taken from a free list and given back.
class IHeapObjectInterface {
public:
    virtual ~IHeapObjectInterface() = default;
    virtual void OnInit() {}  // newly made
    virtual void OnPop() {}   // taken out, new or used
    virtual void OnPush() {}  // given back
};

// A free list of plain records, one per class, for those that are made and dropped all the time.
template <class T>
class HeapObjectPool {
public:
    static Ptr<T> GetObject() {
        Ptr<T> object;
        if (s_pool.empty()) {
            object = MakePtr<T>();
            if constexpr (std::is_base_of_v<IHeapObjectInterface, T>) object->OnInit();
        } else {
            object = std::move(s_pool.back());
            s_pool.pop_back();
        }
        if constexpr (std::is_base_of_v<IHeapObjectInterface, T>) object->OnPop();
        return object;
    }

    // Each object is given back once, by the last one who uses it.
    static void PutObject(const Ptr<T>& object) {
        if constexpr (std::is_base_of_v<IHeapObjectInterface, T>) object->OnPush();
        s_pool.push_back(object);
    }

    static int GetCount() { return int(s_pool.size()); }

private:
    inline static std::vector<Ptr<T>> s_pool;
};

using SODict = OrderedMap<std::string, Value>;

inline Ptr<SODict> GetSODict() {
    return HeapObjectPool<SODict>::GetObject();
}
inline void PutSODict(const Ptr<SODict>& dict) {
    dict->Clear();
    HeapObjectPool<SODict>::PutObject(dict);
}
