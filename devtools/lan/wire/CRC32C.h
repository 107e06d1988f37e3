#pragma once

#include <cstdint>
#include <string_view>

namespace SimpleNetCore {

// The CRC-32C (Castagnoli) checksum. Nothing in the game calls it.
class CRC32C {
public:
    static uint32_t Compute(std::string_view input);
};

}  // namespace SimpleNetCore
