#pragma once

#include <algorithm>
#include <optional>
#include <utility>
#include <vector>

#include "base/Error.h"

// A map in the order in which its entries came, which also serves as a queue. Push puts an entry at the front
// and Pop takes the last one, so entries come out of Pop in the order in which they were pushed.
template <class K, class V>
class DictionaryEX {
public:
    struct KeyValueData {
        K key;
        V value;
    };
    using Entry = std::optional<KeyValueData>;

    DictionaryEX() = default;
    explicit DictionaryEX(int capacity) { Init(capacity); }
    template <class Map>
    requires requires(const Map& map) { map.begin()->second; }
    explicit DictionaryEX(const Map& dicData) {
        for (const auto& [key, value] : dicData)
            Add(key, value);
    }
    // Empties it, with room for that many entries.
    void Init(int capacity) {
        Clear();
        keys.reserve(size_t(std::max(capacity, 0)));
        values.reserve(keys.capacity());
    }

    const std::vector<K>& GetKeys() const { return keys; }
    const std::vector<V>& GetValues() const { return values; }
    int GetCount() const { return int(keys.size()); }

    // -1 when absent.
    int IndexOfKey(const K& k) const { return IndexOf(keys, k); }
    int IndexOfValue(const V& v) const { return IndexOf(values, v); }
    bool ContainsKey(const K& k) const { return IndexOfKey(k) >= 0; }
    bool ContainsValue(const V& v) const { return IndexOfValue(v) >= 0; }

    // The value of a key that is there; an error otherwise. It never adds.
    V& operator[](const K& k) { return values[Require(k)]; }
    const V& operator[](const K& k) const { return values[Require(k)]; }

    // False, and nothing happens, when the key is there already.
    bool Add(const K& k, const V& v) { return Insert(keys.size(), k, v); }
    void Enqueue(const K& k, const V& v) { Add(k, v); }
    bool Push(const K& k, const V& v) { return Insert(0, k, v); }

    bool Remove(const K& k) { return RemoveAt(IndexOfKey(k)); }
    bool RemoveAt(int index) {
        if (index < 0 || index >= GetCount()) return false;
        keys.erase(keys.begin() + index);
        values.erase(values.begin() + index);
        return true;
    }
    void Clear() {
        keys.clear();
        values.clear();
    }

    // The first entry, and the last one; an empty Entry when there is none.
    Entry QueuePeek() const { return At(0); }
    Entry StackPeek() const { return At(GetCount() - 1); }
    Entry Dequeue() { return Take(0); }
    Entry Pop() { return Take(GetCount() - 1); }

private:
    template <class T>
    static int IndexOf(const std::vector<T>& list, const T& item) {
        const auto found = std::find(list.begin(), list.end(), item);
        return found == list.end() ? -1 : int(found - list.begin());
    }
    size_t Require(const K& k) const {
        const int index = IndexOfKey(k);
        if (index < 0) throw Error("Index was out of range.");
        return size_t(index);
    }
    bool Insert(size_t index, const K& k, const V& v) {
        if (ContainsKey(k)) return false;
        keys.insert(keys.begin() + ptrdiff_t(index), k);
        values.insert(values.begin() + ptrdiff_t(index), v);
        return true;
    }
    Entry At(int index) const {
        if (index < 0 || index >= GetCount()) return std::nullopt;
        const auto place = size_t(index);
        return KeyValueData{keys[place], values[place]};
    }
    Entry Take(int index) {
        Entry entry = At(index);
        RemoveAt(index);
        return entry;
    }

    std::vector<K> keys;
    std::vector<V> values;
};
