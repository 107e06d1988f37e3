#pragma once

#include "devtools/remote/CustomServiceBase.h"

namespace TarvoRemoteConsole {

// Streams the application's log to the viewers: first the backlog, then each new line, all exactly once and
// in order. Lines leave at a pace that the connection can take. The switch is the logger's own, and is
// remembered.
class LogService : public CustomServiceBase {
public:
    // Begins to keep the latest lines of all threads, whether or not the console ever starts.
    static void LogEventRegister();
    static std::vector<LogData> GetLogDatas();

    static bool GetSaveDebugState();
    static void SetSaveDebugState(bool isOn);
    static bool GetTarvoDebugSwitch() { return Logger::GetEnabled(); }
    static void SetTarvoDebugSwitch(bool isOn) { Logger::SetEnabled(isOn); }

    void SendLog(const Ptr<Player>& player, const LogData& data);
    void SendAllPlayerLog(const LogData& data);

    std::string GetFunctionName() const override;
    void OnStart() override;
    void OnUpdate(float deltaTime) override;

private:
    struct Viewer {
        Ptr<Player> player;
        int nextIndex = 0;
    };

    void OnFunctionOpen() override;
    void OnFunctionClose() override;
    void OnPlayerLoginAfter(const Ptr<Player>& player) override;

    std::vector<Viewer> viewers;
};
BOOST_DESCRIBE_STRUCT(LogService, (SimpleNetManager::ServiceBase), ())

}  // namespace TarvoRemoteConsole
