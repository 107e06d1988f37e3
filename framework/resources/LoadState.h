#pragma once

#include "engine/assets/AssetBundle.h"
#include "framework/util/http/HttpClient.h"

// An asset or a bundle that is being loaded: it is there on the next frame.
template <class T>
struct LoadRequest {
    bool isDone = false;
    Ptr<T> result;  // null when it could not be loaded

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

    // From a LoadRequest or an HttpRequest.
    template <class R>
    void UpdateProgress(const R& request) {
        isDone = request.IsDone();
        progress = request.GetProgress();
    }
};
