/*
 * Rethrows the exception in flight, so that its type chooses the text.
 */
#include "base/Error.h"

std::string CurrentErrorText() {
    try {
        throw;
    } catch (const std::exception& error) {
        return error.what();
    } catch (...) {
        return "an unknown error";
    }
}
