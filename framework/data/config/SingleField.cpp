/*
 * Keeps a value as text beside its type, and turns typed values into that text and back. The
 * constructors and Reset() write the text, and the typed getters parse it anew on each call, so a
 * change of m_content shows at once. These getters don't look at m_type; only Reset() and
 * GetShowString() choose by it. Enumerations also need m_enumType, the name under which their type
 * is registered.
 */
#include "framework/data/config/SingleField.h"

#include <algorithm>

#include "base/PlainText.h"
#include "framework/data/tables/ParseTool.h"
#include "framework/util/ExpandMethod.h"
#include "framework/util/json/RoundTrip.h"

// Reset() reads both m_type and m_enumType, so they must be set before the body runs. For an Enum
// whose type is not registered or has no members, the constructor throws.
SingleField::SingleField(FieldType type, std::nullptr_t, std::string enumType)
    : m_type(type), m_enumType(std::move(enumType)) {
    Reset();
}
SingleField::SingleField(int content) : m_type(FieldType::Int), m_content(std::to_string(content)) {}
SingleField::SingleField(float content) : m_type(FieldType::Float), m_content(RoundTripText(content)) {}
// The same spelling as in Reset(): operator== compares the text, so SingleField(false) equals a
// reset Bool with the same enum name.
SingleField::SingleField(bool content) : m_type(FieldType::Bool), m_content(content ? "True" : "False") {}
SingleField::SingleField(Vector2 content)
    : m_type(FieldType::Vector2), m_content(ParseTool::ToText(content)) {}
SingleField::SingleField(Vector3 content)
    : m_type(FieldType::Vector3), m_content(ParseTool::ToText(content)) {}
SingleField::SingleField(const Color& content)
    : m_type(FieldType::Color), m_content(ParseTool::ToText(content)) {}
SingleField::SingleField(const std::vector<std::string>& content)
    : m_type(FieldType::StringArray), m_content(ExpandMethod::ToSaveString(content)) {}

void SingleField::Reset() {
    switch (m_type) {
        case FieldType::Bool:
            m_content = "False";
            break;
        case FieldType::Int:
        case FieldType::Float:
            m_content = "0";
            break;
        case FieldType::Vector2:
            m_content = ParseTool::ToText(Vector2(0, 0));
            break;
        case FieldType::Vector3:
            m_content = ParseTool::ToText(Vector3(0, 0, 0));
            break;
        case FieldType::Color:
            m_content = ParseTool::ToText(Color());
            break;
        case FieldType::Enum: {
            const EnumInfo* type = GetEnumType();
            // Checked before the search, because on an empty list min_element returns the end,
            // which must not be dereferenced. The throw leaves the old content in place.
            if (!type || type->GetMembers().empty()) throw Error("EnumType is Null! ");
            // The default is the member with the smallest number, not the one declared first: with
            // B = 2 and A = 0 it is "A". Among equal numbers the first one listed wins.
            m_content =
                std::min_element(type->GetMembers().begin(), type->GetMembers().end(), [](auto& a, auto& b) {
                    return a.number < b.number;
                })->name;
            break;
        }
        default:
            break;
    }
}

int SingleField::GetInt() const {
    return ParseTool::GetInt(m_content);
}
float SingleField::GetFloat() const {
    return ParseTool::GetFloat(m_content);
}
bool SingleField::GetBool() const {
    return ParseTool::GetBool(m_content);
}
std::vector<std::string> SingleField::GetStringArray() const {
    return ParseTool::String2StringArray(m_content);
}
Vector2 SingleField::GetVector2() const {
    return ParseTool::String2Vector2(m_content);
}
Vector3 SingleField::GetVector3() const {
    return ParseTool::String2Vector3(m_content);
}
Color SingleField::GetColor() const {
    return ParseTool::String2Color(m_content);
}

const EnumInfo* SingleField::GetEnumType() const {
    return Types::FindEnum(m_enumType);
}

// Finds the type through m_enumType, whereas the template in the header brings its own type and
// needs no registered name.
int64_t SingleField::GetEnum() const {
    return GetEnumNumber(GetEnumType());
}

int64_t SingleField::GetEnumNumber(const EnumInfo* type) const {
    if (m_content.empty()) throw Error("GetEnum Fail Content is null !");
    // Both the parse and the error text below dereference the type, so null has to stop here.
    if (!type) throw Error("GetEnum Fail GetEnumType() is null !　->" + m_enumType + "<-");
    try {
        return PlainText::ToEnum(*type, m_content);
    } catch (const Error& error) {
        // Wraps the parser's message with the type and the content, so the log shows which field
        // was wrong.
        throw Error("Enum Parse Fail! EnumType is ->" + m_enumType + "<-  GetEnumType() is ->" +
                    type->GetName() + "<- Content is ->" + m_content + "<-\n" + error.what());
    }
}

// The cases listed parse the content and write it again, so a text that doesn't fit its type
// throws here. Other types, Enum among them, show their content as it is.
std::string SingleField::GetShowString() const {
    switch (m_type) {
        case FieldType::Bool:
            return TextForm(GetBool());
        case FieldType::Int:
            return TextForm(GetInt());
        case FieldType::Float:
            return TextForm(GetFloat());
        case FieldType::Vector2:
            return "(" + ParseTool::ToText(GetVector2()) + ")";
        case FieldType::Vector3:
            return "(" + ParseTool::ToText(GetVector3()) + ")";
        case FieldType::Color:
            return "RGBA(" + ParseTool::ToText(GetColor()) + ")";
        default:
            return m_content;
    }
}
