/*
 * Plays the platform's host on a desktop: it takes requests as JSON text and answers them, partly
 * from the channel properties, so that login, adverts and real-name checks get a reply.
 * TarvoRequestFunction reads the module and the function and picks a branch; the answer goes
 * through Reply to SDKManagerNew::OnHostReply before the request returns. Callers must therefore
 * be ready for the reply when they ask. The TarvoRequestFunction variants that return a value
 * ignore their argument.
 */
#include "platform/sdk/DesktopHost.h"

#include "base/MD5Utils.h"
#include "framework/data/config/IniConfigToolManager.h"
#include "framework/util/json/JsonReader.h"
#include "framework/util/json/JsonWriter.h"
#include "platform/sdk/ClipboardManager.h"
#include "platform/sdk/SDKInterfaceDefine.h"
#include "platform/sdk/SDKManagerNew.h"

using Define = SDKInterfaceDefine;

namespace {

constexpr const char* c_notSupported = "not supported";
// The one platform whose login can succeed here; GetSupportLoginPlatform and IsSDKExist name the
// same one.
constexpr LoginPlatform c_standInPlatform = LoginPlatform::mVarnet;

std::string Property(const char* key, const char* defaultValue) {
    return IniConfigToolManager::GetString(Define::FileName_ChannelProperties, key, defaultValue);
}

bool IsAdult() {
    // Only the exact word true counts; a value such as True or 1 means not an adult.
    return Property("DesktopIsAdult", "true") == "true";
}

void Reply(std::initializer_list<std::pair<const char*, std::string>> members) {
    JsonValue reply;
    for (const auto& [key, value] : members)
        reply.Set(key, value);
    SDKManagerNew::OnHostReply(JsonWriter::Write(reply, JsonForm::fields));
}

// The account follows from the device's stored identifier, so it is the same at every start.
void AnswerLogin(const JsonValue& asked) {
    // A name that gives no value equals no platform, so the login fails and the reply names
    // AccountLogin.
    const auto platform = ParseEnum<LoginPlatform>(asked.GetText(Define::SDKName));
    const bool isSuccess =
        platform == c_standInPlatform && Property("DesktopLoginSucceeds", "true") == "true";
    const std::string account =
        MD5Utils::GetMD5(EnumName(c_standInPlatform) + asked.GetText(Define::Login_ParameterName_Device));
    // With DesktopLoginSucceeds set to false, the reply says false, with an empty account and the
    // error text of c_notSupported.
    Reply({{Define::ModuleName, Define::ModuleName_Login},
           {Define::ParameterName_IsSuccess, isSuccess ? "true" : "false"},
           {Define::Login_ParameterName_AccountId, isSuccess ? account : ""},
           {Define::Login_ParameterName_loginPlatform,
            EnumName(platform.value_or(LoginPlatform::AccountLogin))},
           {Define::ParameterName_Error, isSuccess ? "" : c_notSupported}});
}

void AnswerAdvert(const JsonValue& asked) {
    // The type and the tag are sent back as they came, so the asker can match the reply to its
    // request.
    Reply({{Define::ModuleName, Define::ModuleName_AD},
           {Define::FunctionName, Define::AD_FunctionName_OnAD},
           {Define::AD_ParameterName_ADType, asked.GetText(Define::AD_ParameterName_ADType)},
           {Define::AD_ParameterName_ADResult, Property("DesktopADResult", "Show_Finished")},
           {Define::Tag, asked.GetText(Define::Tag)}});
}

}  // namespace

// The order of the tests matters: some look at the function alone, whatever the module, and only
// what they leave over in the login module becomes a login. A logout, like an unknown function
// outside that module, gets no reply.
void DesktopHost::TarvoRequestFunction(const std::string& request) {
    JsonValue asked = JsonReader::ParseWithBareWords(request);
    std::string module = asked.GetText(Define::ModuleName);
    std::string function = asked.GetText(Define::FunctionName);
    if (module == Define::ModuleName_LifeCycle &&
        function == Define::LifeCycle_FunctionName_OnApplicationQuit)
        quit();
    else if (function == Define::Other_FunctionName_CopyToClipboard)
        ClipboardManager::ToClipboard(asked.GetText(Define::Other_ParameterName_Content));
    else if (function == Define::Other_FunctionName_DownloadAPK ||
             function == Define::Other_FunctionName_GetAPKSize)
        Reply({{Define::ModuleName, Define::ModuleName_Other},
               {Define::FunctionName, function},
               {Define::ParameterName_Error, c_notSupported}});
    else if (module == Define::ModuleName_Login && function != Define::Login_FunctionName_LoginOut)
        AnswerLogin(asked);
    else if (function == Define::AD_FunctionName_PlayAD)
        AnswerAdvert(asked);
    else if (function == Define::RealName_FunctionName_StartRealNameAttestation)
        VerifyRealName();
}

void DesktopHost::VerifyRealName() {
    // From now on TarvoRequestFunctionString gives IsRealName instead of the configured status. It
    // is set before the reply, as the receiver may ask at once.
    isVerified = true;
    Reply({{Define::ModuleName, Define::ModuleName_RealName},
           {Define::FunctionName, Define::RealName_FunctionName_RealNameCallBack},
           {Define::RealName_ParameterName_RealNameStatus, EnumName(RealNameStatus::IsRealName)},
           {Define::RealName_ParameterName_IsAdult, IsAdult() ? "true" : "false"}});
}

// The three questions that return a value are all about real names: status, adult, and today's play time.
std::string DesktopHost::TarvoRequestFunctionString(const std::string&) {
    return isVerified ? EnumName(RealNameStatus::IsRealName) : Property("DesktopRealNameStatus", "NotNeed");
}
bool DesktopHost::TarvoRequestFunctionBool(const std::string&) {
    return IsAdult();
}
int DesktopHost::TarvoRequestFunctionInt(const std::string&) {
    return -1;
}

bool DesktopHost::ADIsLoad(const std::string&) {
    return true;
}

std::string DesktopHost::GetSupportLoginPlatform() {
    return EnumName(c_standInPlatform);
}

std::string DesktopHost::GetProperties(const std::string& section, const std::string& key,
                                       const std::string& defaultValue) {
    return IniConfigToolManager::GetString(section, key, defaultValue);
}

bool DesktopHost::IsSDKExist(const std::string& name) {
    return name == EnumName(c_standInPlatform);
}
