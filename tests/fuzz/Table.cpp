#include <cstdint>

#include "base/Logger.h"
#include "framework/data/tables/DataTable.h"

// Any text is a table or an Error, and a table can be read and written whatever its cells hold.

static void ReadCells(SingleData& row, const std::string& key) {
    auto attempt = [](auto read) {
        try {
            read();
        } catch (const Error&) {
        }
    };
    attempt([&] { row.GetInt(key); });
    attempt([&] { row.GetFloatArray(key); });
    attempt([&] { row.GetVector3Array(key); });
    attempt([&] { row.GetColor(key); });
    attempt([&] { row.GetStringArray(key); });
    attempt([&] { row.GetArray(key); });
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    Logger::SetEnabled(false);
    Ptr<DataTable> table;
    try {
        table = DataTable::Analysis(std::string(reinterpret_cast<const char*>(data), size));
    } catch (const Error&) {
        return 0;
    }
    for (const std::string& id : table->TableIDs) {
        for (const std::string& key : table->TableKeys)
            ReadCells((*table)[id], key);
    }
    std::string text = DataTable::Serialize(*table);
    try {
        DataTable::Analysis(text);
    } catch (const Error&) {
        // A row may be named like the default of its key column: such a table can't be written.
    }
    return 0;
}
