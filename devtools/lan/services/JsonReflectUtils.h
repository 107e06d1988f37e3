#pragma once

#include <optional>

#include "base/Types.h"
#include "framework/util/json/JsonUtils.h"

namespace SimpleNetManager {

// The JSON of the session layer. It is the game's mapping, except that enumerations always go by name. To
// leave a field out, register it with NotJsonSerializedAttribute.
class JsonReflectUtils : public JsonUtils {
public:
    // Empty for null, and after a logged error.
    template <class T>
    static std::string ToJson(const T& data) {
        return ToJson(TypeOf<T>(), &data);
    }
    static std::string ToJson(const ValueType& type, const void* value);

    // A failure is logged with the beginning of the text, and gives null.
    template <class T>
    static std::optional<T> FromJson(std::string_view json) {
        try {
            return Read<T>(json);
        } catch (...) {
            LogUnreadable(json);
            return std::nullopt;
        }
    }
    // The same for texts that must not reach the log: a failure throws.
    template <class T>
    static T Read(std::string_view json) {
        T value{};
        Read(json, TypeOf<T>(), &value);
        return value;
    }

private:
    static void Read(std::string_view json, const ValueType& type, void* value);
    static void LogUnreadable(std::string_view json);
};

}  // namespace SimpleNetManager
