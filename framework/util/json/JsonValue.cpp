/*
 * Keeps a JSON value as one variant and gives it its lookups, changes and plain text form. Null
 * serves as the blank start: Set turns it into a dictionary and Add into a list, while a plain
 * value or the wrong container makes them throw Error. Lookups go through Find, which answers null
 * instead of throwing.
 */
#include "framework/util/json/JsonValue.h"

#include "base/Error.h"
#include "framework/util/json/RoundTrip.h"

// 5 is stored as int64_t and 9223372036854775808 stays uint64_t, so a small number compares equal
// whichever integer constructor made it.
JsonValue::JsonValue(uint64_t value) {
    if (value > uint64_t(INT64_MAX))
        content = value;
    else
        content = int64_t(value);
}

bool JsonValue::IsNumber() const {
    return As<int64_t>() || As<uint64_t>() || As<float>() || As<double>();
}

const JsonValue* JsonValue::Find(std::string_view key) const {
    const Dictionary* members = AsDictionary();
    if (!members) return nullptr;
    for (const JsonMember& member : *members) {
        if (member.key == key) return &member.value;
    }
    return nullptr;
}

JsonValue* JsonValue::Find(std::string_view key) {
    return const_cast<JsonValue*>(static_cast<const JsonValue*>(this)->Find(key));
}

JsonValue& JsonValue::Set(std::string key, JsonValue value) {
    if (IsNull()) content = Dictionary{};
    // Only the value is replaced: the member keeps its position and its isNumber flag.
    if (JsonValue* existing = Find(key)) return *existing = std::move(value);
    Dictionary* members = As<Dictionary>();
    if (!members) throw Error(std::string("A member was set on ") + GetKindName());
    members->push_back({std::move(key), std::move(value)});
    // The reference lasts until another member is added, since the vector may then move its
    // elements.
    return members->back().value;
}

void JsonValue::Add(JsonValue value) {
    if (IsNull()) content = List{};
    List* items = As<List>();
    if (!items) throw Error(std::string("An element was added to ") + GetKindName());
    items->push_back(std::move(value));
}

std::string JsonValue::ToText() const {
    if (auto* text = As<std::string>()) return *text;
    if (auto* truth = As<bool>()) return *truth ? "True" : "False";
    if (auto* number = As<int64_t>()) return std::to_string(*number);
    if (auto* number = As<uint64_t>()) return std::to_string(*number);
    if (auto* number = As<float>()) return RoundTripText(*number);
    if (auto* number = As<double>()) return RoundTripText(*number);
    if (IsNull()) return "";
    throw Error(std::string("A plain value was expected, not ") + GetKindName());
}

std::string JsonValue::GetText(std::string_view key, std::string_view defaultValue) const {
    const JsonValue* member = Find(key);
    return member ? member->ToText() : std::string(defaultValue);
}

const char* JsonValue::GetKindName() const {
    // Indexed by the variant's alternative, so the order must match the declaration of content.
    static const char* const names[] = {"null",     "a boolean", "a number", "a number",    "a number",
                                        "a number", "a text",    "a list",   "a dictionary"};
    return names[content.index()];
}

bool JsonValue::operator==(const JsonValue& other) const {
    return content == other.content;
}
