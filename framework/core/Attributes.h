#pragma once

#include <string>

// Marks for tools that edit settings. The client itself reads none of them.

// The place of a module in the start order.
struct ModuleInitIndexAttribute {
    int Index = 0;
};

// The name and help text under which a field is shown.
struct ShowGUINameAttribute {
    std::string Name = {};
    std::string Description = {};
    std::string ParameterOptionsFun = {};  // the function that lists its choices
};

struct NoShowInEditorAttribute {};
struct ResourcesFieldAttribute {};
