/*
 * Moves log lines from the threads that write them to the viewers. The logger calls Capture, which
 * puts each line into one shared backlog under a lock. OnUpdate then pulls from it for each
 * viewer, starting at that viewer's own next index, so a slow viewer does not hold up the others.
 * LogEventRegister must have run before there is anything to pull.
 */
#include "devtools/remote/LogService.h"

#include <algorithm>
#include <deque>
#include <mutex>

#include "framework/util/files/Preferences.h"
#include "framework/util/time/DateTime.h"

namespace TarvoRemoteConsole {

using SimpleNetManager::PlayerManager;

namespace {

constexpr const char* c_functionName = "Log";  // also the key of the saved switch
constexpr size_t c_keptLines = 20000;
// 4 MiB, or 4,194,304 bytes as counted by SizeOf; whichever of the two limits is passed first
// makes the oldest lines go.
constexpr size_t c_keptBytes = 4 << 20;
constexpr size_t c_bytesAFrame = 16 << 10;

size_t SizeOf(const LogData& line) {
    return sizeof line + line.condition.size() + line.stackTrace.size();
}

// The latest lines, with consecutive indexes. Clearing only hides them from new viewers: the others may still
// be behind.
class Backlog {
public:
    void Add(const std::string& text, const std::string& stack, LogKind kind) {
        LogData line;
        line.condition = Cut(text, LongestText);
        line.stackTrace = Cut(stack, LongestStack);
        line.logType = kind;
        line.logTime = DateTime::GetNowTicks();
        std::lock_guard guard(lock);
        // The index is taken under the same lock as the push, so the order in the deque is the
        // order of the indexes. Read depends on this to turn an index into a position.
        line.index = indexCounter++;
        bytes += SizeOf(line);
        logDatas.push_back(std::move(line));
        // The size of the front line is subtracted before the loop's step pops it, so bytes stays
        // equal to the sum over the lines kept.
        for (; logDatas.size() > c_keptLines || bytes > c_keptBytes; logDatas.pop_front())
            bytes -= SizeOf(logDatas.front());
    }

    // The lines from an index on, until they are worth so many bytes.
    std::vector<LogData> Read(int index, size_t budget) {
        std::lock_guard guard(lock);
        std::vector<LogData> lines;
        // After 25000 lines with 20000 kept, the oldest index is 5000. Index 5003 is then at
        // position 3, while index 4000 is already dropped and reading starts at position 0.
        const int oldest = indexCounter - int(logDatas.size());
        // The budget is checked before a line is added, so the last one may exceed it. A line
        // larger than the whole budget is therefore still returned, and its viewer does not get
        // stuck on it.
        for (size_t at = size_t(std::max(0, index - oldest)), size = 0; at < logDatas.size() && size < budget;
             ++at) {
            lines.push_back(logDatas[at]);
            size += SizeOf(logDatas[at]);
        }
        return lines;
    }

    void Clear() { firstShown = indexCounter.load(); }
    int GetFirstShown() const { return firstShown; }

private:
    std::mutex lock;
    std::deque<LogData> logDatas;
    size_t bytes = 0;
    std::atomic<int> indexCounter{0};
    std::atomic<int> firstShown{0};
};

// Never destroyed: threads may log until the process ends.
Backlog& GetBacklog() {
    static Backlog* const backlog = new Backlog();
    return *backlog;
}

void Capture(const std::string& text, const std::string& stack, LogKind kind) {
    GetBacklog().Add(text, stack, kind);
}

}  // namespace

void LogService::LogEventRegister() {
    // Removing it first keeps a second call from leaving two listeners, which would store each
    // line twice.
    Logger::RemoveListener(&Capture);
    Logger::AddListener(&Capture);
}

std::vector<LogData> LogService::GetLogDatas() {
    return GetBacklog().Read(GetBacklog().GetFirstShown(), SIZE_MAX);
}

bool LogService::GetSaveDebugState() {
    // Here -1 stands for nothing saved, and the logger's present state is used instead.
    const int saved = Preferences::GetInt(c_functionName, -1);
    return saved == -1 ? GetTarvoDebugSwitch() : saved != 0;
}

void LogService::SetSaveDebugState(bool isOn) {
    Preferences::SetInt(c_functionName, isOn);
}

std::string LogService::GetFunctionName() const {
    return c_functionName;
}

void LogService::OnStart() {
    // Set directly and not through SetIsOpenFunction, whose hooks would save a state that nobody
    // has chosen.
    isOpenFunction = GetSaveDebugState();
    SetTarvoDebugSwitch(isOpenFunction);
    msgManager->RegisterMsgEvent<ClearLog2Server>([](const NetMessageData&) { GetBacklog().Clear(); });
}

void LogService::OnFunctionOpen() {
    SetTarvoDebugSwitch(true);
    SetSaveDebugState(true);
}

void LogService::OnFunctionClose() {
    SetTarvoDebugSwitch(false);
    SetSaveDebugState(false);
}

void LogService::OnPlayerLoginAfter(const Ptr<Player>& player) {
    viewers.push_back({player, GetBacklog().GetFirstShown()});
}

void LogService::OnUpdate(float) {
    std::erase_if(viewers,
                  [](const Viewer& viewer) { return !PlayerManager::IsLogin(viewer.player->playerID); });
    for (Viewer& viewer : viewers) {
        // Read returns copies and has released its lock by now, so log lines written during the
        // sending can still be added.
        for (const LogData& line : GetBacklog().Read(viewer.nextIndex, c_bytesAFrame)) {
            SendLog(viewer.player, line);
            // Taken from the line itself, not by counting, because Read may have skipped dropped
            // lines.
            viewer.nextIndex = line.index + 1;
        }
    }
    if (isOpenFunction == GetTarvoDebugSwitch()) return;
    isOpenFunction = GetTarvoDebugSwitch();  // changed elsewhere, so it is not saved
    for (const Viewer& viewer : viewers)
        SendSwitchState2Client(viewer.player->session);
}

void LogService::SendLog(const Ptr<Player>& player, const LogData& data) {
    LogData2Client message;
    message.logData = data;
    netManager->Send(player->session, message);
}

void LogService::SendAllPlayerLog(const LogData& data) {
    for (const Ptr<Player>& player : PlayerManager::GetAllPlayers())
        SendLog(player, data);
}

}  // namespace TarvoRemoteConsole
