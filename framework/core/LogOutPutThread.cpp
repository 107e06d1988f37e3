/*
 * Writes log records to a text file of their own for each run, in a folder under the persistent
 * data path, and lists and reads back the files kept there. Init opens the file, Log appends to it
 * and Close ends it; the three share one mutex, so records from several threads don't mix. The
 * reading methods work from bare names and leave the open stream alone.
 */
#include "framework/core/LogOutPutThread.h"

#include <filesystem>

#include "base/Folders.h"
#include "base/WholeFile.h"
#include "framework/util/files/FileUtils.h"
#include "framework/util/files/PathUtils.h"
#include "framework/util/time/LocalTime.h"
#include "platform/sdk/DeviceUniqueIdentifierHandle.h"

namespace {

constexpr const char* LogPath = "Log";
constexpr const char* expandName = ".txt";
const std::string frame(117, '-');

std::string LogFolder() {
    std::string folder = Folders::GetPersistentDataPath() + "/" + LogPath;
    std::filesystem::create_directories(folder);
    return folder;
}

}  // namespace

void LogOutPutThread::Init() {
    // A guest's account is the device identifier itself, so only its first characters tell devices apart
    // here.
    std::string device = DeviceUniqueIdentifierHandle::GetUniqueIdentifier().substr(0, 8);
    std::string name = Folders::GetProductName() + "_Android_" + device + LocalTime("_%Y%m%d#%H_%M_%S");
    std::lock_guard guard(lock);
    const std::string path = LogFolder() + "/" + name + expandName;
    mLogWriter = std::ofstream(path, std::ios::trunc);
    if (!mLogWriter) throw Error("Can't write ->" + path + "<-");
}

void LogOutPutThread::Log(const LogInfo& log) {
    std::lock_guard guard(lock);
    // Records that come before Init or after Close are dropped here without an error.
    if (!mLogWriter.is_open()) return;
    std::string line = LocalTime("%Y/%m/%d %H:%M:%S") + "\t" + log.m_logContent + "\n";
    // Any other kind also gets its stack, between two rows of 117 dashes that make it easy to
    // find.
    if (log.m_logType == LogKind::Warning || log.m_logType == LogKind::Log)
        mLogWriter << line;
    else
        mLogWriter << frame << "\n" << line << "\n" << log.m_logTrack << "\n" << frame << "\n";
    // Flushing hands each record to the system at once, so the last ones aren't lost in the buffer
    // when the game crashes.
    mLogWriter.flush();
}

void LogOutPutThread::Close() {
    std::lock_guard guard(lock);
    mLogWriter.close();
}

std::vector<std::string> LogOutPutThread::GetLogFileNameList() const {
    return PathUtils::GetDirectoryFileNames(LogFolder(), {expandName}, false, false);
}

std::string LogOutPutThread::LoadLogContent(const std::string& logName) const {
    return FileUtils::LoadTextFileByPath(GetPath(logName));
}

std::string LogOutPutThread::GetPath(const std::string& logName) const {
    CheckFileName(logName);
    return LogFolder() + "/" + logName + expandName;
}
