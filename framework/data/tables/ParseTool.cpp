/*
 * Cuts text at separators and converts the pieces: '|' parts the elements of a list, ',' the
 * components of a vector or color. Flat lists are cut once. Nested ones go from String2Array
 * through the recursive CreateInterleavedArray down to String2SingleObject, one separator a level.
 * ArrayObject2String, Array2String and SingleData2String take the way back with the same
 * separators. Nothing is kept between calls, so they can come in any order.
 */
#include "framework/data/tables/ParseTool.h"

#include "base/Logger.h"
#include "base/PlainText.h"
#include "base/Types.h"
#include "framework/util/json/RoundTrip.h"

namespace {

// Exact spellings only: "NONE" counts as content and goes on to the converter.
bool IsNullWord(const ParseTool::Text& text) {
    return !text || text->empty() || *text == "null" || *text == "Null" || *text == "NULL" || *text == "None";
}

// One piece that fails to convert fails the whole list, since the error of convert passes through.
template <class T, class Convert>
std::vector<T> ReadList(const ParseTool::Text& text, Convert convert) {
    std::vector<T> list;
    if (IsNullWord(text)) return list;
    for (std::string_view piece : PlainText::Split(*text, '|'))
        list.push_back(convert(piece));
    return list;
}

// The check against least lets the callers index the result without testing its size. Pieces
// beyond most are dropped unread: for a Vector2, "1,2,x" gives {1, 2} and the x raises no error.
std::vector<float> ReadComponents(std::string_view text, size_t least, size_t most) {
    std::vector<std::string_view> pieces = PlainText::Split(text, ',');
    if (pieces.size() < least) throw Error("Index was outside the bounds of the array.");
    std::vector<float> numbers;
    for (size_t i = 0; i < pieces.size() && i < most; i++)
        numbers.push_back(PlainText::ToFloat(pieces[i]));
    return numbers;
}

Vector2 ReadVector2(std::string_view text) {
    std::vector<float> numbers = ReadComponents(text, 2, 2);
    return {numbers[0], numbers[1]};
}

Vector3 ReadVector3(std::string_view text) {
    std::vector<float> numbers = ReadComponents(text, 3, 3);
    return {numbers[0], numbers[1], numbers[2]};
}

// Wraps the converter's Error in one that names the target type and the whole text, with the first
// message at the end. Exceptions of other types pass through as they are.
template <class Convert>
auto ReadNamed(const char* name, std::string_view text, Convert convert) {
    try {
        return convert(text);
    } catch (const Error& error) {
        throw Error(
            Concat("Parse", name, ": Don't convert value to ", name, " value:", text, "\n", error.what()));
    }
}

}  // namespace

int ParseTool::GetInt(std::string_view text) {
    return PlainText::ToInt(text);
}
float ParseTool::GetFloat(std::string_view text) {
    return PlainText::ToFloat(text);
}
bool ParseTool::GetBool(std::string_view text) {
    return PlainText::ToBool(text);
}

std::optional<std::string> ParseTool::GetString(const Text& text) {
    if (!text || PlainText::IsSameWord(*text, "null")) return std::nullopt;
    return std::string(*text);
}

// Pieces are copied as they stand, without GetString: "a|null" gives "a" and "null", while
// String2Array turns the second into a null element.
std::vector<std::string> ParseTool::String2StringArray(const Text& text) {
    return ReadList<std::string>(text, [](std::string_view piece) { return std::string(piece); });
}

std::vector<int> ParseTool::String2IntArray(const Text& text) {
    // Unlike the other lists, this one takes no word for "none".
    if (!text || text->empty()) return {};
    std::vector<int> list;
    for (std::string_view piece : PlainText::Split(*text, '|'))
        list.push_back(GetInt(piece));
    return list;
}

std::vector<float> ParseTool::String2FloatArray(const Text& text) {
    return ReadList<float>(text, GetFloat);
}
std::vector<bool> ParseTool::String2BoolArray(const Text& text) {
    return ReadList<bool>(text, GetBool);
}
std::vector<Vector2> ParseTool::String2Vector2Array(const Text& text) {
    return ReadList<Vector2>(text, ReadVector2);
}
std::vector<Vector3> ParseTool::String2Vector3Array(const Text& text) {
    return ReadList<Vector3>(text, ReadVector3);
}

Vector2 ParseTool::String2Vector2(std::string_view text) {
    return ReadNamed("Vector2", text, ReadVector2);
}
Vector3 ParseTool::String2Vector3(std::string_view text) {
    return ReadNamed("Vector3", text, ReadVector3);
}

Color ParseTool::String2Color(std::string_view text) {
    return ReadNamed("Color", text, [](std::string_view cell) {
        // Alpha may be left out and is then 1: "1,0.5,0" gives {1, 0.5, 0, 1}.
        std::vector<float> numbers = ReadComponents(cell, 3, 4);
        return Color{numbers[0], numbers[1], numbers[2], numbers.size() > 3 ? numbers[3] : 1};
    });
}

