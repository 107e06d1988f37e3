/*
 * Plays a dialogue by stepping an index through the rows of a table and telling the screen through
 * callbacks. Start checks the key, announces the dialogue and shows its first row; each further
 * Next shows one more, until the call after an end row closes the dialogue.
 */
#include "framework/ui/dialogs/CommenDialogSystem.h"

#include "base/Logger.h"
#include "framework/data/tables/DataGenerateManager.h"

void CommenDialogSystem::Init() {
    if (isInit) return;
    for (const auto& [key, row] : DataGenerateManager<CommenDialogConfigDataGenerate>::GetAllData())
        resDic.Add(key, row);
    isInit = true;
}

void CommenDialogSystem::Start(const std::string& key) {
    Init();
    if (!resDic.ContainsKey(key)) return;
    if (!resDic[key]->m_StartPoint) {
        Logger::Error("CommenDialogSystem.Start 必须从 StartPoint = true 的点开始");
        return;
    }
    startKey = key;
    OnStart(key);
    currentIndex = resDic.IndexOfKey(key);
    endFlag = false;
    Next();
}

void CommenDialogSystem::Next() {
    Logger::Log("Next");
    if (endFlag) {
        // All state is reset before OnEnd, so its callback can start another dialogue without
        // losing it.
        currentIndex = -1;
        endFlag = false;
        std::string ended = std::exchange(startKey, "");
        OnEnd(ended);
        return;
    }
    // Outside a dialogue the index is -1, so a stray Next ends here.
    if (currentIndex < 0 || currentIndex >= resDic.GetCount()) {
        Logger::Error("CommenDialogSystem currentIndex 不在范围内：" + std::to_string(currentIndex));
        return;
    }
    Ptr<CommenDialogConfigDataGenerate> row = resDic.GetValues()[size_t(currentIndex)];
    // Whoever is told may ask for the next row at once.
    ++currentIndex;
    endFlag = row->m_EndPoint;
    OnDialogShow(row);
}
