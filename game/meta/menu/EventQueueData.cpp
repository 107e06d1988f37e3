/*
 * Keeps waiting items in order of arrival and hands them to nextCallBack one at a time.
 */
#include "game/meta/menu/EventQueueData.h"

#include <algorithm>

#include "base/Logger.h"

void EventQueueData::Add(const QueueData& item) {
    if (std::ranges::find(queueDatas, item) == queueDatas.end()) queueDatas.push_back(item);
}

void EventQueueData::Next() {
    Logger::Log("主界面Window=》Next");
    if (queueDatas.empty()) return;
    // Copied and removed before the callback, which may itself call Next or Add.
    const QueueData item = queueDatas.front();
    queueDatas.pop_front();
    nextCallBack(item);
}
