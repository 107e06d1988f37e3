#include "tools/packer/TableCheck.h"

#include <algorithm>

#include "framework/data/config/SingleField.h"
#include "framework/data/tables/DataTable.h"
#include "framework/data/tables/ParseTool.h"
#include "framework/data/tables/SingleData.h"

namespace {

bool IsArray(FieldType type) {
    return type >= FieldType::StringArray;
}

void Convert(FieldType type, const std::string& cell) {
    switch (type) {
        case FieldType::Bool:
            ParseTool::GetBool(cell);
            break;
        case FieldType::Int:
            ParseTool::GetInt(cell);
            break;
        case FieldType::Float:
            ParseTool::GetFloat(cell);
            break;
        case FieldType::Vector2:
            ParseTool::String2Vector2(cell);
            break;
        case FieldType::Vector3:
            ParseTool::String2Vector3(cell);
            break;
        case FieldType::Color:
            ParseTool::String2Color(cell);
            break;
        default:
            break;
    }
}

}  // namespace

void TableCheck::Run(const std::string& text, const std::string& where) const {
    Ptr<DataTable> table = DataTable::Analysis(text);
    std::string mistakes;
    int count = 0;
    for (const std::string& id : table->TableIDs) {
        const SingleData& row = (*table)[id];
        for (size_t i = 1; i < table->TableKeys.size(); ++i) {
            const std::string& column = table->TableKeys[i];
            auto own = row.Find(column);
            const std::string* standard = table->GetDefault(column);
            std::string mistake;
            // Row classes read an empty cell of a list as an empty list.
            if (!own && !standard && IsArray(table->GetFieldType(column))) continue;
            if (!own && !standard)
                mistake = "is empty, and the column has no default";
            else if (own)
                mistake = FindMistake(*table, column, std::string(*own));
            if (!mistake.empty() && ++count <= 20)
                mistakes += (mistakes.empty() ? "" : "\n") + where + ": " + id + "." + column + " " + mistake;
        }
    }
    if (count > 20) mistakes += "\n" + where + ": and " + std::to_string(count - 20) + " more";
    if (count > 0) throw Error(mistakes);
}

std::string TableCheck::FindMistake(const DataTable& table, const std::string& column,
                                    const std::string& cell) const {
    FieldType type = table.GetFieldType(column);
    try {
        if (IsArray(type))
            ParseTool::String2Array(type, cell, table.GetArraySplitFormat(column));
        else
            Convert(type, cell);
    } catch (const std::exception&) {
        return "is no " + EnumName(type) + ": \"" + cell + "\"";
    }
    const std::string* enumType = table.GetEnumType(column);
    if (type == FieldType::Enum && enumType) {
        const EnumInfo* info = SingleField(type, cell, *enumType).GetEnumType();
        if (!info) return "needs the enumeration " + *enumType + ", which is not registered";
        if (!info->FindNumber(cell)) return "is no " + *enumType + ": \"" + cell + "\"";
    }
    if (type != FieldType::StringArray) return FindMissing(table, column, cell);
    for (size_t start = 0; start <= cell.size();) {
        size_t end = std::min(cell.find('|', start), cell.size());
        std::string mistake = FindMissing(table, column, cell.substr(start, end - start));
        if (!mistake.empty()) return mistake;
        start = end + 1;
    }
    return "";
}

std::string TableCheck::FindMissing(const DataTable& table, const std::string& column,
                                    const std::string& name) const {
    const DataFieldAssetType* kind = table.m_fieldAssetTypes.Find(column);
    if (!kind || !SingleData::StringFilter(name)) return "";
    try {
        if (*kind == DataFieldAssetType::Texture) catalogue.Find(name, "Sprite");
        if (*kind == DataFieldAssetType::Prefab) catalogue.Find(name, "Template");
    } catch (const Error& problem) {
        return problem.what();
    }
    if (*kind != DataFieldAssetType::LocalizedLanguage) return "";
    std::string key = name;
    size_t last = key.rfind('/');
    std::replace(key.begin(), last == std::string::npos ? key.begin() : key.begin() + ptrdiff_t(last), '/',
                 '_');
    return languageKeys.count(key) ? "" : "names the text " + name + ", which no language file has";
}
