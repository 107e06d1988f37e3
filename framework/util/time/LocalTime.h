#pragma once

#include <string>

// The present local time, spelled as strftime does: "%Y-%m-%d %H:%M:%S".
std::string LocalTime(const char* format);
