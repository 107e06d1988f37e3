/*
 * Fills the fields of a row object whose class is known only through ClassInfo. FillRow goes
 * through the described fields, derives the column from the name, picks the getter of SingleData
 * by the field's type and writes through a void pointer. The LoadRow that takes a key alone finds
 * the table in DataManager and hands over to the other, which picks the line for FillRow. A field
 * type without a getter ends in an Error.
 */
#include "framework/data/tables/TableRow.h"

#include <algorithm>
#include <cstring>

#include "framework/data/tables/DataManager.h"
#include "framework/data/tables/DataTable.h"

namespace {

const std::string c_suffix = "Generate";

// T is deduced from the value and must be exactly the field's type, as the cast checks nothing.
// That is why the branches below compare the typeid first, and why GetString needs value_or to
// become a plain string.
template <class T>
void Put(void* field, T value) {
    *static_cast<T*>(field) = std::move(value);
}

// The last words of the monsters stand in a column whose name ends with a blank.
std::string ColumnOf(const FieldInfo& field) {
    // Cuts two characters without looking at them: m_Cost gives Cost.
    std::string column = field.name.substr(std::strlen("m_"));
    return column == "LastWords" ? "LastWords " : column;
}

// An empty cell of a list is an empty list, unless the column has a default.
bool IsEmptyList(const SingleData& line, const std::string& column) {
    const DataTable& table = *line.data;
    const auto& columns = table.TableKeys;
    // The column has to exist: a name the table lacks gives false, so the getter runs and throws
    // instead of the mistake passing for an empty list.
    return !line.ContainsKey(column) && !table.GetDefault(column) &&
           std::find(columns.begin(), columns.end(), column) != columns.end();
}

bool FillList(const ValueType& element, void* field, const SingleData& line, const std::string& column) {
    if (element.type == typeid(std::string))
        Put(field, line.GetStringArray(column));
    else if (element.type == typeid(int))
        Put(field, line.GetIntArray(column));
    else if (element.type == typeid(float))
        Put(field, line.GetFloatArray(column));
    else if (element.type == typeid(Vector3))
        Put(field, line.GetVector3Array(column));
    else
        return false;
    return true;
}

std::vector<std::string> ReadTypedList(const SingleData& line, const std::string& column) {
    std::vector<std::string> texts;
    if (IsEmptyList(line, column)) return texts;
    // The optional lets a null element through, which then becomes empty text: "a|null|b" gives
    // "a", "" and "b".
    for (const auto& text : line.GetArray<std::optional<std::string>>(column))
        texts.push_back(text.value_or(""));
    return texts;
}

bool FillField(const ValueType& type, void* field, const SingleData& line, const std::string& column) {
    // For an empty list the field is left as it was, which in a new object means without elements.
    if (type.kind == ValueKind::List)
        return IsEmptyList(line, column) || FillList(type.GetElement(), field, line, column);
    if (type.kind == ValueKind::Enumeration)
        return type.SetInteger(field, line.GetEnumNumber(column, type.GetEnum()));
    if (type.type == typeid(std::string))
        Put(field, line.GetString(column).value_or(""));
    else if (type.type == typeid(int))
        Put(field, line.GetInt(column));
    else if (type.type == typeid(float))
        Put(field, line.GetFloat(column));
    else if (type.type == typeid(bool))
        Put(field, line.GetBool(column));
    else if (type.type == typeid(Vector2))
        Put(field, line.GetVector2(column));
    else if (type.type == typeid(Vector3))
        Put(field, line.GetVector3(column));
    else
        return false;
    return true;
}

}  // namespace

void FillRow(const ClassInfo& row, void* object, const SingleData& line) {
    for (const FieldInfo& field : row.GetOwnFields()) {
        // The key is no column; the row holds it beside its cells.
        if (field.name == "m_key") {
            Put(field.In(object), line.m_SingleDataKey);
            continue;
        }
        std::string column = ColumnOf(field);
        if (field.isTypedColumn)
            Put(field.In(object), ReadTypedList(line, column));
        else if (!FillField(*field.type, field.In(object), line, column))
            throw Error("no table cell can hold the type of " + row.GetName() + "." + field.name);
    }
}

void LoadRow(const ClassInfo& row, void* object, const std::string& key) {
    std::string table = row.GetName();
    if (table.ends_with(c_suffix)) table.resize(table.size() - c_suffix.size());
    Ptr<DataTable> data = DataManager::GetData(table);
    // Checked here so that the error names class and key; the other LoadRow indexes the table
    // without a check of its own.
    if (!data->ContainsKey(key))
        throw Error(table + c_suffix + " LoadData Exception Not Fond key ->" + key + "<-");
    LoadRow(row, object, *data, key);
}

void LoadRow(const ClassInfo& row, void* object, DataTable& table, const std::string& key) {
    FillRow(row, object, table[key]);
}
