/*
 * Holds the functions that viewers can call and the table that announces them. Most of the game
 * functions only store a text in Preferences, under keys that belong to the flow items; the
 * matching getters read the same keys, so a viewer is shown what is stored now. AddRemoteFunctions
 * pairs each function with its texts and parameter descriptions, and RemoteMethod throws when
 * their number does not fit the function.
 */
#include "devtools/remote/RemoteFunctions.h"

#include "base/PlainText.h"
#include "devtools/remote/RemoteInvokingService.h"
#include "framework/resources/HotupdateFlowItem.h"
#include "framework/util/ApplicationCallbacks.h"
#include "framework/util/files/Preferences.h"
#include "game/flow/GamePrepareFlowController.h"
#include "network/region/DownloadRegionServerListFlowItem.h"

using Game = ConsolePanelFunction_Interaction;

void Game::SetAppMode(const std::string& m_AppMode) {
    // The trim matters, since one of the choices offered below is \" Developing\" with a leading
    // space. Conversion comes before storing, so a text that names no mode changes nothing.
    const AppMode mode = PlainText::ToEnum<AppMode>(PlainText::Trim(m_AppMode));
    Preferences::SetString("AppMode", EnumName(mode));
    ApplicationCallbacks::SetAppMode(mode);
}

void Game::SetServerTestMode(bool isTestMode, const std::string& testNetAreaURL) {
    GamePrepareFlowController::SetServerTestMode(isTestMode, testNetAreaURL);
}

void Game::SetHotUpdateTestPath(const std::string& testPath) {
    Preferences::SetString(HotupdateFlowItem::P_SelectHotUpdateTestPath, testPath);
}

void Game::SetDeviceLoginCountryCode(const std::string& countryCode) {
    Preferences::SetString(DownloadRegionServerListFlowItem::P_Country_Code, countryCode);
}

std::string Game::GetNowHotUpdateTestPath() {
    return Preferences::GetString(HotupdateFlowItem::P_SelectHotUpdateTestPath);
}

std::string Game::GetCurrentCountryCode() {
    return Preferences::GetString(DownloadRegionServerListFlowItem::P_Country_Code);
}

namespace TarvoRemoteConsole {

void RemoteInvoking_SystemFunction::Log(const std::string& content, LogKind logType) {
    Logger::Write(content, "", logType);
}

void RemoteInvoking_SystemFunction::ClearPreferences() {
    // This also deletes the values stored by the functions above and the saved switch of
    // LogService.
    Preferences::DeleteAll();
}

void AddRemoteFunctions(RemoteInvokingService& service) {
    // A request must carry this exact text as its class name, because the service looks methods up
    // by it.
    const std::string game = "ConsolePanelFunction_Interaction";
    // The parameter names given here are the keys under which a request must send its values, so
    // they have to agree with what viewers receive, not with the C++ declaration.
    service.AddMethodInfo(game, {"SetAppMode",
                                 &Game::SetAppMode,
                                 {Game::MethodType, "设置程序运行模式"},
                                 {{"m_AppMode", "", {" Developing", "QA", "Release"}}}});
    service.AddMethodInfo(game, {"SetServerTestMode",
                                 &Game::SetServerTestMode,
                                 {Game::MethodType, "大区测试模式开关"},
                                 {{"isTestMode"}, {"testNetAreaURL", "测试大区地址"}}});
    // The getter is passed as a function and runs when a viewer logs in, so the default is the
    // path stored at that moment and not the one at startup.
    service.AddMethodInfo(game, {"SetHotUpdateTestPath",
                                 &Game::SetHotUpdateTestPath,
                                 {Game::MethodType, "设置热更新测试地址"},
                                 {{"testPath", "热更新地址", {}, &Game::GetNowHotUpdateTestPath}}});
    // The codes are choices for the viewer to show; the function stores whatever text arrives.
    service.AddMethodInfo(
        game, {"SetDeviceLoginCountryCode",
               &Game::SetDeviceLoginCountryCode,
               {Game::MethodType, "设置登录地区Country Code(IOS-3166)"},
               {{"countryCode", "国家码", {"CN", "TW", "US", "DE"}, &Game::GetCurrentCountryCode}}});

    using System = RemoteInvoking_SystemFunction;
    const std::string system = "TarvoRemoteConsole.RemoteInvoking_SystemFunction";
    const char* group = RemoteInvokingAttribute::MethodType_System;
    service.AddMethodInfo(
        system,
        {"Log", &System::Log, {group, "Log", "Print a Log"}, {{"content", "Log content"}, {"logType"}}});
    service.AddMethodInfo(system, {"ClearPreferences",
                                   &System::ClearPreferences,
                                   {group, "Clear preferences", "Deletes all stored preferences"}});
}

}  // namespace TarvoRemoteConsole
