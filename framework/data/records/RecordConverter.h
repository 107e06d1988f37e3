#pragma once

#include <string>

#include "framework/util/json/JsonUtils.h"

// How a save file spells its objects.
class IRecordConverter {
public:
    virtual ~IRecordConverter() = default;
    virtual std::string GetFileExtend() const = 0;  // with its point
    virtual std::string GetSaveDirectoryName() const { return "Record"; }

    template <class T>
    T String2Object(const std::string& content) const;
    template <class T>
    std::string Object2String(const T& obj) const {
        return Write(JsonUtils::ChangeObjectToJsonObject(obj));
    }

    virtual JsonValue Parse(const std::string& content) const = 0;
    virtual std::string Write(const JsonValue& tree) const = 0;

protected:
    // Called where a text does not read; passes the error on unless overridden.
    virtual void OnUnreadable(const std::string&) const { throw; }
};

template <class T>
T IRecordConverter::String2Object(const std::string& content) const {
    try {
        return JsonUtils::ChangeJsonDataToObjectByType<T>(Parse(content));
    } catch (...) {
        OnUnreadable(content);
        return T{};
    }
}

// The default: an unreadable text is logged and gives the type's default.
class JsonRecordConverter : public IRecordConverter {
public:
    std::string GetFileExtend() const override { return ".json"; }
    JsonValue Parse(const std::string& content) const override;
    std::string Write(const JsonValue& tree) const override;

protected:
    void OnUnreadable(const std::string& content) const override;
};

class YamlRecordConverter : public IRecordConverter {
public:
    std::string GetFileExtend() const override { return ".yaml"; }
    JsonValue Parse(const std::string& content) const override;
    std::string Write(const JsonValue& tree) const override;
};
