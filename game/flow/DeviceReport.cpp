/*
 * Collects facts about the device, the system and the game's version as pairs of name and text.
 * Nothing is kept between calls, so each report asks the sources again. Two graphics entries are
 * fixed texts and are not measured.
 */
#include "game/flow/DeviceReport.h"

#include <algorithm>

#include "engine/render/Screen.h"
#include "framework/core/ApplicationManager.h"
#include "framework/core/SystemFacts.h"
#include "framework/data/language/AppLanguage.h"
#include "platform/sdk/SDKManager.h"

static std::string GetNetworkName() {
    static const char* const names[] = {"无网络", "移动网络", "wifi"};
    // The clamp keeps the index within the three names: -1 gives the first, 5 the last.
    return names[std::clamp(SystemFacts::GetReachability(), 0, 2)];
}

// Without a space, find gives npos and substr returns the whole text; "Abc 12" gives "Abc".
static std::string FirstWord(const std::string& text) {
    return text.substr(0, text.find(' '));
}

std::vector<KeyValueData> GetDeviceReport() {
    const std::string model = SystemFacts::GetModel();
    const std::string system = SystemFacts::GetOperatingSystem();
    // Sorted, so that the report does not depend on how the device is held: 1080 by 2400 and 2400
    // by 1080 both give "2400x1080".
    const auto [shorter, longer] = std::minmax({Screen::GetPixelWidth(), Screen::GetPixelHeight()});
    return {
        {"channel", SDKManager::GetProperties("ChannelName", "Android")},
        {"brand", FirstWord(model)},
        {"deviceName", model},
        {"version", ApplicationManager::GetVersion()},
        {"processorType", SystemFacts::GetProcessorName()},
        {"processorCount", std::to_string(SystemFacts::GetProcessorCount())},
        {"net", GetNetworkName()},
        {"systemLanguage", EnumName(GetSystemLanguage())},
        {"memorySize", std::to_string(SystemFacts::GetMemoryMegabytes())},
        {"graphicMemorySize", std::to_string(SystemFacts::GetGraphicsMegabytes())},
        {"shaderLevel", "35"},  // what OpenGL ES 3.0 can do
        {"graphicDeviceType", "OpenGLES3"},
        {"os", FirstWord(system)},
        {"ov", system},
        {"resolution", Concat(longer, "x", shorter)},
    };
}
