#pragma once

#include <optional>
#include <string>

#include "framework/util/json/JsonUtils.h"

// Objects as YAML text and back, by the same fields as their JSON. Malformed text throws Error.
class YamlUtils {
public:
    template <class T>
    static std::string ToYaml(const T& obj) {
        return Write(JsonUtils::ChangeObjectToJsonObject(obj));
    }
    // An empty text gives the default object.
    template <class T>
    static T FromYaml(const std::string& yaml) {
        return yaml.empty() ? T{} : JsonUtils::ChangeJsonDataToObjectByType<T>(Parse(yaml));
    }
    static std::string Json2Yaml(const std::string& json);
    static std::string Yaml2Json(const std::string& yaml);

    static std::string Write(const JsonValue& tree);
    static JsonValue Parse(const std::string& yaml);
};
