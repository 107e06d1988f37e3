/*
 * Sends one form when the status is entered; LogAnswer gets the reply as a callback.
 */
#include "devtools/scenes/TestHttpStatus.h"

#include "base/Logger.h"
#include "devtools/DeveloperSettings.h"
#include "framework/resources/TarvoWebRequestTool.h"

static void LogAnswer(const std::string& error, const TarvoWebRequestTool::Fields& fields) {
    // An error does not end the function: the heading and whatever fields came follow it.
    if (!error.empty()) Logger::Error("获取失败：" + error);
    Logger::Log("Post :");
    for (const auto& [key, value] : fields)
        Logger::Log(key + " :" + value);
}

void TestHttpStatus::OnEnterStatus() {
    TarvoWebRequestTool::Post(DeveloperSettings::Load().webServiceHost + "/getAllServers",
                              {{"userID", "123"}}, &LogAnswer);
}
