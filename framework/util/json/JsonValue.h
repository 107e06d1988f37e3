#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

struct JsonMember;

// A JSON text in memory: what the reader gives and the writers take. Dictionaries keep the order in which
// their members were added, because tables, records and peers rely on it.
//
//     JsonValue envelope = JsonReader::Parse(text);
//     std::string type = envelope.GetText("MT");
//     const JsonValue* content = envelope.Find("Content");
class JsonValue {
public:
    using List = std::vector<JsonValue>;
    using Dictionary = std::vector<JsonMember>;

    JsonValue();
    JsonValue(std::nullptr_t);
    JsonValue(bool value);
    JsonValue(int32_t value);
    JsonValue(uint32_t value);
    JsonValue(int64_t value);
    // Only numbers beyond the signed range are kept as unsigned ones.
    JsonValue(uint64_t value);
    JsonValue(float value);
    JsonValue(double value);
    JsonValue(std::string value);
    JsonValue(std::string_view value);
    JsonValue(const char* value);
    JsonValue(List value);
    JsonValue(Dictionary value);

    bool IsNull() const { return std::holds_alternative<std::monostate>(content); }
    bool IsNumber() const;

    // The value as this kind, or null when it is of another one.
    template <class T>
    const T* As() const {
        return std::get_if<T>(&content);
    }
    template <class T>
    T* As() {
        return std::get_if<T>(&content);
    }
    const List* AsList() const { return As<List>(); }
    const Dictionary* AsDictionary() const { return As<Dictionary>(); }

    // The member of that exact name, or null.
    const JsonValue* Find(std::string_view key) const;
    JsonValue* Find(std::string_view key);
    // Puts a member at the end, or replaces the one of that name in its place. Null becomes a dictionary.
    JsonValue& Set(std::string key, JsonValue value);
    void Add(JsonValue value);

    // The text form of a plain value: texts as they are, numbers in digits, True, False, and "" for null.
    // Throws Error for lists and dictionaries.
    std::string ToText() const;
    // The same for a member; the default when there is none.
    std::string GetText(std::string_view key, std::string_view defaultValue = {}) const;

    // What it is, for error texts.
    const char* GetKindName() const;

    bool operator==(const JsonValue& other) const;

private:
    std::variant<std::monostate, bool, int64_t, uint64_t, float, double, std::string, List, Dictionary>
        content;

    friend class JsonWriter;
};

struct JsonMember {
    std::string key;
    JsonValue value;
    // Keys that are numbers stand without quotes.
    bool isNumber = false;

    bool operator==(const JsonMember& other) const {
        return key == other.key && isNumber == other.isNumber && value == other.value;
    }
};

// Bodies that need a whole JsonMember.
inline JsonValue::JsonValue() = default;
inline JsonValue::JsonValue(std::nullptr_t) {}
inline JsonValue::JsonValue(bool value) : content(value) {}
inline JsonValue::JsonValue(int32_t value) : content(int64_t(value)) {}
inline JsonValue::JsonValue(uint32_t value) : content(int64_t(value)) {}
inline JsonValue::JsonValue(int64_t value) : content(value) {}
inline JsonValue::JsonValue(float value) : content(value) {}
inline JsonValue::JsonValue(double value) : content(value) {}
inline JsonValue::JsonValue(std::string value) : content(std::move(value)) {}
inline JsonValue::JsonValue(std::string_view value) : content(std::string(value)) {}
inline JsonValue::JsonValue(const char* value) : content(std::string(value)) {}
inline JsonValue::JsonValue(List value) : content(std::move(value)) {}
inline JsonValue::JsonValue(Dictionary value) : content(std::move(value)) {}
