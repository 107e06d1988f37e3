#pragma once

#include <deque>
#include <string>
#include <variant>

#include "base/Delegate.h"
#include "game/model/player/PlayerRecords.h"
#include "game/model/records/NoticeRecords.h"

// Tasks that are new or done: those in GameTempData at the time it is their turn.
struct NewDailyTasks {
    bool operator==(const NewDailyTasks&) const = default;
};

// What the player has to see in the main menu, one after the other. Texts name a window or a notice.
class EventQueueData {
public:
    using QueueData =
        std::variant<std::string, Ptr<AnnouncementContent2Client>, Ptr<GameUnlockData>, NewDailyTasks>;

    CallBack<const QueueData&> nextCallBack;

    // What waits already is not queued again.
    void Add(const QueueData& item);
    // Hands out the oldest item, if there is one.
    void Next();
    int GetCount() const { return int(queueDatas.size()); }

private:
    std::deque<QueueData> queueDatas;
};
