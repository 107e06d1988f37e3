#include "framework/data/tables/DataTableReader.h"

#include <algorithm>

#include "base/PlainText.h"

static constexpr std::string_view c_byteOrderMark = "\xEF\xBB\xBF";

DataTableReader::DataTableReader(std::string content)
    : source(std::make_shared<SingleData::Source>()), text(source->text), table(MakePtr<DataTable>()) {
    source->text = std::move(content);
    if (text.starts_with(c_byteOrderMark)) position = c_byteOrderMark.size();
}

Ptr<DataTable> DataTableReader::Read() {
    try {
        ReadLines();
        return table;
    } catch (const std::exception& error) {
        throw Error(DescribePlace() + error.what());
    }
}

// Lines end in CR LF, each of which separates; hence the halved index.
std::string DataTableReader::DescribePlace() const {
    return Concat("DataTable Analysis Error: 错误位置：", stage, " 行:", lineIndex / 2, " 列：", column,
                  " key:->", rowKey, "<- PropertyName：->", lastKey, "<-\n");
}

bool DataTableReader::NextLine(std::string_view& line) {
    if (isAtEnd) return false;
    const char* start = text.data() + position;
    const char* end = text.data() + text.size();
    const char* at = start;
    while (at != end && *at != '\r' && *at != '\n')
        at++;
    line = std::string_view(start, size_t(at - start));
    isAtEnd = at == end;
    position += line.size() + 1;
    lineIndex++;
    return true;
}

void DataTableReader::ReadLines() {
    std::string_view line;
    NextLine(line);
    ReadKeys(line);
    bool isHeader = true;
    while (NextLine(line)) {
        if (line.empty() || (isHeader && ReadHeader(line))) continue;
        if (isHeader) StartRows(line);
        isHeader = false;
        ReadRow(line);
    }
}

void DataTableReader::StartRows(std::string_view firstLine) {
    stage = "解析正文";
    // As many rows as there is room for, if all are like the first; a guess must not cost much memory.
    size_t rest = text.size() - std::min(position, text.size());
    size_t expected = std::min(rest / (firstLine.size() + 1) + 1, size_t(1) << 16);
    table->rows.reserve(expected);
    table->TableIDs.reserve(expected);
}

void DataTableReader::ReadKeys(std::string_view line) {
    for (std::string_view cell : DataTable::ConvertStringArray(line)) {
        if (cell.empty()) continue;
        keys.push_back(cell);
        table->TableKeys.emplace_back(cell);
    }
}

bool DataTableReader::ReadHeader(std::string_view line) {
    // Most tables are long: only a line that can be a header is split for nothing.
    std::string_view first = line.substr(0, line.find(DataTable::c_split));
    if (first == DataTable::c_noteTableTitle) {
        stage = "解析注释";
        ReadTexts(*table, DataTable::ConvertStringArray(line), table->m_noteValue, column);
    } else if (first == DataTable::c_defaultValueTableTitle) {
        stage = "解析默认值";
        ReadTexts(*table, DataTable::ConvertStringArray(line), table->m_defaultValue, column);
    } else if (first == DataTable::c_fieldTypeTableTitle) {
        stage = "解析类型";
        ReadTypes(*table, DataTable::ConvertStringArray(line), column);
    } else {
        return false;
    }
    return true;
}

void DataTableReader::ReadTexts(const DataTable& table, const std::vector<std::string_view>& cells,
                                OrderedMap<std::string, std::string>& texts, size_t& column) {
    texts.Clear();
    for (column = 0; column < cells.size() && column < table.TableKeys.size(); column++) {
        if (!cells[column].empty()) texts[table.TableKeys[column]] = cells[column];
    }
}

void DataTableReader::ReadTypes(DataTable& table, const std::vector<std::string_view>& cells,
                                size_t& column) {
    const bool isSecond = !table.m_fieldAssetTypes.IsEmpty();
    table.m_tableTypes.Clear();
    for (column = 1; column < cells.size() && column < table.TableKeys.size(); column++) {
        if (cells[column].empty()) continue;
        if (isSecond) throw Error("The table has a second type row.");
        ReadType(table, cells[column], table.TableKeys[column]);
    }
}

// Type[split characters]|EnumClass&AssetKind, all but the first optional.
void DataTableReader::ReadType(DataTable& table, std::string_view cell, const std::string& key) {
    auto parts = PlainText::Split(cell, DataTable::c_DataFieldAssetTypeSplit);
    auto typeParts = PlainText::Split(parts[0], DataTable::c_EnumSplit);
    auto typeName = PlainText::Split(typeParts[0], '[');

    if (table.m_fieldAssetTypes.Contains(key))
        throw Error("An item with the same key has already been added: " + key);
    if (typeParts.size() > 1) table.m_tableEnumTypes[key] = typeParts[1];
    if (typeName.size() > 1) {
        std::string& splits = table.m_ArraySplitFormat[key];
        for (char c : typeName[1]) {
            if (c != ']') splits += c;
        }
    }
    table.m_tableTypes[key] = PlainText::ToEnum<FieldType>(typeName[0]);
    table.m_fieldAssetTypes[key] =
        parts.size() > 1 ? PlainText::ToEnum<DataFieldAssetType>(parts[1]) : DataFieldAssetType::Data;
}

void DataTableReader::ReadRow(std::string_view line) {
    SingleData row(table.get());
    row.source = source;
    row.firstCell = uint32_t(source->cells.size());
    const char* at = line.data();
    const char* end = at + line.size();
    bool isOutside = true;
    if (keys.empty()) rowKey = line.substr(0, line.find(DataTable::c_split));
    for (column = 0; column < keys.size(); column++) {
        if (at > end) throw Error("Index was outside the bounds of the array.");
        const char* start = at;
        for (; at != end && !(*at == DataTable::c_split && isOutside); at++) {
            if (*at == '"') isOutside = !isOutside;
        }
        std::string_view cell(start, size_t(at - start));
        at++;
        if (column == 0) rowKey = cell;
        if (cell.empty()) continue;
        source->cells.push_back({keys[column], cell});
        lastKey = keys[column];
    }
    row.cellCount = uint32_t(source->cells.size()) - row.firstCell;
    table->AddData(std::move(row));
}
