#include "devtools/remote/AppInfoCollecter.h"

#include "base/Folders.h"
#include "devtools/DeveloperSettings.h"
#include "devtools/lan/services/JsonReflectUtils.h"
#include "devtools/lan/services/LanHost.h"
#include "devtools/remote/AppInfoService.h"
#include "devtools/remote/TRCServerStarter.h"
#include "engine/render/Screen.h"
#include "engine/scene/FrameLoop.h"
#include "framework/core/GameBootConfig.h"
#include "framework/core/SystemFacts.h"
#include "framework/core/SystemInfoManager.h"
#include "framework/data/language/AppLanguage.h"
#include "framework/util/Platform.h"

namespace TarvoRemoteConsole {

namespace {

constexpr const char* c_deviceType = "Desktop";
constexpr size_t c_shownOfIdentifier = 8;  // the whole of it is a guest's credential

void AddSection(const char* group, const char* label,
                const std::vector<std::pair<const char*, Value>>& rows) {
    for (const auto& [key, value] : rows)
        AppInfoService::AddInfoValue(group, label, key, value);
}

void AddDeviceRows(const char* group) {
    AddSection(
        group, "Device",
        {{"UniqueIdentifier", SystemInfoManager::GetDeviceUniqueIdentifier().substr(0, c_shownOfIdentifier)},
         {"DeviceName", SystemFacts::GetName()},
         {"DeviceModel", SystemFacts::GetModel()},
         {"DeviceType", c_deviceType},
         {"Operating System", SystemFacts::GetOperatingSystem()},
         {"System Language", EnumName(GetSystemLanguage())},
         {"Memory", Concat(SystemFacts::GetMemoryMegabytes(), "MB")},
         {"Network", SystemFacts::GetReachabilityName()}});
    AddSection(group, "Display",
               {{"Resolution", Concat(Screen::GetPixelWidth(), " x ", Screen::GetPixelHeight())},
                {"DPI", Concat(Screen::GetDpi())},
                {"Screen Orientation",
                 Screen::GetPixelWidth() >= Screen::GetPixelHeight() ? "Landscape" : "Portrait"},
                {"Fullscreen", Concat(Screen::GetFullScreen())},
                {"Screen Timeout", "-1"}});  // SDL keeps the screen awake
    AddSection(group, "CPU",
               {{"Processor Type", SystemFacts::GetProcessorName()},
                {"Processor Frequency", Concat(SystemFacts::GetProcessorMegahertz(), "MHz")},
                {"Processor Count", Concat(SystemFacts::GetProcessorCount())}});
}

// The fixed answers are those of OpenGL ES 3.0, which tells no device id, and of an engine that reads no
// sensors.
void AddAbilityRows(const char* group) {
    AddSection(group, "Graphics",
               {{"Graphics Device Name", SystemFacts::GetGraphicsName()},
                {"Device Type", c_deviceType},
                {"Graphics Memory Size", Concat(SystemFacts::GetGraphicsMegabytes(), "MB")},
                {"Graphics Device ID", "0"},
                {"Graphics Device Version", SystemFacts::GetGraphicsVersion()},
                {"Device Vendor", SystemFacts::GetGraphicsVendor()},
                {"Max Tex Size", SystemFacts::GetMaxTextureSize()},
                {"NPOT Support", "Full"},
                {"Sparse Textures", false},
                {"Compute Shaders", false}});
    AddSection(group, "Sensor",
               {{"Vibration", "False"},
                {"Location Service", "False"},
                {"Motion Vectors", "False"},
                {"Accelerometer", false},
                {"Gyroscope", false}});
}

// The engine is part of the application and has its version. What neither of them has stays empty.
void AddApplicationRows(const char* group) {
    const std::string& version = Platform::GetApplicationVersion();
    const std::optional<GameBootConfig> boot = SimpleNetManager::JsonReflectUtils::FromJson<GameBootConfig>(
        GameBootConfig::ResourcesLoadConfig().value_or("{}"));
    AddSection(group, "Tarvo",
               {{"Tarvo Pro", "False"},
                {"Tarvo Version", version},
                {"Absolute URL", ""},
                {"Temporary Cache Path", Folders::GetTemporaryCachePath()},
                {"Persistent Data Path", Folders::GetPersistentDataPath()},
                {"Streaming Assets Path", Folders::GetStreamingAssetsPath()},
                {"Data Path", Folders::GetDataPath()},
                {"Installer Name", ""},
                {"Target Frame Rate", Concat(FrameLoop::GetTargetFrameRate())},
                {"BuildGUID", boot ? Concat(boot->buildTime) : ""},
                {"Native Code", "Yes"}});
    AddSection(group, AppInfoCollecter::INFO_Label_APP,
               {{AppInfoCollecter::INFO_Key_Version, TRCServerStarter::ServerVersion},
                {AppInfoCollecter::INFO_Key_MinClientVersion, TRCServerStarter::MinClientVersion},
                {"Product Name", Folders::GetProductName()},
                {"CompanyName", DeveloperSettings::Load().companyName},
                {"BundleIdentifier", SimpleNetManager::LanHost::packageIdentifier},
                {"Version", version},
                {"Current Level", "FirstScene (Index: 0)"},
                {"Quality Level", "Default (0)"},
                {"AntiAliasing", "0"}});
}

}  // namespace

void AppInfoCollecter::OnStart() {
    AddDeviceRows(TypeName_SystemInfo);
    AddAbilityRows(TypeName_SystemInfo);
    AddApplicationRows(TypeName_TarvoInfo);
}

void AppInfoCollecter::AddSystemInfoValue(const std::string& label, const std::string& key,
                                          const Value& value, const std::string& description) {
    AppInfoService::AddInfoValue(TypeName_SystemInfo, label, key, value, description);
}

void AppInfoCollecter::AddTarvoInfoValue(const std::string& label, const std::string& key, const Value& value,
                                         const std::string& description) {
    AppInfoService::AddInfoValue(TypeName_TarvoInfo, label, key, value, description);
}

void AppInfoCollecter::AddCustomInfoValue(const std::string& label, const std::string& key,
                                          const Value& value, const std::string& description) {
    AppInfoService::AddInfoValue(TypeName_CustomInfo, label, key, value, description);
}

}  // namespace TarvoRemoteConsole
