#pragma once

#include <cstdint>
#include <string>

// How message classes of the binary protocol describe themselves: which way they travel, the module they
// belong to, and the size of a number. Nothing in the game reads them.
namespace Protocol {

enum class SendMode { ToClient = 0, ToServer = 1, Both = 2 };

struct MessageModeAttribute {
    SendMode Mode = SendMode::ToClient;
};
struct ModuleAttribute {
    int32_t MessageCode = 0;
    std::string ModuleName;
};
struct Int8Attribute {};
struct Int16Attribute {};
struct Int32Attribute {};

}  // namespace Protocol
