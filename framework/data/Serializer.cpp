/*
 * Turns objects into JSON in two steps: ObjectTree makes a tree of values, then JsonWriter prints
 * it. The two Write overloads differ only in how the type is described to ObjectTree.
 */
#include "framework/data/Serializer.h"

#include "framework/util/json/JsonWriter.h"
#include "framework/util/json/ObjectTree.h"

static TreeRules RulesFor(bool hasClassNames) {
    return {.keepsNones = true, .hasNumberKeys = false, .hasClassNames = hasClassNames, .ignoresMarks = true};
}

static std::string WriteTree(const JsonValue& tree, bool isPretty) {
    // A copy, so that asking for pretty output here doesn't change the shared form.
    JsonForm form = JsonForm::fields;
    form.isPretty = isPretty;
    return JsonWriter::Write(tree, form);
}

std::string Serializer::Write(const ValueType& type, const void* value, bool hasClassNames, bool isPretty) {
    return WriteTree(ObjectTree::ToTree(type, value, RulesFor(hasClassNames)), isPretty);
}

std::string Serializer::Write(const ClassInfo& info, const void* object, bool hasClassNames, bool isPretty) {
    return WriteTree(ObjectTree::ToTree(info, object, RulesFor(hasClassNames)), isPretty);
}
