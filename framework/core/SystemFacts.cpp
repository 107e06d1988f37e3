/*
 * Asks the running system about the device: the C library, files under /proc and /sys, the network
 * interfaces and OpenGL ES. Each call queries anew and keeps no result. Where a text, file or
 * screen is lacking, the methods give a fallback such as "unknown", "Desktop", 0 or an empty text
 * instead of throwing. The graphics names and the texture size need an open screen.
 */
#include "framework/core/SystemFacts.h"

#include <GLES3/gl3.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <sys/utsname.h>
#include <unistd.h>

#include <fstream>
#include <thread>

#include "base/PlainText.h"
#include "engine/render/Screen.h"

namespace {

// The text behind "key : " in a file of the system's, or an empty text.
std::string ReadFact(const char* path, const std::string& key) {
    std::ifstream file(path);
    for (std::string line; std::getline(file, line);) {
        // The key only has to begin the line, and the first such line with a colon wins.
        // /proc/cpuinfo repeats its lines for each processor, so the first processor speaks for
        // all.
        if (line.compare(0, key.size(), key) != 0) continue;
        auto colon = line.find(':');
        if (colon != std::string::npos)
            return std::string(PlainText::Trim(std::string_view(line).substr(colon + 1)));
    }
    return "";
}

std::string GraphicsText(unsigned name) {
    // glGetString needs a current context and can still give null, so both cases end in the same
    // word.
    const char* text = Screen::IsOpen() ? reinterpret_cast<const char*>(glGetString(name)) : nullptr;
    return text ? text : "unknown";
}

}  // namespace

std::string SystemFacts::GetName() {
    char name[256] = "";
    // The buffer starts zeroed and its last byte is held back, so a name that gets cut still ends
    // in a zero.
    gethostname(name, sizeof name - 1);
    return name;
}

std::string SystemFacts::GetModel() {
    std::ifstream file("/sys/devices/virtual/dmi/id/product_name");
    std::string model;
    std::getline(file, model);
    return model.empty() ? "Desktop" : model;
}

std::string SystemFacts::GetOperatingSystem() {
    utsname system{};
    uname(&system);
    return std::string(system.sysname) + " " + system.release;
}

int SystemFacts::GetMemoryMegabytes() {
    // Turning the page size into kilobytes first keeps the product small where long has 32 bits:
    // 2097152 pages of 4096 bytes give 2097152 * 4 / 1024 = 8192.
    return int(sysconf(_SC_PHYS_PAGES) * (sysconf(_SC_PAGESIZE) / 1024) / 1024);
}

int SystemFacts::GetReachability() {
    ifaddrs* interfaces = nullptr;
    if (getifaddrs(&interfaces) != 0) return 0;
    int reachability = 0;
    // One interface that has an address, is up and isn't the loopback is enough for 2. Carrier
    // data, 1, is not told apart here.
    for (ifaddrs* one = interfaces; one; one = one->ifa_next)
        if (one->ifa_addr && (one->ifa_flags & IFF_UP) && !(one->ifa_flags & IFF_LOOPBACK)) reachability = 2;
    // getifaddrs allocates the list, and the caller has to free it.
    freeifaddrs(interfaces);
    return reachability;
}

std::string SystemFacts::GetReachabilityName() {
    static const char* const names[] = {"NotReachable", "ReachableViaCarrierDataNetwork",
                                        "ReachableViaLocalAreaNetwork"};
    return names[GetReachability()];
}

std::string SystemFacts::GetProcessorName() {
    return ReadFact("/proc/cpuinfo", "model name");
}

int SystemFacts::GetProcessorMegahertz() {
    std::string text = ReadFact("/proc/cpuinfo", "cpu MHz");
    // A text of 2893.202 gives 2893; a system whose cpuinfo has no such line gives 0.
    return text.empty() ? 0 : int(PlainText::ToDouble(text));
}

int SystemFacts::GetProcessorCount() {
    return int(std::thread::hardware_concurrency());
}
std::string SystemFacts::GetGraphicsName() {
    return GraphicsText(GL_RENDERER);
}
std::string SystemFacts::GetGraphicsVersion() {
    return GraphicsText(GL_VERSION);
}
std::string SystemFacts::GetGraphicsVendor() {
    return GraphicsText(GL_VENDOR);
}

int SystemFacts::GetMaxTextureSize() {
    GLint size = 0;
    if (Screen::IsOpen()) glGetIntegerv(GL_MAX_TEXTURE_SIZE, &size);
    return size;
}

// GLES doesn't tell; a sound guess for what shares the memory of the system.
int SystemFacts::GetGraphicsMegabytes() {
    return GetMemoryMegabytes() / 4;
}
