/*
 * Turns a float or double into text by writing the short form, parsing it back, and taking the
 * long form only when the number changed on the way.
 */
#include "framework/util/json/RoundTrip.h"

#include <charconv>
#include <cmath>

#include "base/Value.h"

template <class T>
static std::string Shortest(T value, int shortDigits, int longDigits) {
    // Whole numbers are by far the most frequent ones and need no search.
    if (std::abs(value) < T(1000000) && value == std::trunc(value)) return std::to_string(int(value));
    std::string text = NumberText(value, shortDigits);
    T back{};
    std::from_chars(text.data(), text.data() + text.size(), back);
    // NaN equals nothing, not even itself, so the finiteness test is what lets it keep the short
    // form.
    return back == value || !std::isfinite(value) ? text : NumberText(value, longDigits);
}

std::string RoundTripText(float value) {
    return Shortest(value, 7, 9);
}

std::string RoundTripText(double value) {
    return Shortest(value, 15, 17);
}
