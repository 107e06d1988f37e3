/*
 * Start wraps the reading of a picture, its coverage and its mipmaps into one task for a small
 * pool of workers, and keeps the task's future in Requests(). Finish, or a Start that leaves too
 * many requests, takes them from the front, waits for the future and runs the copy on the calling
 * thread. The workers' mutex guards only their task queue; Requests() has no lock, so Start,
 * Cancel and Finish belong on one thread.
 */
#include "engine/render/PictureLoader.h"

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <future>
#include <mutex>
#include <thread>
#include <utility>

#include "base/Logger.h"

namespace {

using Loaded = PictureLoader::Loaded;
using Task = std::packaged_task<Loaded()>;

class Workers {
public:
    // Never destroyed: the threads end with the process.
    static Workers& Get() {
        static Workers& workers = *new Workers;
        return workers;
    }

    void Add(Task task) {
        {
            const std::lock_guard lock(mutex);
            tasks.push_back(std::move(task));
        }
        hasTasks.notify_one();
    }

private:
    // hardware_concurrency may report 0, which gives -1 and is raised to one worker; eight cores
    // give 7, cut to 4.
    Workers() {
        // The main thread goes on meanwhile, and more than these would only wait for memory.
        const int count = std::clamp(int(std::thread::hardware_concurrency()) - 1, 1, 4);
        for (int i = 0; i < count; ++i)
            std::thread(&Workers::Work, this).detach();
    }

    void Work() {
        while (true) {
            std::unique_lock lock(mutex);
            hasTasks.wait(lock, [this] { return !tasks.empty(); });
            Task task = std::move(tasks.front());
            tasks.pop_front();
            // Unlocked before the task runs, or the workers would unpack one after another. What
            // the task throws is kept in its future and does not end the thread.
            lock.unlock();
            task();
        }
    }

    std::mutex mutex;
    std::condition_variable hasTasks;
    std::deque<Task> tasks;
};

struct Request {
    const Texture* texture;
    std::future<Loaded> loaded;
    std::function<void(const Loaded&)> copy;
};

// In the order of their start.
std::deque<Request>& Requests() {
    static auto& requests = *new std::deque<Request>;
    return requests;
}

constexpr size_t c_mostRequests = 4;  // unpacked pictures take memory

void FinishFirst() {
    // Taken off the queue before the copy runs, so a failed picture is not tried again. get()
    // waits for the worker and throws here what the reading threw there.
    Request first = std::move(Requests().front());
    Requests().pop_front();
    Guard("Texture: ", [&] { first.copy(first.loaded.get()); });
}

}  // namespace

void PictureLoader::Start(const Texture* texture, bool isShared, std::function<Bitmap()> read,
                          std::function<void(const Loaded&)> copy) {
    Task task([isShared, read = std::move(read)] {
        Bitmap picture = read();
        // Has to come before the mipmaps, which may take the pixels away from the picture.
        const auto coverage = MakePtr<Coverage>(picture);
        return Loaded{isShared ? Mipmaps(picture, Mipmaps::Border::Repeated) : Mipmaps(std::move(picture)),
                      coverage};
    });
    // The future must be fetched before the task is moved to the workers.
    Requests().push_back({texture, task.get_future(), std::move(copy)});
    Workers::Get().Add(std::move(task));
    if (Requests().size() > c_mostRequests) FinishFirst();
}

void PictureLoader::Cancel(const Texture* texture) {
    // Only the result is dropped: the task still runs, and giving up its future does not wait for
    // it.
    std::erase_if(Requests(), [=](const Request& request) { return request.texture == texture; });
}

void PictureLoader::Finish() {
    while (!Requests().empty())
        FinishFirst();
}
