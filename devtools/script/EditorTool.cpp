/*
 * Passes on the lists of registered classes and enumerations, holding none itself.
 */
#include "devtools/script/EditorTool.h"

#include <algorithm>

#include "base/TypeLists.h"

std::vector<const ClassInfo*> EditorTool::GetTypes() {
    return GetRegisteredClasses();
}

std::vector<std::string> EditorTool::GetAllEnumType() {
    return GetRegisteredEnumNames();
}

// The comparison is exact, so case counts; the index fits the order of the list at this call.
int EditorTool::GetAllEnumTypeIndex(const std::string& typeName) {
    const std::vector<std::string> names = GetAllEnumType();
    const auto found = std::ranges::find(names, typeName);
    return found == names.end() ? -1 : int(found - names.begin());
}
