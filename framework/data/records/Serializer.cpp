/*
 * Appends values to m_builder as JSON text, built through ObjectTree under rules that follow this
 * object's settings.
 */
#include "framework/data/records/Serializer.h"

#include "framework/util/json/JsonWriter.h"
#include "framework/util/json/ObjectTree.h"

TreeRules Serializer::MakeRules() const {
    // Made anew for each value, so a changed setting holds from the next call on.
    TreeRules rules;
    rules.keepsNones = rules.ignoresMarks = true;
    rules.hasNumberKeys = false;
    rules.hasClassNames = m_includeTypeInfoForDerivedTypes;
    rules.hasPrivateFields = m_includePrivateFields;
    return rules;
}

void Serializer::Append(const JsonValue& tree) {
    // A copy, so that setting isPretty leaves the shared form as it is.
    JsonForm form = JsonForm::fields;
    form.isPretty = m_prettyPrint;
    m_builder += JsonWriter::Write(tree, form);
}

void Serializer::SerializeValue(const ValueType& type, const void* value) {
    Append(ObjectTree::ToTree(type, value, MakeRules()));
}

void Serializer::SerializeObject(const ClassInfo& info, const void* object) {
    Append(ObjectTree::ClassOrStructToJsonObject(info, object, MakeRules()));
}
