#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "base/Error.h"
#include "base/Value.h"
#include "base/Vectors.h"
#include "framework/data/tables/FieldType.h"

// A list whose elements are single values or lists again, as read from a cell with several separators.
struct NestedArray {
    Value value;                     // on the innermost level
    std::vector<NestedArray> items;  // on all others
    bool isList = false;

    // As plain nested vectors. Throws Error when depth or element type differ.
    template <class T>
    T As() const;
};

namespace parse_detail {
template <class T>
struct IsVector : std::false_type {};
template <class T>
struct IsVector<std::vector<T>> : std::true_type {};

template <class T, size_t depth>
struct Nested : Nested<std::vector<T>, depth - 1> {};
template <class T>
struct Nested<T, 0> : std::type_identity<T> {};
}  // namespace parse_detail

// Converts the texts of cells, configurations and records to values and back. Every syntax below the level of
// a cell is defined here. Malformed texts throw Error.
class ParseTool {
public:
    using Text = std::optional<std::string_view>;

    static int GetInt(std::string_view text);
    static float GetFloat(std::string_view text);
    static bool GetBool(std::string_view text);
    static std::optional<std::string> GetString(const Text& text);

    static std::vector<std::string> String2StringArray(const Text& text);
    static std::vector<int> String2IntArray(const Text& text);
    static std::vector<float> String2FloatArray(const Text& text);
    static std::vector<bool> String2BoolArray(const Text& text);
    static Vector2 String2Vector2(std::string_view text);
    static std::vector<Vector2> String2Vector2Array(const Text& text);
    static Vector3 String2Vector3(std::string_view text);
    static std::vector<Vector3> String2Vector3Array(const Text& text);
    static Color String2Color(std::string_view text);

    // '|' separates the outer list, each split character one level below it.
    static NestedArray String2Array(FieldType type, const Text& text, std::string_view splitCharacters);
    static NestedArray CreateInterleavedArray(std::string_view text, FieldType elementType,
                                              std::string_view separators, size_t level);
    // The element type inside that many levels of vectors, for NestedArray::As.
    template <class Element, size_t depth>
    using CreateInterleavedType = typename parse_detail::Nested<Element, depth>::type;
    static Value String2SingleObject(FieldType elementType, std::string_view text);
    // The type of the elements of an array type; Error for any other.
    static FieldType ConfigFieldValueType2ArrayElementType(FieldType type);

    static std::string ArrayObject2String(const NestedArray* array, std::string_view splitCharacters);
    static std::string Array2String(const NestedArray& array, std::string_view separators, size_t level);
    static std::string SingleData2String(const Value& value);

    static std::string ToText(Vector2 value);
    static std::string ToText(Vector3 value);
    static std::string ToText(const Color& value);
};

template <class T>
T NestedArray::As() const {
    if constexpr (parse_detail::IsVector<T>::value) {
        if (!isList) throw Error("The cell holds fewer levels of lists than asked for");
        T list;
        for (const NestedArray& item : items)
            list.push_back(item.As<typename T::value_type>());
        return list;
    } else {
        if (isList) throw Error("The cell holds more levels of lists than asked for");
        // A null element needs an optional type.
        if constexpr (requires { T().has_value(); })
            return value.IsNone() ? T() : T(value.Get<typename T::value_type>());
        else
            return value.Get<T>();
    }
}
