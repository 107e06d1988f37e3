#pragma once

#include <exception>
#include <stdexcept>
#include <string>

// The one kind of error of the system: a text that a person can read. It is thrown where something
// can't go on and caught at the boundaries that must survive (see Guard in base/Logger.h).
class Error : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// The text of the exception that is being handled; only valid inside a catch block.
std::string CurrentErrorText();
