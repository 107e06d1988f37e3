#pragma once

#include <fstream>
#include <mutex>
#include <string>
#include <vector>

#include "base/Logger.h"

struct LogInfo {
    std::string m_logContent;
    std::string m_logTrack;  // the stack
    LogKind m_logType = LogKind::Log;
};

// The log file of this run, and those of earlier runs. Records may come from any thread; each stands whole in
// the file, and at once.
class LogOutPutThread {
public:
    // Opens a new file, named by the present second.
    void Init();
    void Log(const LogInfo& log);
    void Close();

    // Hooks without any effect: records are written at once, and logs never leave the device.
    void UpLoadLogic(const std::string& /*logPath*/) {}
    void ExitLogic() {}
    void Pause() {}

    // Names without folder and extension.
    std::vector<std::string> GetLogFileNameList() const;
    std::string LoadLogContent(const std::string& logName) const;
    std::string GetPath(const std::string& logName) const;

private:
    std::mutex lock;
    std::ofstream mLogWriter;
};
