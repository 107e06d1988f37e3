/*
 * Converts between values and JSON text by way of a tree, guided by the type's description.
 * Reading parses the text, checks the tree for enumeration names and only then fills the value.
 * Writing catches its errors, while reading lets them through to the templates in the header.
 */
#include "devtools/lan/services/JsonReflectUtils.h"

#include "devtools/lan/core/NetDebug.h"
#include "framework/util/json/JsonReader.h"
#include "framework/util/json/JsonWriter.h"
#include "framework/util/json/ObjectTree.h"

namespace SimpleNetManager {

// The game's mapping also takes numbers and several names for an enumeration; this one does not.
static void RequireNames(const JsonValue& tree, const ValueType& type) {
    // Walks the tree and the type side by side. Where their shapes don't match, it passes over the
    // place and leaves the judgement to FromTree.
    const ValueKind kind = type.kind;
    if (kind == ValueKind::Enumeration && !tree.IsNull() && !type.GetEnum().FindNumber(tree.ToText()))
        throw Error("an enumeration is given by name");
    // An optional has no layer of its own in JSON, so the same node is checked against the inner
    // type.
    if (kind == ValueKind::Optional) RequireNames(tree, type.GetElement());
    if (kind == ValueKind::List && tree.AsList())
        for (const JsonValue& item : *tree.AsList())
            RequireNames(item, type.GetElement());
    if (!tree.AsDictionary()) return;
    if (kind == ValueKind::Map)
        for (const JsonMember& member : *tree.AsDictionary())
            RequireNames(member.value, type.GetElement());
    if (kind != ValueKind::Object && kind != ValueKind::Pointer) return;
    // Goes by the type's fields, so a member of the text that has no field isn't checked.
    for (const FieldInfo& field : type.GetClass().GetFields())
        if (const JsonValue* member = tree.Find(field.name)) RequireNames(*member, *field.type);
}

std::string JsonReflectUtils::ToJson(const ValueType& type, const void* value) {
    try {
        const JsonValue tree = ObjectTree::ToTree(type, value, {.hasNumberKeys = false});
        // A null tree becomes an empty text instead of the word null.
        return tree.IsNull() ? "" : JsonWriter::Write(tree);
    } catch (...) {
        Logger::Error(CurrentErrorText());
        return "";
    }
}

void JsonReflectUtils::Read(std::string_view json, const ValueType& type, void* value) {
    const JsonValue tree = JsonReader::Parse(json);
    // A null or a list in place of an object is refused here.
    if (type.kind == ValueKind::Object && !tree.AsDictionary()) throw Error("an object is expected");
    RequireNames(tree, type);
    // If this throws halfway, the partly filled value is lost with the template's local variable,
    // and no caller sees it.
    ObjectTree::FromTree(tree, type, value, {});
}

void JsonReflectUtils::LogUnreadable(std::string_view json) {
    using SimpleNetCore::NetDebug;
    // Must run inside a catch block, as it logs the error being handled. The error text is
    // shortened as well as the JSON.
    Logger::Error("Json:" + NetDebug::Excerpt(json) + "\n" + NetDebug::Excerpt(CurrentErrorText()));
}

}  // namespace SimpleNetManager
