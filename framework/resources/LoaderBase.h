#pragma once

#include "base/Delegate.h"
#include "engine/scene/Routine.h"
#include "framework/resources/AssetsData.h"

class AssetsLoadController;

// Reads one load path in one of the two modes. The cache in front of it is the AssetsLoadController.
class LoaderBase : public Referable {
public:
    explicit LoaderBase(AssetsLoadController* loadAssetsController)
        : loadAssetsController(loadAssetsController) {}

    using DataCallBack = CallBack<const Ptr<AssetsData>&>;

    // On a later frame; the callback gets null when nothing could be loaded. Any type when resType is null.
    virtual Routine LoadAssetsIEnumerator(std::string path, const ClassInfo* resType,
                                          DataCallBack callBack) = 0;
    // Null, with a logged error, when nothing could be loaded.
    virtual Ptr<AssetsData> LoadAssets(const std::string& path) = 0;
    virtual Ptr<AssetsData> LoadAssets(const std::string& path, const ClassInfo& type) = 0;

    // The load paths that must be loaded before this one.
    virtual std::vector<std::string> GetAllDependenciesName(const std::string& /*name*/) { return {}; }
    // Whether another one needs this one.
    virtual bool IsHaveDependencies(const std::string& /*name*/) { return false; }

protected:
    AssetsLoadController* loadAssetsController;
};
