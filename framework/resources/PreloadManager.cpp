/*
 * Works through one queue of rows in a routine on a component made on demand. Prepare fills the
 * queue and resets the counters, LoadQueue takes one row a frame, and RunCallBack reports
 * currentNum of count. The run ends by destroying the component's object, after a final report in
 * which both numbers are equal.
 */
#include "framework/resources/PreloadManager.h"

#include "base/Logger.h"
#include "framework/data/tables/DataGenerateManager.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/resources/ResourceManager.h"

CallBack<int, int> PreloadManager::progressCallBack;
CallBack<> PreloadManager::completedCallBack;
Ref<PreloadManager> PreloadManager::instance;

PreloadManager& PreloadManager::GetInstance() {
    if (!instance) instance = GameObject::Create("[PreloadManager]")->AddComponent<PreloadManager>();
    return *instance;
}

void PreloadManager::StartLoad(const Rows& otherResList) {
    GetInstance().Prepare(otherResList);
}

void PreloadManager::Prepare(const Rows& otherResList) {
    // A second StartLoad during a run replaces it; otherwise two routines would advance the same
    // counter and queue.
    StopAllRoutines();
    queueRes = otherResList;
    // If the table can't be read, the run goes on with the rows gathered so far.
    Guard("", [this] {
        for (const Ptr<PreloadResourcesDataGenerate>& row :
             DataGenerateManager<PreloadResourcesDataGenerate>::GetAllDataList())
            if (row->m_UseLoad) queueRes.push_back(row);
    });
    count = int(queueRes.size());
    currentNum = 0;
    StartRoutine(LoadQueue());
}

Routine PreloadManager::LoadQueue() {
    while (currentNum < count) {
        // The counter moves on before the load, so a row that throws is passed over and the report
        // after a load already includes it.
        const Ptr<PreloadResourcesDataGenerate> row = queueRes[size_t(currentNum++)];
        // A row that fails makes no report; when it was the last one, the next frame makes the final one.
        const bool isLoaded = Guard("", [&] { LoadRow(*row); });
        if (isLoaded) RunCallBack();
        if (isLoaded && currentNum >= count) break;
        co_await WaitFrame();
        if (currentNum >= count) RunCallBack();
    }
    // An empty list never enters the loop, yet listeners still need their final report, here 0 of
    // 0.
    if (count == 0) RunCallBack();
    Destroy();
}

void PreloadManager::Destroy() {
    if (instance) instance->GetGameObject()->Destroy();
}

void PreloadManager::LoadRow(const PreloadResourcesDataGenerate& row) {
    if (row.m_ResType != ReloadResType::TarvoEngine_GameObject) {
        // The count taken by the load is given back at once, so preloading keeps no claim of its
        // own. A null result is logged and the row still counts as done.
        if (ResourceManager::Load(row.m_key))
            ResourceManager::DestoryAssetsCounter(row.m_key, 1);
        else
            Logger::Error("Error： 预加载失败  key：" + row.m_key);
        return;
    }
    std::vector<Ref<GameObject>> copies;
    for (int i = 0; i < row.m_instantiateNum; ++i)
        copies.push_back(
            GameObjectManager::CreateGameObjectByPool(row.m_key, nullptr, row.m_createInstanceActive));
    // Copies go back only after all have been made. Returned one by one, the same copy could be
    // handed out again, and m_instantiateNum 3 would not leave three in the pool.
    for (const Ref<GameObject>& copy : copies)
        GameObjectManager::DestroyGameObjectByPool(copy, !row.m_createInstanceActive);
}

void PreloadManager::RunCallBack() const {
    Guard("", [this] {
        progressCallBack(currentNum, count);
        if (currentNum >= count) completedCallBack();
    });
}
