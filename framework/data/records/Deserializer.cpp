/*
 * Parses a text into a JSON tree and has ObjectTree fill the target from it, under rules made
 * afresh for each fill. Creators must be registered before the call that needs them.
 */
#include "framework/data/records/Deserializer.h"

#include "framework/util/json/JsonReader.h"
#include "framework/util/json/ObjectTree.h"

void Deserializer::RegisterCreator(Ptr<CustomCreator> creator) {
    // Keyed by the address of the class description, so TypeToCreate() has to return the same
    // object that the look-up in MakeRules() gets.
    m_creators[&creator->TypeToCreate()] = std::move(creator);
}

JsonValue Deserializer::Parse(std::string_view json) {
    return JsonReader::ParseWithBareWords(json);
}

TreeRules Deserializer::MakeRules() const {
    TreeRules rules{.hasPrivateFields = includePrivateFields, .isStrict = true};
    if (!m_creators.empty()) {
        rules.create = [this](const ClassInfo& info, const JsonValue& tree, const JsonValue* parent) {
            auto found = m_creators.find(&info);
            // Null leaves the object to the usual construction.
            return found == m_creators.end() ? nullptr : found->second->Create(tree, parent);
        };
    }
    return rules;
}

void Deserializer::Fill(const JsonValue& tree, const ValueType& type, void* value) const {
    ObjectTree::FromTree(tree, type, value, MakeRules());
}

void Deserializer::Fill(const JsonValue& tree, const ClassInfo& info, void* object) const {
    ObjectTree::JsonObjectToClassOrStruct(tree, info, object, MakeRules());
}
