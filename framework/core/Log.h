#pragma once

#include "framework/core/LogOutPutThread.h"

// The switch of the client's logging. On, every message also goes to the log file of this run; off, messages
// are dropped where they are made.
class Log {
public:
    static void Init(bool isOpenLog);
    static void SetTarvoDebugSwitch(bool open);
    static void OnApplicationQuit();

    static LogOutPutThread& GetFiles();

private:
    static void TarvoLogCallBackThread(const std::string& log, const std::string& track, LogKind type);
};
