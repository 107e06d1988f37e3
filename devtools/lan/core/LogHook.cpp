#include "devtools/lan/core/LogHook.h"

#include <iostream>

namespace SimpleNetCore {

void LogHook::ToOutput(const std::string& text) {
    std::cout << text + "\n" << std::flush;
}

void LogHook::ToErrors(const std::string& text) {
    std::cerr << text + "\n" << std::flush;
}

}  // namespace SimpleNetCore
