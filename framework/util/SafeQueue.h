#pragma once

#include <algorithm>
#include <deque>
#include <mutex>
#include <utility>
#include <vector>

// A queue between threads: every operation holds its lock.
template <class T>
class SafeQueue {
public:
    size_t Count() const {
        std::lock_guard guard(lock);
        return items.size();
    }
    void Enqueue(T item) {
        std::lock_guard guard(lock);
        items.push_back(std::move(item));
    }
    // Gives false, and a result without content, when the queue is empty.
    bool TryDequeue(T& item) {
        std::lock_guard guard(lock);
        if (items.empty()) {
            item = T();
            return false;
        }
        item = std::move(items.front());
        items.pop_front();
        return true;
    }
    bool TryDequeueAll(std::vector<T>& taken) { return TryDequeueNum(taken, size_t(-1)); }
    // The oldest items, as many as wanted or there are.
    bool TryDequeueNum(std::vector<T>& taken, size_t maxGetNum) {
        std::lock_guard guard(lock);
        const auto end = items.begin() + ptrdiff_t(std::min(items.size(), maxGetNum));
        taken.assign(std::make_move_iterator(items.begin()), std::make_move_iterator(end));
        items.erase(items.begin(), end);
        return !taken.empty();
    }
    void Clear() {
        std::lock_guard guard(lock);
        items.clear();
    }

private:
    mutable std::mutex lock;
    std::deque<T> items;
};
