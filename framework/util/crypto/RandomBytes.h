#pragma once

#include <string>

// Bytes that nobody can guess, for keys and identifiers. Throws Error when the system gives none.
std::string RandomBytes(int count);
