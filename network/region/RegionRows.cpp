/*
 * Loads region and server rows, from the table that DataManager holds or from one handed in: the
 * base class loads the row first, then one optional column is read by itself.
 */
#include "base/Logger.h"
#include "framework/data/tables/DataManager.h"
#include "framework/data/tables/DataTable.h"
#include "network/region/GameServerAreaData.h"
#include "network/region/SelectNetworkData.h"

// A column that older tables lack.
static std::optional<std::vector<std::string>> ReadOptionalList(const SingleData& line, const char* column) {
    // Stays std::nullopt unless GetStringArray returns, so a missing column can be told from an
    // empty list.
    std::optional<std::vector<std::string>> list;
    Guard("", [&] { list = line.GetStringArray(column); });
    return list;
}

void GameServerAreaData::LoadData(const std::string& key) {
    TableRow::LoadData(key);
    m_ContinentName = ReadOptionalList((*DataManager::GetData("GameServerAreaData"))[key], "ContinentName");
}
void GameServerAreaData::LoadData(const Ptr<DataTable>& table, const std::string& key) {
    TableRow::LoadData(table, key);
    m_ContinentName = ReadOptionalList((*table)[key], "ContinentName");
}

void SelectNetworkData::LoadData(const std::string& key) {
    TableRow::LoadData(key);
    // The described members of this row leave m_standaloneVersion out, so it has to be read here.
    m_standaloneVersion =
        ReadOptionalList((*DataManager::GetData("SelectNetworkData"))[key], "standaloneVersion");
}
void SelectNetworkData::LoadData(const Ptr<DataTable>& table, const std::string& key) {
    TableRow::LoadData(table, key);
    m_standaloneVersion = ReadOptionalList((*table)[key], "standaloneVersion");
}
