#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "base/OrderedMap.h"
#include "base/Types.h"
#include "framework/util/json/JsonValue.h"

// The text form of configurations and of the records on the device: every value is an object's JSON text,
// kept as a quoted text in an outer list or dictionary that is pure ASCII.
class JsonTool {
public:
    template <class T>
    static std::string Object2Json(const T& obj) {
        return Write(TypeOf<T>(), &obj);
    }
    template <class T>
    static std::string Object2Json(const std::vector<T>& datas) {
        return List2Json(datas);
    }
    template <class T>
    static std::string Object2Json(const OrderedMap<std::string, T>& datas) {
        return Dictionary2Json(datas);
    }
    // Throws Error for a malformed text. Members that it lacks keep their defaults.
    template <class T>
    static T Json2Object(std::string_view json);

    template <class T>
    static std::string List2Json(const std::vector<T>& datas);
    // Empty for a text that holds no list, or no JSON at all.
    template <class T>
    static std::vector<T> Json2List(std::string_view jsonData);

    template <class T>
    static std::string Dictionary2Json(const OrderedMap<std::string, T>& datas);
    // The same for a dictionary.
    template <class T>
    static OrderedMap<std::string, T> Json2Dictionary(std::string_view jsonData);

private:
    static std::string Write(const ValueType& type, const void* value);
    static void Read(std::string_view json, const ValueType& type, void* value);
    static std::string WriteOuter(const JsonValue& tree);
    static JsonValue ReadOuter(std::string_view json);
    static std::string TextOf(const JsonValue& value);
};

template <class T>
T JsonTool::Json2Object(std::string_view json) {
    T value{};
    Read(json, TypeOf<T>(), &value);
    return value;
}

template <class T>
std::string JsonTool::List2Json(const std::vector<T>& datas) {
    JsonValue::List texts;
    for (const T& data : datas)
        texts.push_back(Object2Json(data));
    return WriteOuter(texts);
}

template <class T>
std::vector<T> JsonTool::Json2List(std::string_view jsonData) {
    std::vector<T> datas;
    JsonValue outer = ReadOuter(jsonData);
    if (!outer.AsList()) return datas;
    for (const JsonValue& item : *outer.AsList())
        datas.push_back(Json2Object<T>(TextOf(item)));
    return datas;
}

template <class T>
std::string JsonTool::Dictionary2Json(const OrderedMap<std::string, T>& datas) {
    JsonValue::Dictionary texts;
    for (const auto& [key, data] : datas)
        texts.push_back({key, Object2Json(data)});
    return WriteOuter(texts);
}

template <class T>
OrderedMap<std::string, T> JsonTool::Json2Dictionary(std::string_view jsonData) {
    OrderedMap<std::string, T> datas;
    JsonValue outer = ReadOuter(jsonData);
    if (!outer.AsDictionary()) return datas;
    for (const JsonMember& member : *outer.AsDictionary())
        datas[member.key] = Json2Object<T>(TextOf(member.value));
    return datas;
}
