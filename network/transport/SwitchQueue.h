#pragma once

#include <deque>
#include <mutex>
#include <utility>

// A queue from many threads to one. Producers push under a lock; the consumer switches the two halves and
// then takes what there is without one.
template <class T>
class SwitchQueue {
public:
    void Push(T item) {
        std::lock_guard lock(mutex);
        mProduceQueue.push_back(std::move(item));
    }

    // For the consumer only.
    void Switch() {
        std::lock_guard lock(mutex);
        std::swap(mConsumeQueue, mProduceQueue);
    }
    bool Empty() const { return mConsumeQueue.empty(); }
    T Pop() {
        T item = std::move(mConsumeQueue.front());
        mConsumeQueue.pop_front();
        return item;
    }
    void Clear() {
        std::lock_guard lock(mutex);
        mConsumeQueue.clear();
        mProduceQueue.clear();
    }

private:
    std::mutex mutex;  // of the producing half
    std::deque<T> mProduceQueue;
    std::deque<T> mConsumeQueue;
};
