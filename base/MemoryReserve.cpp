#include "base/MemoryReserve.h"

#include <malloc.h>

#include <memory>
#include <new>
#include <thread>
#include <vector>

namespace {

constexpr int c_blockMegabytes = 16;  // room for a background
constexpr size_t c_blockSize = c_blockMegabytes << 20;
constexpr size_t c_pageSize = 4096;

void FetchBlocks(int count) {
    std::vector<std::unique_ptr<char[]>> blocks;
    for (int i = 0; i < count; ++i) {
        volatile char* const block = blocks.emplace_back(new (std::nothrow) char[c_blockSize]).get();
        if (!block) return;
        // Only writing makes the system look for it.
        for (size_t at = 0; at < c_blockSize; at += c_pageSize)
            block[at] = 0;
    }
}

}  // namespace

void MemoryReserve::KeepFreed() {
#ifdef __GLIBC__
    mallopt(M_ARENA_MAX, 1);              // one heap, so that each thread can use what another one has freed
    mallopt(M_MMAP_THRESHOLD, 32 << 20);  // the highest: large pictures come from that heap too
    mallopt(M_TRIM_THRESHOLD, -1);        // never
#endif
}

void MemoryReserve::Fetch(int megabytes) {
    std::thread(FetchBlocks, megabytes / c_blockMegabytes).detach();
}
