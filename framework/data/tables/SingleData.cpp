/*
 * Looks up a cell's text and converts it anew on each call; nothing converted is kept. Find
 * searches the row's changes first, then its stretch of the shared cells, and GetContent falls
 * back on the column's default. Getters other than GetVector2Array pass their converter to Read,
 * which runs it on that text and adds table, column and row to its error. Set writes to the
 * changes alone, so other rows on the same source are not affected.
 */
#include "framework/data/tables/SingleData.h"

#include "base/PlainText.h"
#include "framework/data/tables/DataTable.h"

std::optional<std::string_view> SingleData::Find(std::string_view key) const {
    for (const auto& [changed, text] : changes) {
        if (changed == key) return text;
    }
    // The row's cells run from firstCell up to, but not including, firstCell + cellCount: 6 and 3
    // mean cells 6, 7 and 8. A new row has a count of 0, so its null source is not touched.
    for (uint32_t i = firstCell; i < firstCell + cellCount; i++) {
        if (source->cells[i].key == key) return source->cells[i].text;
    }
    return std::nullopt;
}

// Replacing in place keeps each key in changes once, so the first match in Find is the latest
// text.
void SingleData::Set(std::string_view key, std::string_view text) {
    for (auto& [changed, content] : changes) {
        if (changed == key) {
            content = text;
            return;
        }
    }
    changes.emplace_back(key, text);
}

// The cell, else the column's default. Whole numbers have a message of their own for the lack of both.
std::string_view SingleData::GetContent(std::string_view key, bool isWhole) const {
    if (std::optional<std::string_view> cell = Find(key)) return *cell;
    // data is null for a row made without a table, which then has no defaults and an empty table
    // name in its errors.
    if (const std::string* standard = data ? data->m_defaultValue.Find(key) : nullptr) return *standard;
    std::string table = data ? data->m_tableName : "";
    if (isWhole) {
        throw Error("Don't Exist Value or DefaultValue TableName is :->" + table + "<- key : ->" +
                    std::string(key) + "<-  singleDataName : ->" + m_SingleDataKey + "<-");
    }
    throw Error("Don't Exist Value or DefaultValue by ->" + std::string(key) + "<- TableName is : ->" +
                table + "<- singleDataName : ->" + m_SingleDataKey + "<-");
}

template <class Convert>
auto SingleData::Read(std::string_view key, const char* label, const char* keyLabel, bool showsContent,
                      Convert convert) const {
    // The prefix also matches GetIntArray, so both get the message for whole numbers.
    bool isWhole = std::string_view(label).starts_with("GetInt");
    // Stays outside the try: the error for a missing value already names table, column and row,
    // and would be wrapped a second time inside.
    std::string_view content = GetContent(key, isWhole);
    try {
        return convert(content);
    } catch (const std::exception& error) {
        std::string shown = showsContent ? Concat("<- content: ->", content) : "";
        throw Error(Concat("SingleData ", label, " Error TableName is :->", data ? data->m_tableName : "",
                           keyLabel, key, "<-  singleDataName : ->", m_SingleDataKey, shown, "<- \n",
                           error.what()));
    }
}

int SingleData::GetInt(std::string_view key) const {
    return Read(key, "GetInt", "<- key : ->", true, ParseTool::GetInt);
}
std::vector<int> SingleData::GetIntArray(std::string_view key) const {
    return Read(key, "GetIntArray", "<- key : ->", true, ParseTool::String2IntArray);
}
float SingleData::GetFloat(std::string_view key) const {
    return Read(key, "GetFloat", "<- key :->", false, ParseTool::GetFloat);
}
std::vector<float> SingleData::GetFloatArray(std::string_view key) const {
    return Read(key, "GetFloatArray", "<- key :->", false, ParseTool::String2FloatArray);
}
bool SingleData::GetBool(std::string_view key) const {
    return Read(key, "GetBool", "<- key->", true, ParseTool::GetBool);
}
std::vector<bool> SingleData::GetBoolArray(std::string_view key) const {
    return Read(key, "GetBoolArray", "<- key :->", false, ParseTool::String2BoolArray);
}
std::optional<std::string> SingleData::GetString(std::string_view key) const {
    return Read(key, "GetString", "<- key->", false, ParseTool::GetString);
}
std::vector<std::string> SingleData::GetStringArray(std::string_view key) const {
    return Read(key, "GetStringArray", "<- key->", false, ParseTool::String2StringArray);
}
Vector2 SingleData::GetVector2(std::string_view key) const {
    return Read(key, "GetVector2", "<- key->", false, ParseTool::String2Vector2);
}
std::vector<Vector2> SingleData::GetVector2Array(std::string_view key) const {
    return ParseTool::String2Vector2Array(GetContent(key, false));
}
Vector3 SingleData::GetVector3(std::string_view key) const {
    return Read(key, "GetVector3", "<- key->", false, ParseTool::String2Vector3);
}
std::vector<Vector3> SingleData::GetVector3Array(std::string_view key) const {
    return Read(key, "GetVector3Array", "<- key->", false, ParseTool::String2Vector3Array);
}
Color SingleData::GetColor(std::string_view key) const {
    return Read(key, "GetColor", "<- key->", false, ParseTool::String2Color);
}

// Needs no template parameter, so code that knows the enumeration only as an EnumInfo can call it;
// GetEnum casts the result.
int64_t SingleData::GetEnumNumber(std::string_view key, const EnumInfo& type) const {
    return Read(key, "GetEnum", "<- key->", false,
                [&](std::string_view content) { return PlainText::ToEnum(type, content); });
}

NestedArray SingleData::GetArray(std::string_view key) const {
    return Read(key, "GetStringArray2", "<- key->", false, [&](std::string_view content) {
        // The column decides element type and depth. An IntArray column with the split format ","
        // reads "1,2|3" as {{1, 2}, {3}}, to be taken with GetArray<std::vector<int>>. Without a
        // table the type is String, which has no elements, so the call throws.
        FieldType type = data ? data->GetFieldType(key) : FieldType::String;
        return ParseTool::String2Array(type, content, data ? data->GetArraySplitFormat(key) : "");
    });
}

// Compares exact spellings: "none" gives std::nullopt, "None" comes back as text. ParseTool tests
// for null words of its own, so the two can differ on the same text.
std::optional<std::string> SingleData::StringFilter(const std::string& text) {
    for (const char* word : {"Null", "null", "NULL", "nu11", "none", "nil", ""}) {
        if (text == word) return std::nullopt;
    }
    return text;
}
