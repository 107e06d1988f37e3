#pragma once

#include <string>
#include <vector>

#include "base/Types.h"

// Lists the registered classes and enumerations, for tools that offer them as choices. Nothing calls it.
class EditorTool {
public:
    // Null when there is no such class.
    static const ClassInfo* GetType(const std::string& typeName) { return Types::Find(typeName); }
    static std::vector<const ClassInfo*> GetTypes();
    static std::vector<std::string> GetAllEnumType();
    // The place of the name in GetAllEnumType, or -1.
    static int GetAllEnumTypeIndex(const std::string& typeName);
};
