#pragma once

#include <string>

// A component that begins and ends with the UI element above it.
class UILifeCycleInterface {
public:
    virtual ~UILifeCycleInterface() = default;
    // The key of that element, and the place among its components of this kind.
    virtual void Init(const std::string& UIEventKey, int id) = 0;
    virtual void Dispose() = 0;
};
