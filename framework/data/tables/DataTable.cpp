#include "framework/data/tables/DataTable.h"

#include <algorithm>

#include "framework/data/tables/DataTableReader.h"

Ptr<DataTable> DataTable::Analysis(std::string text) {
    return DataTableReader(std::move(text)).Read();
}

std::vector<std::string_view> DataTable::ConvertStringArray(std::string_view line) {
    std::vector<std::string_view> cells;
    bool isOutside = true;
    size_t start = 0;
    for (size_t i = 0; i < line.size(); i++) {
        if (line[i] == '"') isOutside = !isOutside;
        if (line[i] != c_split || !isOutside) continue;
        cells.push_back(line.substr(start, i - start));
        start = i + 1;
    }
    cells.push_back(line.substr(start));
    return cells;
}

Ptr<SingleData> DataTable::GetLineFromKey(std::string_view key) {
    auto found = rows.find(key);
    if (found == rows.end()) return nullptr;
    return Ptr<SingleData>(std::shared_ptr<SingleData>(weak_from_this().lock(), &found->second));
}

SingleData& DataTable::operator[](std::string_view key) {
    auto found = rows.find(key);
    if (found == rows.end())
        throw Error("The given key was not present in the dictionary: " + std::string(key));
    return found->second;
}

void DataTable::AddData(SingleData row) {
    std::optional<std::string_view> key = TableKeys.empty() ? std::nullopt : row.Find(TableKeys[0]);
    if (!key) throw Error("Add SingleData fail! The dataTable dont have MainKey!");
    row.m_SingleDataKey = *key;
    auto [place, isNew] = rows.try_emplace(row.m_SingleDataKey, std::move(row));
    if (!isNew) throw Error("An item with the same key has already been added: " + place->first);
    TableIDs.push_back(place->first);
}

void DataTable::SetData(SingleData row) {
    std::optional<std::string_view> cell = TableKeys.empty() ? std::nullopt : row.Find(TableKeys[0]);
    if (!cell) throw Error("Add SingleData fail! The dataTable dont have MainKeyKey!");
    std::string key(*cell);
    row.data = this;
    if (!ContainsKey(key)) TableIDs.push_back(key);
    rows.insert_or_assign(std::move(key), std::move(row));
}

void DataTable::RemoveData(std::string_view key) {
    auto found = rows.find(key);
    if (found == rows.end())
        throw Error("The given key was not present in the dictionary: " + std::string(key));
    TableIDs.erase(std::find(TableIDs.begin(), TableIDs.end(), found->first));
    rows.erase(found);
}

FieldType DataTable::GetFieldType(std::string_view key) const {
    const FieldType* type = IsKeyColumn(key) ? nullptr : m_tableTypes.Find(key);
    return type ? *type : FieldType::String;
}

std::string DataTable::GetArraySplitFormat(std::string_view key) const {
    const std::string* splits = m_ArraySplitFormat.Find(key);
    return splits ? *splits : "";
}

void DataTable::SetFieldType(std::string_view key, FieldType type, const std::string* enumType) {
    if (IsKeyColumn(key)) return;
    m_tableTypes[key] = type;
    if (enumType) m_tableEnumTypes[key] = *enumType;
}

void DataTable::SetAssetTypes(std::string_view key, DataFieldAssetType type) {
    if (!IsKeyColumn(key)) m_fieldAssetTypes[key] = type;
}

static std::string WriteType(const DataTable& table, const std::string& key) {
    std::string cell = EnumName(table.GetFieldType(key));
    if (table.m_tableTypes.Contains(key)) {
        std::string splits = table.GetArraySplitFormat(key);
        if (!splits.empty()) cell += "[" + splits + "]";
        if (const std::string* enumType = table.GetEnumType(key)) cell += DataTable::c_EnumSplit + *enumType;
    }
    const DataFieldAssetType* asset = table.m_fieldAssetTypes.Find(key);
    if (asset && *asset != DataFieldAssetType::Data)
        cell += DataTable::c_DataFieldAssetTypeSplit + EnumName(*asset);
    return cell;
}

std::string DataTable::Serialize(const DataTable& table) {
    std::string text;
    const std::vector<std::string>& keys = table.TableKeys;
    for (size_t i = 0; i < keys.size(); i++)
        text += (i > 0 ? std::string(1, c_split) : "") + keys[i];
    text += c_newline;

    auto addHeader = [&](const char* title, bool isEmpty, auto cellOf) {
        text += title;
        for (size_t i = 1; i < keys.size() && !isEmpty; i++)
            text += c_split + cellOf(keys[i]);
        text += c_newline;
    };
    auto textIn = [](const OrderedMap<std::string, std::string>& texts) {
        return [&texts](const std::string& key) {
            const std::string* value = texts.Find(key);
            return value ? *value : std::string();
        };
    };
    addHeader(c_fieldTypeTableTitle, table.m_tableTypes.IsEmpty(),
              [&](const std::string& key) { return WriteType(table, key); });
    addHeader(c_noteTableTitle, table.m_noteValue.IsEmpty(), textIn(table.m_noteValue));
    addHeader(c_defaultValueTableTitle, table.m_defaultValue.IsEmpty(), textIn(table.m_defaultValue));

    for (const std::string& id : table.TableIDs) {
        const SingleData& row = table.rows.find(id)->second;
        for (size_t i = 0; i < keys.size(); i++) {
            if (i > 0) text += c_split;
            std::optional<std::string_view> cell = row.Find(keys[i]);
            const std::string* standard = table.GetDefault(keys[i]);
            if (cell && *cell != (standard ? *standard : "")) text += *cell;
        }
        text += c_newline;
    }
    return text;
}

void DataTable::AnalysisNoteValue(DataTable& table, const std::vector<std::string_view>& cells) {
    size_t column = 0;
    DataTableReader::ReadTexts(table, cells, table.m_noteValue, column);
}

void DataTable::AnalysisDefaultValue(DataTable& table, const std::vector<std::string_view>& cells) {
    size_t column = 0;
    DataTableReader::ReadTexts(table, cells, table.m_defaultValue, column);
}

void DataTable::AnalysisFieldType(DataTable& table, const std::vector<std::string_view>& cells) {
    size_t column = 0;
    DataTableReader::ReadTypes(table, cells, column);
}
