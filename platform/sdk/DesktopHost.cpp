#include "platform/sdk/DesktopHost.h"

#include "framework/data/IniConfigToolManager.h"
#include "framework/util/json/JsonReader.h"
#include "framework/util/json/JsonWriter.h"
#include "platform/sdk/SDKInterfaceDefine.h"
#include "platform/sdk/SDKManagerNew.h"

using Define = SDKInterfaceDefine;

namespace {

constexpr const char* notSupported = "not supported";

void Reply(std::initializer_list<std::pair<const char*, std::string>> members) {
    JsonValue reply;
    for (const auto& [key, value] : members)
        reply.Set(key, value);
    SDKManagerNew::OnHostReply(JsonWriter::Write(reply, JsonForm::fields));
}

}  // namespace

void DesktopHost::TarvoRequestFunction(const std::string& request) {
    JsonValue asked = JsonReader::ParseWithBareWords(request);
    std::string module = asked.GetText(Define::ModuleName);
    std::string function = asked.GetText(Define::FunctionName);
    if (module == Define::ModuleName_LifeCycle &&
        function == Define::LifeCycle_FunctionName_OnApplicationQuit)
        desktop.quit();
    else if (function == Define::Other_FunctionName_CopyToClipboard)
        desktop.copyToClipboard(asked.GetText(Define::Other_ParameterName_Content));
    else if (function == Define::Other_FunctionName_DownloadAPK ||
             function == Define::Other_FunctionName_GetAPKSize)
        Reply({{Define::ModuleName, Define::ModuleName_Other},
               {Define::FunctionName, function},
               {Define::ParameterName_Error, notSupported}});
    else if (module == Define::ModuleName_Login && function == Define::Login_FunctionName_Login)
        Reply({{Define::ModuleName, Define::ModuleName_Login},
               {Define::ParameterName_IsSuccess, "false"},
               {Define::Login_ParameterName_AccountId, ""},
               {Define::Login_ParameterName_loginPlatform, asked.GetText(Define::SDKName)},
               {Define::ParameterName_Error, notSupported}});
    else if (function == Define::AD_FunctionName_PlayAD)
        Reply({{Define::ModuleName, Define::ModuleName_AD},
               {Define::FunctionName, Define::AD_FunctionName_OnAD},
               {Define::AD_ParameterName_ADType, asked.GetText(Define::AD_ParameterName_ADType)},
               {Define::AD_ParameterName_ADResult, "Show_Failed"},
               {Define::Tag, asked.GetText(Define::Tag)}});
}

std::string DesktopHost::TarvoRequestFunctionString(const std::string&) {
    return "NotNeed";
}
bool DesktopHost::TarvoRequestFunctionBool(const std::string&) {
    return true;
}
int DesktopHost::TarvoRequestFunctionInt(const std::string&) {
    return -1;
}
bool DesktopHost::ADIsLoad(const std::string&) {
    return false;
}
std::string DesktopHost::GetSupportLoginPlatform() {
    return "";
}

std::string DesktopHost::GetProperties(const std::string& section, const std::string& key,
                                       const std::string& defaultValue) {
    return IniConfigToolManager::GetString(section, key, defaultValue);
}

bool DesktopHost::IsSDKExist(const std::string&) {
    return false;
}
