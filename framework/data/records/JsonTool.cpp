/*
 * Turns objects into JSON text and back by way of a value tree, and does the same for the outer
 * list or dictionary that carries such texts. Errors in an inner text reach the caller, whereas
 * the outer reader answers an Error with a null value, from which the templates in the header make
 * an empty result.
 */
#include "framework/data/records/JsonTool.h"

#include "framework/util/json/JsonReader.h"
#include "framework/util/json/JsonWriter.h"
#include "framework/util/json/ObjectTree.h"

static const TreeRules c_rules{.hasEnumerationNumbers = true};

std::string JsonTool::Write(const ValueType& type, const void* value) {
    JsonValue tree = ObjectTree::ToTree(type, value, c_rules);
    // A null tree gives an empty text, not the word null.
    return tree.IsNull() ? "" : JsonWriter::Write(tree);
}

void JsonTool::Read(std::string_view json, const ValueType& type, void* value) {
    ObjectTree::FromTree(JsonReader::Parse(json), type, value, c_rules);
}

std::string JsonTool::WriteOuter(const JsonValue& tree) {
    return JsonWriter::Write(tree, JsonForm::device);
}

JsonValue JsonTool::ReadOuter(std::string_view json) {
    try {
        return JsonReader::ParseWithBareWords(json);
    } catch (const Error&) {
        return {};
    }
}

// An object that somebody wrote into the outer text without quoting it is taken as it stands.
std::string JsonTool::TextOf(const JsonValue& value) {
    if (value.IsNull()) throw Error("A value of the JSON text is null");
    // An unquoted {"a":1} becomes text again, so that Json2Object can parse it like a quoted one.
    return value.AsList() || value.AsDictionary() ? JsonWriter::Write(value) : value.ToText();
}
