#pragma once

#include "framework/resources/PreloadManager.h"
#include "framework/util/FlowItemBase.h"

// The step of the start-up that loads resources ahead of time. It always ends well.
class PreLoadResFlowItem : public FlowItemBase {
public:
    CallBack<int, int, bool> OnPreLoadProgressCallBack;  // done, of how many, whether that was the last

    // Replaces the rows that are loaded besides those of the table.
    void AddOtherPreLoadResources(const PreloadManager::Rows& resList) { otherResList = resList; }

protected:
    void OnFlowStart(const Values& paras) override;
    void OnFlowFinished() override;

private:
    void PreLoadProgress(int currentNum, int count);

    PreloadManager::Rows otherResList;
};
