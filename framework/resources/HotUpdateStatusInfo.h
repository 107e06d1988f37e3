#pragma once

#include "base/Delegate.h"
#include "framework/resources/LoadState.h"

// The stages and outcomes of an update.
enum class HotUpdateStatusEnum {
    NoUpdate = 0,               // done: everything is up to date
    NeedUpdateApplication = 1,  // done: the whole game must be installed anew
    VersionFileDownLoadFail = 2,
    Md5FileDownLoadFail = 3,
    UpdateFail = 4,
    UpdateSuccess = 5,  // done
    DownLoadingVersionFile = 6,
    DownLoadingManifestFile = 7,
    Updating = 8,
};
BOOST_DESCRIBE_ENUM(HotUpdateStatusEnum, NoUpdate, NeedUpdateApplication, VersionFileDownLoadFail,
                    Md5FileDownLoadFail, UpdateFail, UpdateSuccess, DownLoadingVersionFile,
                    DownLoadingManifestFile, Updating)

// One report of an update. All reports share their load state, so a kept one shows the latest progress.
struct HotUpdateStatusInfo {
    HotUpdateStatusEnum m_status = HotUpdateStatusEnum::NoUpdate;
    Ptr<LoadState> m_loadState;
    bool isFailed = false;

    static HotUpdateStatusInfo GetUpdateInfo(HotUpdateStatusEnum status, float progress);
};
using HotUpdateCallBack = CallBack<const HotUpdateStatusInfo&>;
