#pragma once

namespace SimpleNetCore {

// Registers the library's own classes; may be called more than once.
void RegisterLanTypes();

}  // namespace SimpleNetCore
