#pragma once

#include <string>
#include <string_view>

#include "base/OrderedMap.h"
#include "base/PlainText.h"
#include "framework/data/config/SingleField.h"

// A small store of typed values by key, as a record file on the device holds them. The getters give the
// default for an absent key and, logging it, for a value that does not read as the asked type.
class RecordTable : public OrderedMap<std::string, SingleField> {
public:
    static RecordTable Analysis(std::string_view data);
    static std::string Serialize(const RecordTable& table);

    // Throws Error for an absent key.
    const SingleField& GetRecord(const std::string& key) const;
    std::string GetRecord(const std::string& key, const std::string& defaultValue) const;
    std::string GetRecord(const std::string& key, const char* defaultValue) const;
    bool GetRecord(const std::string& key, bool defaultValue) const;
    int GetRecord(const std::string& key, int defaultValue) const;
    float GetRecord(const std::string& key, float defaultValue) const;
    Vector2 GetRecord(const std::string& key, Vector2 defaultValue) const;
    Vector3 GetRecord(const std::string& key, Vector3 defaultValue) const;
    Color GetRecord(const std::string& key, const Color& defaultValue) const;
    // Throws Error for a value that is no member's name.
    template <class E>
    E GetEnumRecord(const std::string& key, E defaultValue) const;

    // Texts, numbers, truth values, vectors and colours.
    void SetRecord(const std::string& key, SingleField value) { (*this)[key] = std::move(value); }
    template <class E>
    void SetEnumRecord(const std::string& key, E value) {
        SetRecord(key, EnumName(value));
    }

private:
    template <class T, class Get>
    T Read(const std::string& key, const T& defaultValue, Get get) const;
};

template <class E>
E RecordTable::GetEnumRecord(const std::string& key, E defaultValue) const {
    const SingleField* value = Find(key);
    return value ? PlainText::ToEnum<E>(value->GetString()) : defaultValue;
}
