#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Types.h"
#include "base/Vectors.h"
#include "framework/data/tables/ParseTool.h"

class DataTable;

// One row of a table: the texts of its filled cells by column key, read as typed values on demand. An empty
// cell reads as the column's default; without one, and for a cell that does not read as the asked type, the
// getters throw an Error that names table, column and row.
class SingleData {
public:
    SingleData() = default;
    explicit SingleData(DataTable* table) : data(table) {}

    int GetInt(std::string_view key) const;
    std::vector<int> GetIntArray(std::string_view key) const;
    float GetFloat(std::string_view key) const;
    std::vector<float> GetFloatArray(std::string_view key) const;
    bool GetBool(std::string_view key) const;
    std::vector<bool> GetBoolArray(std::string_view key) const;
    // None for a cell that holds the word null.
    std::optional<std::string> GetString(std::string_view key) const;
    std::vector<std::string> GetStringArray(std::string_view key) const;
    Vector2 GetVector2(std::string_view key) const;
    std::vector<Vector2> GetVector2Array(std::string_view key) const;
    Vector3 GetVector3(std::string_view key) const;
    std::vector<Vector3> GetVector3Array(std::string_view key) const;
    Color GetColor(std::string_view key) const;
    template <class M>
    M GetEnum(std::string_view key) const {
        return static_cast<M>(GetEnumNumber(key, EnumOf<M>()));
    }
    int64_t GetEnumNumber(std::string_view key, const EnumInfo& type) const;
    // Lists nested as deep as the column's type row says. M is the element type of the outer list, itself a
    // list for nested ones: GetArray<std::vector<int>>("Steps").
    template <class M>
    std::vector<M> GetArray(std::string_view key) const;
    NestedArray GetArray(std::string_view key) const;

    // The usual words for "no text" give std::nullopt.
    static std::optional<std::string> StringFilter(const std::string& text);

    // The row's own cell, without the column's default; std::nullopt when it is empty. The view lasts until
    // the row changes.
    std::optional<std::string_view> Find(std::string_view key) const;
    bool ContainsKey(std::string_view key) const { return Find(key).has_value(); }
    void Set(std::string_view key, std::string_view text);

    // The table the row belongs to; it owns the row.
    DataTable* data = nullptr;
    std::string m_SingleDataKey;

private:
    friend class DataTable;
    friend class DataTableReader;

    // The text of a whole table and where its cells lie in it. All rows share it: a table has many more cells
    // than anybody reads.
    struct Cell {
        std::string_view key;
        std::string_view text;
    };
    struct Source {
        std::string text;
        std::vector<Cell> cells;
    };
    std::string_view GetContent(std::string_view key, bool isWhole) const;
    template <class Convert>
    auto Read(std::string_view key, const char* label, const char* keyLabel, bool showsContent,
              Convert convert) const;

    std::shared_ptr<const Source> source;
    uint32_t firstCell = 0;
    uint32_t cellCount = 0;
    std::vector<std::pair<std::string, std::string>> changes;  // these go before
};

template <class M>
std::vector<M> SingleData::GetArray(std::string_view key) const {
    return GetArray(key).As<std::vector<M>>();
}
