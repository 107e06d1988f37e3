#pragma once

#include <string>
#include <vector>

#include "base/GlobalEvent.h"
#include "base/Logger.h"
#include "base/OrderedMap.h"
#include "framework/data/tables/DataGenerateBase.h"
#include "framework/data/tables/DataManager.h"
#include "framework/util/MemoryEvent.h"

// The rows of one table as objects of its row class T, made on first use and kept by key. T is registered by
// its name in Types. Objects handed out stay valid when the cache is emptied.
//
//     Ptr<CardDataGenerate> card = DataGenerateManager<CardDataGenerate>::GetData("Strike");
template <class T>
class DataGenerateManager {
public:
    // The table's name: that of the class without "Generate".
    static const std::string& DataName();

    // Throws Error for an unknown key.
    static Ptr<T> GetData(const std::string& key);
    static bool GetExistKey(const std::string& key) { return GetDataTable()->ContainsKey(key); }
    // Makes the object of every row. One that can't be read is logged and left out.
    static void PreLoad();
    // Every readable row, made anew, in the table's order.
    static OrderedMap<std::string, Ptr<T>> GetAllData();
    static std::vector<Ptr<T>> GetAllDataList();
    static Ptr<DataTable> GetDataTable() { return DataManager::GetData(DataName()); }

    static void CleanCache() { s_dict.Clear(); }

private:
    static void Init();

    static inline OrderedMap<std::string, Ptr<T>> s_dict;
    static inline bool s_isInit = false;
};

template <class T>
const std::string& DataGenerateManager<T>::DataName() {
    static const std::string name = [] {
        std::string className = Types::NameOf<T>();
        const std::string suffix = "Generate";
        for (size_t at; (at = className.find(suffix)) != std::string::npos;)
            className.erase(at, suffix.size());
        return className;
    }();
    return name;
}

template <class T>
void DataGenerateManager<T>::Init() {
    if (s_isInit) return;
    s_isInit = true;
    GlobalEvent::AddEvent(MemoryEvent::FreeHeapMemory, [] { CleanCache(); });
}

template <class T>
Ptr<T> DataGenerateManager<T>::GetData(const std::string& key) {
    Init();
    if (Ptr<T>* known = s_dict.Find(key)) return *known;
    Ptr<T> row = MakePtr<T>();
    row->LoadData(key);
    s_dict[key] = row;
    return row;
}

template <class T>
void DataGenerateManager<T>::PreLoad() {
    Init();
    Ptr<DataTable> table = GetDataTable();
    for (const std::string& key : table->TableIDs)
        Guard(Concat("The row ", key, " of ", DataName(), " is left out: "), [&] { GetData(key); });
}

template <class T>
OrderedMap<std::string, Ptr<T>> DataGenerateManager<T>::GetAllData() {
    CleanCache();
    PreLoad();
    return s_dict;
}

template <class T>
std::vector<Ptr<T>> DataGenerateManager<T>::GetAllDataList() {
    std::vector<Ptr<T>> list;
    for (const auto& entry : GetAllData())
        list.push_back(entry.second);
    return list;
}
