#pragma once

#include <any>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "base/Error.h"
#include "base/Ptr.h"

// The shortest usual text of a number with so many digits: 100, 0.1, 1E-05, 1.5E+10.
std::string NumberText(double value, int digits);

// Writes anything that has a usual text one behind the other: Concat("HP ", 3, '/', 10).
template <class... A>
std::string Concat(const A&... parts);

// One value of any type, for argument lists that are handed through untouched. It knows its usual text: 100
// reads "100", true reads "True", an empty one reads "".
class Value {
public:
    Value() = default;
    Value(std::nullptr_t) {}
    Value(const char* text) : Value(std::string(text)) {}
    Value(std::string_view text) : Value(std::string(text)) {}
    template <class T>
    requires(!std::is_same_v<std::decay_t<T>, Value> && !std::is_convertible_v<T, std::string_view> &&
             !std::is_same_v<std::decay_t<T>, std::nullptr_t>) Value(T value)
        : content(std::move(value)), toText(&TextOf<T>) {}
    Value(std::string text) : content(std::move(text)), toText(&TextOf<std::string>) {}

    bool IsNone() const { return !content.has_value(); }
    const std::type_info& GetType() const { return content.type(); }

    // The content as exactly that type, or null.
    template <class T>
    const T* TryGet() const {
        return std::any_cast<T>(&content);
    }
    template <class T>
    const T& Get() const {
        const T* value = TryGet<T>();
        if (!value) throw Error("Specified cast is not valid.");
        return *value;
    }
    std::string ToText() const { return toText ? toText(content) : std::string(); }

private:
    template <class T>
    static std::string TextOf(const std::any& content);

    std::any content;
    std::string (*toText)(const std::any&) = nullptr;
};

using Values = std::vector<Value>;

// The usual text of a value of a known type. Types of their own overload this beside themselves.
inline std::string TextForm(const std::string& value) {
    return value;
}
inline std::string TextForm(std::string_view value) {
    return std::string(value);
}
inline std::string TextForm(const char* value) {
    return value;
}
inline std::string TextForm(char value) {
    return std::string(1, value);
}
inline std::string TextForm(bool value) {
    return value ? "True" : "False";
}
inline std::string TextForm(float value) {
    return NumberText(value, 7);
}
inline std::string TextForm(double value) {
    return NumberText(value, 15);
}
inline std::string TextForm(const Value& value) {
    return value.ToText();
}
template <class T>
requires std::is_integral_v<T> std::string TextForm(T value) {
    return std::to_string(value);
}

template <class... A>
std::string Concat(const A&... parts) {
    std::string text;
    (text.append(TextForm(parts)), ...);
    return text;
}

template <class T>
std::string Value::TextOf(const std::any& content) {
    const T& value = *std::any_cast<T>(&content);
    if constexpr (requires { TextForm(value); })
        return TextForm(value);
    else
        return "";
}
