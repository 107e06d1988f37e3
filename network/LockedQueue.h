/*
 * Guards a deque with one mutex; TakeOne reports an empty queue as nullopt instead of waiting.
 */
#pragma once

#include <deque>
#include <mutex>
#include <optional>
#include <utility>

// A queue that any thread may fill and empty.
template <class T>
class LockedQueue {
public:
    void Add(T item) {
        std::lock_guard lock(mutex);
        items.push_back(std::move(item));
    }
    std::optional<T> TakeOne() {
        std::lock_guard lock(mutex);
        if (items.empty()) return std::nullopt;
        std::optional<T> item = std::move(items.front());
        items.pop_front();
        return item;
    }
    std::deque<T> TakeAll() {
        std::lock_guard lock(mutex);
        // Swaps in an empty deque under the lock, so the caller walks the items without holding up
        // other threads.
        return std::exchange(items, {});
    }

private:
    std::mutex mutex;
    std::deque<T> items;
};
