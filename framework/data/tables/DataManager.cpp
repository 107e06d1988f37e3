#include "framework/data/tables/DataManager.h"

#include "base/OrderedMap.h"
#include "framework/data/config/TextResources.h"

static OrderedMap<std::string, Ptr<DataTable>> dataCache;

static Ptr<DataTable> LoadTable(const std::string& name) {
    std::string text = TextResources::Load(name);
    try {
        if (text.empty()) throw Error("Dont Find ->" + name + "<-");
        Ptr<DataTable> table = DataTable::Analysis(std::move(text));
        table->m_tableName = name;
        return table;
    } catch (...) {
        TextResources::Release(name);
        throw;
    }
}

Ptr<DataTable> DataManager::GetData(const std::string& name) {
    if (Ptr<DataTable>* known = dataCache.Find(name)) return *known;
    try {
        return dataCache[name] = LoadTable(name);
    } catch (const std::exception& error) {
        throw Error("GetData Exception ->" + name + "<- : " + error.what());
    }
}

bool DataManager::GetIsExistData(const std::string& name) {
    return TextResources::Exists(name);
}

void DataManager::CleanCache() {
    OrderedMap<std::string, Ptr<DataTable>> released = std::exchange(dataCache, {});
    for (const auto& entry : released)
        TextResources::Release(entry.first);
}
