#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "base/Logger.h"
#include "base/Types.h"
#include "framework/util/json/JsonValue.h"

// The JSON form of every record that crosses the network, and of most JSON that the client keeps. Members are
// the described fields of a class, by name; null pointers and std::nullopt are left out. The text form is
// part of the protocol.
//
//     std::string text = JsonUtils::ToJson(record);
//     std::optional<MapSetting> setting = JsonUtils::FromJson<MapSetting>(text);
//     Ptr<NetMessage> message = JsonUtils::FromJson<NetMessage>(*Types::Find<NetMessage>(name), text);
class JsonUtils {
public:
    // Never throws: a failure is logged and gives the empty text.
    template <class T>
    static std::string ToJson(const T& data);
    static std::string ToJson(const char* text) { return ToJson(std::string(text)); }

    // Never throw: a failure is logged with the text, its secret members masked, and gives std::nullopt or
    // null. The text null does so silently.
    template <class T>
    static std::optional<T> FromJson(std::string_view json);
    // An object of a class known only at run time.
    template <class Base>
    static Ptr<Base> FromJson(const ClassInfo& type, std::string_view json);

    template <class T>
    static bool TryFromJson(T& res, std::string_view json);

    // The same by way of the tree, for callers that already hold one. Failures throw Error.
    template <class T>
    static JsonValue ChangeObjectToJsonObject(const T& data);
    template <class T>
    static T ChangeJsonDataToObjectByType(const JsonValue& data);
    template <class Base>
    static Ptr<Base> ChangeJsonDataToObjectByType(const ClassInfo& type, const JsonValue& data);

    // By kind of value, without the guard: failures throw Error. An empty text gives null where that is
    // possible.
    template <class T>
    static std::string ClassOrStructToJson(const T& data) {
        return Write(ChangeObjectToJsonObject(data));
    }
    template <class T>
    static std::string ListToJson(const std::vector<T>& data) {
        return ClassOrStructToJson(data);
    }
    template <class T>
    static std::string ArrayToJson(const std::vector<T>& data) {
        return ClassOrStructToJson(data);
    }
    template <class K, class V>
    static std::string DictionaryToJson(const OrderedMap<K, V>& data) {
        return ClassOrStructToJson(data);
    }
    template <class T>
    static std::optional<T> JsonToClassOrStruct(std::string_view json) {
        if (json.empty()) return std::nullopt;
        return ChangeJsonDataToObjectByType<T>(Parse(json));
    }
    template <class T>
    static std::optional<std::vector<T>> JsonToList(std::string_view json) {
        return JsonToClassOrStruct<std::vector<T>>(json);
    }
    template <class T>
    static std::vector<T> JsonToArray(std::string_view json) {
        return ChangeJsonDataToObjectByType<std::vector<T>>(Parse(json));
    }
    template <class K, class V>
    static OrderedMap<K, V> JsonToDictionary(std::string_view json) {
        return ChangeJsonDataToObjectByType<OrderedMap<K, V>>(Parse(json));
    }
    // Whether the type is written as a single JSON value: a truth value, number, text or enumeration.
    static bool IsSupportBaseValueParseJson(const ValueType& type) {
        return type.kind <= ValueKind::Enumeration;
    }
    static bool CheckHaveNotJsonSerializedAttribute(const FieldInfo& member) {
        return member.isNotSerialised;
    }
    // Whether the member exists and has a JSON form, which a callback has not.
    static bool CheckPropertyInfo(const FieldInfo* member) {
        return member && member->type->kind != ValueKind::Opaque;
    }

    // Enumerations are written by member name, unless a server asks for numbers. Both are read.
    static void SetWritesEnumerationNumbers(bool writesNumbers);

    // A text with the values of these members replaced by the mask, wherever they stand in it, also inside a
    // quoted text. It works on broken JSON too.
    static std::string MaskMembers(std::string json, const std::vector<std::string>& names,
                                   const std::string& mask = "***");

private:
    static JsonValue ToTree(const ValueType& type, const void* value);
    static JsonValue ToTree(const ClassInfo& info, const void* object);
    static std::string Write(const JsonValue& tree);
    static void Fill(const JsonValue& tree, const ValueType& type, void* value);
    static void Fill(const JsonValue& tree, const ClassInfo& info, void* object);
    static JsonValue Parse(std::string_view json);
    static void LogFailure(std::string_view json, const std::vector<std::string>& secrets);
    static std::vector<std::string> SecretsOf(const ValueType& type);
    static std::vector<std::string> SecretsOf(const ClassInfo& info);
};

template <class T>
JsonValue JsonUtils::ChangeObjectToJsonObject(const T& data) {
    // A record held by a reference to its base is written whole.
    if constexpr (std::is_polymorphic_v<T>) {
        if (const ClassInfo* info = Types::OfObject(data))
            return ToTree(*info, dynamic_cast<const void*>(&data));
    }
    return ToTree(TypeOf<T>(), &data);
}

template <class T>
std::string JsonUtils::ToJson(const T& data) {
    std::string json;
    Guard("ToJson ", [&] { json = Write(ChangeObjectToJsonObject(data)); });
    return json;
}

template <class T>
T JsonUtils::ChangeJsonDataToObjectByType(const JsonValue& data) {
    T value{};
    Fill(data, TypeOf<T>(), &value);
    return value;
}

template <class Base>
Ptr<Base> JsonUtils::ChangeJsonDataToObjectByType(const ClassInfo& type, const JsonValue& data) {
    std::shared_ptr<void> made = type.CreateShared();
    auto* target = static_cast<Base*>(type.CastTo(made.get(), ClassOf<Base>()));
    Fill(data, type, made.get());
    return Ptr<Base>(std::shared_ptr<Base>(std::move(made), target));
}

template <class T>
std::optional<T> JsonUtils::FromJson(std::string_view json) {
    try {
        JsonValue tree = Parse(json);
        if (tree.IsNull()) return std::nullopt;
        return ChangeJsonDataToObjectByType<T>(tree);
    } catch (...) {
        LogFailure(json, SecretsOf(TypeOf<T>()));
        return std::nullopt;
    }
}

template <class Base>
Ptr<Base> JsonUtils::FromJson(const ClassInfo& type, std::string_view json) {
    try {
        JsonValue tree = Parse(json);
        if (tree.IsNull()) return nullptr;
        return ChangeJsonDataToObjectByType<Base>(type, tree);
    } catch (...) {
        LogFailure(json, SecretsOf(type));
        return nullptr;
    }
}

template <class T>
bool JsonUtils::TryFromJson(T& res, std::string_view json) {
    std::optional<T> read = FromJson<T>(json);
    res = read ? std::move(*read) : T{};
    return read.has_value();
}
