#pragma once

#include <memory>
#include <string>
#include <string_view>

// A piece of a packed file, or bytes that were downloaded. Copies are free and keep the whole alive. A file
// is mapped, not read, so only what is really used costs memory.
class PackedData {
public:
    PackedData() = default;
    explicit PackedData(std::string bytes);
    // Throws an Error that names the path.
    static PackedData MapFile(const std::string& path);

    std::string_view GetBytes() const { return bytes; }
    size_t GetSize() const { return bytes.size(); }
    // Throws when the piece would reach over the end.
    PackedData GetPart(size_t start, size_t size) const;

private:
    std::shared_ptr<const void> owner;
    std::string_view bytes;
};
