#pragma once

#include <boost/describe.hpp>

// Raised on the event bus when memory runs short.
enum class MemoryEvent { FreeHeapMemory = 0, FreeMemory = 1 };
BOOST_DESCRIBE_ENUM(MemoryEvent, FreeHeapMemory, FreeMemory)
