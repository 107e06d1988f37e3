#pragma once

#include <vector>

#include "engine/scene/GameObject.h"
#include "framework/resources/PreloadResourcesDataGenerate.h"

// Loads a list of resources ahead of time, one a frame, and fills the object pools, so that the first screens
// open without a hitch. The component lives for one run.
class PreloadManager : public Component {
public:
    using Rows = std::vector<Ptr<PreloadResourcesDataGenerate>>;

    // The given rows, then those of the table "PreloadResourcesData". The first one is loaded in this call.
    static void StartLoad(const Rows& otherResList = {});

    // Ends the run.
    static void Destroy();

    static CallBack<int, int> progressCallBack;  // how many are done, and of how many
    static CallBack<> completedCallBack;

private:
    static PreloadManager& GetInstance();
    void Prepare(const Rows& otherResList);
    Routine LoadQueue();
    void LoadRow(const PreloadResourcesDataGenerate& row);
    void RunCallBack() const;

    static Ref<PreloadManager> instance;
    int count = 0;
    int currentNum = 0;
    Rows queueRes;
};
