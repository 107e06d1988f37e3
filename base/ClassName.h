#pragma once

#include <string>
#include <typeinfo>

// The name of a class as it is written in the source, without its namespace.
std::string ClassName(const std::type_info& type);

template <class T>
const std::string& ClassName() {
    static const std::string s_name = ClassName(typeid(T));
    return s_name;
}
