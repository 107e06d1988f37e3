#pragma once

#include <string>

// The text of a floating number in the shorter of its two usual lengths (7 or 9 digits, 15 or 17) that reads
// back to the same number. Stored files and peers rely on these forms.
std::string RoundTripText(float value);
std::string RoundTripText(double value);
