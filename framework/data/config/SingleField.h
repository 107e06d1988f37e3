#pragma once

#include <string>
#include <vector>

#include "base/Types.h"
#include "base/Vectors.h"
#include "framework/data/tables/FieldType.h"

// One value of a configuration or a record on the device: its type, and itself as text.
class SingleField {
public:
    SingleField() = default;
    SingleField(FieldType type, std::string content, std::string enumType)
        : m_type(type), m_content(std::move(content)), m_enumType(std::move(enumType)) {}
    // Without a content: the type's default.
    SingleField(FieldType type, std::nullptr_t, std::string enumType);
    SingleField(std::string content) : m_content(std::move(content)) {}
    SingleField(const char* content) : m_content(content) {}
    SingleField(int content);
    SingleField(float content);
    SingleField(bool content);
    SingleField(Vector2 content);
    SingleField(Vector3 content);
    SingleField(const Color& content);
    SingleField(const std::vector<std::string>& content);
    template <class E>
    requires std::is_enum_v<E> SingleField(E content)
        : m_type(FieldType::Enum), m_content(EnumName(content)), m_enumType(EnumOf<E>().GetName()) {}

    // Sets the content to the default of the type; texts and lists keep theirs.
    void Reset();

    // Throw Error when the content does not read as the asked type.
    int GetInt() const;
    float GetFloat() const;
    bool GetBool() const;
    const std::string& GetString() const { return m_content; }
    std::vector<std::string> GetStringArray() const;
    Vector2 GetVector2() const;
    Vector3 GetVector3() const;
    Color GetColor() const;
    // The member's number in the enumeration that m_enumType names.
    int64_t GetEnum() const;
    template <class E>
    E GetEnum() const {
        return static_cast<E>(GetEnumNumber(&EnumOf<E>()));
    }
    // The registered enumeration of that name, or null.
    const EnumInfo* GetEnumType() const;

    // For a person to read.
    std::string GetShowString() const;

    FieldType m_type = FieldType::String;
    std::string m_content;
    std::string m_enumType;

    bool operator==(const SingleField&) const = default;

private:
    int64_t GetEnumNumber(const EnumInfo* type) const;
};
BOOST_DESCRIBE_STRUCT(SingleField, (), (m_type, m_content, m_enumType))
