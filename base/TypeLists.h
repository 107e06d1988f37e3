#pragma once

#include "base/Types.h"

// The whole registry, for tools. Classes come in the order of their registration, enumerations by name.
std::vector<const ClassInfo*> GetRegisteredClasses();
std::vector<std::string> GetRegisteredEnumNames();
