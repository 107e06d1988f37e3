/*
 * Starts the preloading, passes its progress on to OnPreLoadProgressCallBack and finishes the step
 * at the last report.
 */
#include "framework/resources/PreLoadResFlowItem.h"

#include "base/Logger.h"

void PreLoadResFlowItem::OnFlowStart(const Values& /*paras*/) {
    Logger::Log("开始预加载");
    // Must precede StartLoad, which can already report the first row, and with an empty list the
    // last.
    PreloadManager::progressCallBack += {this, &PreLoadResFlowItem::PreLoadProgress};
    PreloadManager::StartLoad(otherResList);
}

void PreLoadResFlowItem::PreLoadProgress(int currentNum, int count) {
    const bool isFinished = currentNum >= count;
    Guard("The report of the preloading failed: ",
          [&] { OnPreLoadProgressCallBack(currentNum, count, isFinished); });
    if (isFinished) Finish();
}

void PreLoadResFlowItem::OnFlowFinished() {
    PreloadManager::progressCallBack -= {this, &PreLoadResFlowItem::PreLoadProgress};
}
