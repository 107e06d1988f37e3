/*
 * Gives out views of bytes together with a shared owner that keeps them in place.
 */
#include "engine/assets/PackedData.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>

#include "base/Error.h"

PackedData::PackedData(std::string whole) {
    auto kept = std::make_shared<const std::string>(std::move(whole));
    // The view is taken from the string on the heap, because a short string holds its characters
    // inside itself and moving it would leave the view behind.
    bytes = *kept;
    owner = kept;
}

PackedData PackedData::MapFile(const std::string& path) {
    int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) throw Error(path + ": " + std::strerror(errno));
    struct stat status {};
    fstat(file, &status);
    auto size = size_t(status.st_size);
    void* start = size == 0 ? MAP_FAILED : mmap(nullptr, size, PROT_READ, MAP_PRIVATE, file, 0);
    // The mapping outlives the descriptor; the last owner unmaps it.
    close(file);
    if (start == MAP_FAILED) throw Error(path + " is empty or can't be read");
    PackedData data;
    data.owner = std::shared_ptr<const void>(
        start, [size](const void* mapped) { munmap(const_cast<void*>(mapped), size); });
    data.bytes = {static_cast<const char*>(start), size};
    return data;
}

PackedData PackedData::GetPart(size_t start, size_t size) const {
    // Subtracting avoids an overflow of start + size. Of 10 bytes, start 8 leaves 2, so size 3
    // throws.
    if (start > bytes.size() || size > bytes.size() - start) throw Error("packed data is cut off");
    PackedData part;
    part.owner = owner;
    part.bytes = bytes.substr(start, size);
    return part;
}
