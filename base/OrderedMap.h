#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <vector>

#include "base/Error.h"

// A map that keeps its entries in the order in which their keys were first added. Rows, records and JSON
// members rely on that order. Adding an entry may move the others in memory. One thread at a time, even for
// reading: a look-up in a large map may build its index.
template <class K, class V>
class OrderedMap {
public:
    using Entry = std::pair<K, V>;
    // Texts are looked up by view, so that a literal costs no copy.
    using Key = std::conditional_t<std::is_same_v<K, std::string>, std::string_view, K>;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<Entry> list) {
        for (const Entry& entry : list)
            (*this)[entry.first] = entry.second;
    }

    V* Find(const Key& key) {
        size_t at = Locate(key);
        return at == none ? nullptr : &entries[at].second;
    }
    const V* Find(const Key& key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    bool Contains(const Key& key) const { return Locate(key) != none; }
    V& operator[](const Key& key) {
        size_t at = Locate(key);
        if (at != none) return entries[at].second;
        entries.emplace_back(K(key), V());
        if (!index.empty()) index.emplace(entries.back().first, entries.size() - 1);
        return entries.back().second;
    }
    V& At(const Key& key) {
        V* value = Find(key);
        if (!value) throw Error("The given key was not present in the dictionary.");
        return *value;
    }
    const V& At(const Key& key) const { return const_cast<OrderedMap*>(this)->At(key); }
    bool Remove(const Key& key) {
        size_t at = Locate(key);
        if (at == none) return false;
        entries.erase(entries.begin() + ptrdiff_t(at));
        index.clear();
        return true;
    }
    void Clear() {
        entries.clear();
        index.clear();
    }

    size_t Count() const { return entries.size(); }
    bool IsEmpty() const { return entries.empty(); }
    const Entry& EntryAt(size_t position) const { return entries.at(position); }
    Entry& EntryAt(size_t position) { return entries.at(position); }

    auto begin() { return entries.begin(); }
    auto end() { return entries.end(); }
    auto begin() const { return entries.begin(); }
    auto end() const { return entries.end(); }
    bool operator==(const OrderedMap& other) const { return entries == other.entries; }

private:
    static constexpr size_t none = size_t(-1);
    static constexpr size_t smallCount = 12;

    struct Hash {
        using is_transparent = void;
        size_t operator()(const Key& key) const { return std::hash<Key>()(key); }
    };
    struct Equal {
        using is_transparent = void;
        bool operator()(const Key& a, const Key& b) const { return a == b; }
    };

    size_t Locate(const Key& key) const {
        if (entries.size() <= smallCount) {
            for (size_t i = 0; i < entries.size(); ++i)
                if (Key(entries[i].first) == key) return i;
            return none;
        }
        if (index.empty())
            for (size_t i = 0; i < entries.size(); ++i)
                index.emplace(entries[i].first, i);
        auto found = index.find(key);
        return found == index.end() ? none : found->second;
    }

    std::vector<Entry> entries;
    mutable std::unordered_map<K, size_t, Hash, Equal> index;  // only while there are many entries
};
