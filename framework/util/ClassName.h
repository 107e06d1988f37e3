#pragma once

#include <string>
#include <typeinfo>

// The name of a class as it stands in the source, without its namespace. For names that a person reads or
// that only live in this process; classes that are looked up by name are registered in Types.
std::string ClassName(const std::type_info& type);

template <class T>
const std::string& ClassName() {
    static const std::string s_name = ClassName(typeid(T));
    return s_name;
}
