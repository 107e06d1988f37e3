#pragma once

#include "engine/assets/AssetBundle.h"
#include "framework/util/HttpClient.h"

// An asset or a bundle that is being loaded: it is there on the next frame.
template <class T>
struct LoadRequest {
    bool isDone = false;
    Ptr<T> result;  // none when it could not be loaded

    bool IsDone() const { return isDone; }
    float GetProgress() const { return isDone ? 1.0f : 0.0f; }
};
using ResourceRequest = LoadRequest<Asset>;
using AssetBundleRequest = LoadRequest<AssetBundle>;

// How far an asynchronous load has come.
class LoadState {
public:
    bool isDone = false;
    float progress = 0;  // 0 to 1

    // The shared one for what is finished already.
    static const Ptr<LoadState>& GetCompleteState();

    void UpdateProgress(const ResourceRequest& request) { Update(request.IsDone(), request.GetProgress()); }
    void UpdateProgress(const AssetBundleRequest& request) {
        Update(request.IsDone(), request.GetProgress());
    }
    void UpdateProgress(const HttpRequest& download) { Update(download.IsDone(), download.GetProgress()); }

private:
    void Update(bool done, float part) {
        isDone = done;
        progress = part;
    }
};