FieldType ParseTool::ConfigFieldValueType2ArrayElementType(FieldType type) {
    switch (type) {
        case FieldType::StringArray:
            return FieldType::String;
        case FieldType::IntArray:
            return FieldType::Int;
        case FieldType::FloatArray:
            return FieldType::Float;
        case FieldType::BoolArray:
            return FieldType::Bool;
        case FieldType::Vector2Array:
            return FieldType::Vector2;
        case FieldType::Vector3Array:
            return FieldType::Vector3;
        default:
            throw Error("The type " + EnumName(type) + " has no elements");
    }
}

NestedArray ParseTool::String2Array(FieldType type, const Text& text, std::string_view splitCharacters) {
    // Looked up before the text is read, so a type that is no array type throws even for a null
    // cell.
    FieldType elementType = ConfigFieldValueType2ArrayElementType(type);
    std::string_view content = text && !PlainText::IsSameWord(*text, "null") ? *text : std::string_view();
    // One character a level, so the number of separators is the depth of the result. With "," as
    // splitCharacters they are "|,", and "1,2|3" of an IntArray becomes {{1, 2}, {3}}.
    return CreateInterleavedArray(content, elementType, "|" + std::string(splitCharacters), 0);
}

// Unless text is empty, level must be below the length of separators, or at() throws
// std::out_of_range. A separator must not occur inside an element: ',' would cut a Vector2 "1,2"
// into two pieces, each too short for ReadComponents.
NestedArray ParseTool::CreateInterleavedArray(std::string_view text, FieldType elementType,
                                              std::string_view separators, size_t level) {
    NestedArray array;
    // Set before the early return, because NestedArray::As refuses a node that is no list where a
    // vector is asked for, and empty text has to read as an empty one.
    array.isList = true;
    if (text.empty()) return array;
    for (std::string_view piece : PlainText::Split(text, separators.at(level))) {
        if (level + 1 < separators.size())
            array.items.push_back(CreateInterleavedArray(piece, elementType, separators, level + 1));
        else
            array.items.push_back({String2SingleObject(elementType, piece), {}, false});
    }
    return array;
}

Value ParseTool::String2SingleObject(FieldType elementType, std::string_view text) {
    switch (elementType) {
        case FieldType::Int:
            return GetInt(text);
        case FieldType::Float:
            return GetFloat(text);
        case FieldType::Bool:
            return GetBool(text);
        case FieldType::String: {
            std::optional<std::string> content = GetString(text);
            return content ? Value(*content) : Value();
        }
        case FieldType::Vector2:
            return String2Vector2(text);
        case FieldType::Vector3:
            return String2Vector3(text);
        // Logs and goes on with a null value instead of throwing. String2Array never gets here, as
        // the element types it can derive all have a case above.
        default:
            Logger::Error(Concat("不支持的数据类型：", elementType, " value:", text));
            return nullptr;
    }
}

std::string ParseTool::ArrayObject2String(const NestedArray* array, std::string_view splitCharacters) {
    // The word null reads back through String2Array as an empty list, just like the empty text of
    // an array without items.
    return array ? Array2String(*array, "|" + std::string(splitCharacters), 0) : "null";
}

std::string ParseTool::Array2String(const NestedArray& array, std::string_view separators, size_t level) {
    std::string text;
    for (size_t i = 0; i < array.items.size(); i++) {
        const NestedArray& item = array.items[i];
        // A null value is skipped with the separator that would follow it: "a", null, "b" becomes
        // "a|b", so positions are not kept.
        if (!item.isList && item.value.IsNone()) continue;
        text += item.isList ? Array2String(item, separators, level + 1) : SingleData2String(item.value);
        if (i + 1 < array.items.size()) text += separators.at(level);
    }
    return text;
}

// Vectors and colors come before the general ToText, so that they are written with the commas that
// ReadComponents splits at.
std::string ParseTool::SingleData2String(const Value& value) {
    if (auto* vector = value.TryGet<Vector2>()) return ToText(*vector);
    if (auto* vector = value.TryGet<Vector3>()) return ToText(*vector);
    if (auto* color = value.TryGet<Color>()) return ToText(*color);
    if (auto* number = value.TryGet<float>()) return RoundTripText(*number);
    return value.ToText();
}

std::string ParseTool::ToText(Vector2 value) {
    return RoundTripText(value.x) + "," + RoundTripText(value.y);
}

std::string ParseTool::ToText(Vector3 value) {
    return ToText(Vector2(value.x, value.y)) + "," + RoundTripText(value.z);
}

std::string ParseTool::ToText(const Color& value) {
    return ToText(Vector3(value.r, value.g, value.b)) + "," + RoundTripText(value.a);
}
