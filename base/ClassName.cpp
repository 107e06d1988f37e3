#include "base/ClassName.h"

#include <cxxabi.h>

#include <cstdlib>

std::string ClassName(const std::type_info& type) {
    int status = 0;
    char* plain = abi::__cxa_demangle(type.name(), nullptr, nullptr, &status);
    std::string name = status == 0 ? plain : type.name();
    std::free(plain);
    // Only a namespace of the class itself: one inside "<...>" belongs to an argument.
    const size_t colons = name.rfind("::", name.find('<'));
    return colons == std::string::npos ? name : name.substr(colons + 2);
}
