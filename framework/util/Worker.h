#pragma once

#include <chrono>
#include <functional>
#include <mutex>
#include <thread>

// A background thread that repeats one step with a pause between. A step that fails is logged, and the worker
// goes on. When Stop returns, the step runs no more; it must not be called from within the step.
class Worker {
public:
    ~Worker() { Stop(); }

    // Does nothing while the worker runs.
    void Start(std::chrono::milliseconds pause, std::function<void()> step);
    void Stop();

private:
    std::mutex lock;
    std::jthread thread;
};
