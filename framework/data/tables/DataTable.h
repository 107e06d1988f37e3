#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "base/OrderedMap.h"
#include "base/Ptr.h"
#include "framework/data/tables/FieldType.h"
#include "framework/data/tables/SingleData.h"

// A parsed data table. Its text has one line a row, cells separated by tabs: first the column keys, then, in
// any order and each optional, rows named "type", "note" and "default", then the data, each row under the
// text of its first cell. All configuration of the game, the list of resources and the texts by language are
// such tables.
class DataTable : public std::enable_shared_from_this<DataTable> {
public:
    static constexpr char c_split = '\t';
    static constexpr const char* c_newline = "\r\n";
    static constexpr const char* c_defaultValueTableTitle = "default";
    static constexpr const char* c_noteTableTitle = "note";
    static constexpr const char* c_fieldTypeTableTitle = "type";
    static constexpr char c_EnumSplit = '|';
    static constexpr char c_DataFieldAssetTypeSplit = '&';

    // Throws an Error that names place, row and column; there is never half a table.
    static Ptr<DataTable> Analysis(std::string text);
    static std::string Serialize(const DataTable& table);
    // The cells of one line. Tabs between double quotes do not separate; the quotes stay in the cell.
    static std::vector<std::string_view> ConvertStringArray(std::string_view line);

    // Each reads the cells of one header row into the table.
    static void AnalysisNoteValue(DataTable& table, const std::vector<std::string_view>& cells);
    static void AnalysisDefaultValue(DataTable& table, const std::vector<std::string_view>& cells);
    static void AnalysisFieldType(DataTable& table, const std::vector<std::string_view>& cells);

    DataTable() = default;
    DataTable(const DataTable&) = delete;  // its rows refer to it
    DataTable& operator=(const DataTable&) = delete;

    // The row, keeping its table alive, or null.
    Ptr<SingleData> GetLineFromKey(std::string_view key);
    bool ContainsKey(std::string_view key) const { return rows.find(key) != rows.end(); }
    // The row; Error when there is none.
    SingleData& operator[](std::string_view key);
    size_t Count() const { return rows.size(); }

    // Adds a row under the text of its key column; Error if that key is taken.
    void AddData(SingleData row);
    // Adds a row under the text of its key column, or replaces the one of that key in its place.
    void SetData(SingleData row);
    void RemoveData(std::string_view key);

    // String for the key column and those without a type.
    FieldType GetFieldType(std::string_view key) const;
    std::string GetArraySplitFormat(std::string_view key) const;
    const std::string* GetEnumType(std::string_view key) const { return m_tableEnumTypes.Find(key); }
    const std::string* GetDefault(std::string_view key) const { return m_defaultValue.Find(key); }
    const std::string* GetNote(std::string_view key) const { return m_noteValue.Find(key); }
    // All four do nothing for the key column where it can't have such a value.
    void SetFieldType(std::string_view key, FieldType type, const std::string* enumType = nullptr);
    void SetAssetTypes(std::string_view key, DataFieldAssetType type);
    void SetDefault(std::string_view key, std::string value) { m_defaultValue[key] = std::move(value); }
    void SetNote(std::string_view key, std::string value) { m_noteValue[key] = std::move(value); }

    std::string m_tableName;  // for error texts; set by who loads the table
    OrderedMap<std::string, std::string> m_defaultValue;
    OrderedMap<std::string, std::string> m_noteValue;
    OrderedMap<std::string, FieldType> m_tableTypes;
    OrderedMap<std::string, std::string> m_ArraySplitFormat;
    OrderedMap<std::string, std::string> m_tableEnumTypes;
    std::vector<std::string> TableKeys;
    std::vector<std::string> TableIDs;
    OrderedMap<std::string, DataFieldAssetType> m_fieldAssetTypes;

private:
    friend class DataTableReader;

    struct Hash {
        using is_transparent = void;
        size_t operator()(std::string_view key) const { return std::hash<std::string_view>()(key); }
    };
    bool IsKeyColumn(std::string_view key) const { return !TableKeys.empty() && TableKeys[0] == key; }

    std::unordered_map<std::string, SingleData, Hash, std::equal_to<>> rows;
};
