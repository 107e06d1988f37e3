/*
 * Collects facts about the device in named groups and prints them as text, with or without colour
 * tags. Init fills the static map through Add, and GetTxetInfo calls Init itself, so callers need
 * no order. A filled map isn't refreshed: network, resolution and graphics names stay as they were
 * at the first call. When that comes before the screen is open, the graphics names read "unknown"
 * from then on.
 */
#include "framework/core/SystemInfoManager.h"

#include <vector>

#include "base/Logger.h"
#include "base/OrderedMap.h"
#include "base/Value.h"
#include "engine/render/Screen.h"
#include "framework/core/SystemFacts.h"
#include "framework/data/language/AppLanguage.h"
#include "platform/sdk/DeviceUniqueIdentifierHandle.h"

static OrderedMap<std::string, std::vector<SystemInfoManager::SystemInfoData>> systemInfos;

static void Add(const std::string& group, const std::string& name, const std::string& content) {
    // The first fact of a group creates the group. Within it, facts keep the order in which Init
    // adds them.
    systemInfos[group].push_back({group, name, content});
}

// The whole identifier opens a guest's account, so a screen that shows the facts gets its beginning only.
static std::string GetStartOfIdentifier() {
    std::string start = "unknown";
    // Getting the identifier throws when a new one can't be stored. Guard catches that, and the
    // text stays "unknown", so the other facts are still shown.
    Guard("", [&] { start = SystemInfoManager::GetDeviceUniqueIdentifier().substr(0, 8); });
    return start;
}

std::string SystemInfoManager::GetDeviceUniqueIdentifier() {
    return DeviceUniqueIdentifierHandle::GetUniqueIdentifier();
}

void SystemInfoManager::Init() {
    // A second pass would append each fact to its group again.
    if (!systemInfos.IsEmpty()) return;
    Add(Device, "UniqueIdentifier", GetStartOfIdentifier());
    Add(Device, "DeviceName", SystemFacts::GetName());
    Add(Device, "DeviceModel", SystemFacts::GetModel());
    Add(Device, "OperatingSystem", SystemFacts::GetOperatingSystem());
    Add(Device, "SystemLanguage", EnumName(GetSystemLanguage()));
    Add(Device, "Memory", Concat(SystemFacts::GetMemoryMegabytes(), "MB"));
    Add(Device, "Network", SystemFacts::GetReachabilityName());
    Add(Display, "Resolution", Concat(Screen::GetPixelWidth(), " x ", Screen::GetPixelHeight()));
    Add(Display, "DPI", Concat(Screen::GetDpi()));
    // This and the timeout below are fixed texts, not queried from the system; so is the device
    // type among the graphics facts.
    Add(Display, "ScreenOrientation", "LandscapeLeft");
    Add(Display, "ScreenTimeout", "-1");
    Add(CPU, "ProcessorType", SystemFacts::GetProcessorName());
    Add(CPU, "ProcessorFrequency", Concat(SystemFacts::GetProcessorMegahertz(), "MHz"));
    Add(CPU, "ProcessorCount", Concat(SystemFacts::GetProcessorCount()));
    Add(GPU, "GraphicsDeviceName", SystemFacts::GetGraphicsName());
    Add(GPU, "DeviceType", "Desktop");
    Add(GPU, "GraphicsMemorySize", Concat(SystemFacts::GetGraphicsMegabytes(), "MB"));
    Add(GPU, "GraphicsDeviceVersion", SystemFacts::GetGraphicsVersion());
}

std::string SystemInfoManager::GetTxetInfo(bool isHaveColor) {
    Init();
    std::string text;
    for (const auto& [group, facts] : systemInfos) {
        // The break goes in front of each group but the first, so the text neither starts nor ends
        // with an empty line.
        if (!text.empty()) text += "\n";
        text += group;
        // Each fact gets a line of its own, indented by a tab. With colour, only the content is
        // wrapped in the tag, not the name.
        for (const SystemInfoData& fact : facts)
            text += "\n\t" +
                    (isHaveColor ? fact.name + "\t<color=green>" + fact.content + "</color>" : fact.ToText());
    }
    return text;
}
