#include "devtools/lan/wire/CRC32C.h"

#include <array>

namespace SimpleNetCore {

static constexpr std::array<uint32_t, 256> MakeTable() {
    std::array<uint32_t, 256> table{};
    for (uint32_t i = 0; i < table.size(); ++i) {
        uint32_t rest = i;
        for (int bit = 0; bit < 8; ++bit)
            rest = rest & 1 ? rest >> 1 ^ 0x82F63B78 : rest >> 1;
        table[i] = rest;
    }
    return table;
}

uint32_t CRC32C::Compute(std::string_view input) {
    static constexpr auto table = MakeTable();
    uint32_t sum = 0xffffffff;
    for (char c : input)
        sum = table[(sum ^ uint8_t(c)) & 0xff] ^ sum >> 8;
    return ~sum;
}

}  // namespace SimpleNetCore
