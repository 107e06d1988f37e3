#pragma once

#include <string>

#include "base/Ptr.h"
#include "framework/data/tables/DataTable.h"

// Gives data tables by name and keeps them parsed. Tables handed out stay valid when the cache is emptied.
class DataManager {
public:
    // Throws Error when the table does not exist or does not parse; the next call tries again.
    static Ptr<DataTable> GetData(const std::string& name);
    static bool GetIsExistData(const std::string& name);

    // Forgets all tables and gives their resources back.
    static void CleanCache();
};
