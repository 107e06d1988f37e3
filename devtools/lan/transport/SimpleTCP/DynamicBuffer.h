#pragma once

#include <string>
#include <string_view>

namespace SimpleNetCore::SimpleTCP {

// Received bytes that wait for the rest of their frame. Removing from the front only moves a mark; the bytes
// behind it are moved together once they are the smaller half.
class DynamicBuffer {
public:
    size_t GetLength() const { return data.size() - start; }
    std::string_view Read() const { return std::string_view(data).substr(start); }

    // Copies a part; false when the buffer does not hold it.
    bool ReadBuffer(std::string& part, size_t offset, size_t size) const {
        if (offset > GetLength() || size > GetLength() - offset) return false;
        part = Read().substr(offset, size);
        return true;
    }
    void WriteBuffer(std::string_view bytes) { data.append(bytes); }
    void Remove(size_t size) {
        start += size < GetLength() ? size : GetLength();
        if (start * 2 < data.size()) return;
        data.erase(0, start);
        start = 0;
    }
    void Clear() { Remove(GetLength()); }

private:
    std::string data;
    size_t start = 0;
};

}  // namespace SimpleNetCore::SimpleTCP
