/*
 * Fills one static report and returns a copy of it whose load state stays shared.
 */
#include "framework/resources/HotUpdateStatusInfo.h"

HotUpdateStatusInfo HotUpdateStatusInfo::GetUpdateInfo(HotUpdateStatusEnum status, float progress) {
    static HotUpdateStatusInfo s_info;
    if (!s_info.m_loadState) s_info.m_loadState = MakePtr<LoadState>();
    s_info.m_status = status;
    // Only exactly 1 counts as done: NeedUpdateApplication arrives with 0.1 and leaves isDone
    // false.
    s_info.m_loadState->isDone = progress == 1;
    s_info.m_loadState->progress = progress;
    s_info.isFailed = status == HotUpdateStatusEnum::VersionFileDownLoadFail ||
                      status == HotUpdateStatusEnum::Md5FileDownLoadFail ||
                      status == HotUpdateStatusEnum::UpdateFail;
    return s_info;
}
