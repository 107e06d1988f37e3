#pragma once

#include <functional>
#include <memory>
#include <string>

// One ICMP echo to an address, on its way from the moment it is made. Without the right to send one it never
// comes back, so the host counts as unreachable.
class PlatformPing {
public:
    using Factory = std::function<std::unique_ptr<PlatformPing>(const std::string& ip)>;

    virtual ~PlatformPing() = default;
    virtual bool IsDone() = 0;
    // Milliseconds there and back; -1 when it failed.
    virtual int GetTime() const = 0;

    static std::unique_ptr<PlatformPing> Create(const std::string& ip);
    // Tests answer for the network. Null: back to the system's.
    static void SetFactory(Factory factory);
};
