/*
 * Binds a relic to its table row by key and reads the explanation there.
 */
#include "game/model/run/GameRelicInfo.h"

#include "framework/data/tables/DataGenerateManager.h"
#include "game/model/rows/FightRows.h"

const Ptr<RelicDataGenerate>& GameRelicInfo::GetData() {
    if (!data) Init();
    return data;
}

// GetData keeps a row it has, so a changed key needs this call.
void GameRelicInfo::Init() {
    data = DataGenerateManager<RelicDataGenerate>::GetData(key);
}

std::string GameRelicInfo::GetDescribe() {
    return GetData()->m_explain;
}
