#include "framework/core/Log.h"

#include "framework/util/ApplicationCallbacks.h"

namespace {

bool isFileOpen = false;

}  // namespace

LogOutPutThread& Log::GetFiles() {
    static LogOutPutThread files;
    return files;
}

void Log::Init(bool isOpenLog) {
    SetTarvoDebugSwitch(isOpenLog);
    // A development build may get here twice, from the recorder and from the stored switch.
    if (!isOpenLog || isFileOpen) return;
    // A full disk must not keep the game from starting.
    isFileOpen = Guard("There is no log file: ", [] { GetFiles().Init(); });
    if (!isFileOpen) return;
    ApplicationCallbacks::s_OnApplicationQuit += &Log::OnApplicationQuit;
    Logger::AddListener(&Log::TarvoLogCallBackThread);
}

void Log::SetTarvoDebugSwitch(bool open) {
    Logger::SetEnabled(open);
}

void Log::OnApplicationQuit() {
    Logger::RemoveListener(&Log::TarvoLogCallBackThread);
    GetFiles().Close();
    isFileOpen = false;
}

void Log::TarvoLogCallBackThread(const std::string& log, const std::string& track, LogKind type) {
    GetFiles().Log({log, track, type});
}
