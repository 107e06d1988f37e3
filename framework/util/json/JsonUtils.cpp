#include "framework/util/json/JsonUtils.h"

#include <algorithm>

#include "base/Logger.h"
#include "framework/util/json/JsonReader.h"
#include "framework/util/json/JsonWriter.h"
#include "framework/util/json/ObjectTree.h"

static TreeRules rules;

void JsonUtils::SetWritesEnumerationNumbers(bool writesNumbers) {
    rules.hasEnumerationNumbers = writesNumbers;
}

JsonValue JsonUtils::ToTree(const ValueType& type, const void* value) {
    return ObjectTree::ToTree(type, value, rules);
}
JsonValue JsonUtils::ToTree(const ClassInfo& info, const void* object) {
    return ObjectTree::ClassOrStructToJsonObject(info, object, rules);
}
void JsonUtils::Fill(const JsonValue& tree, const ValueType& type, void* value) {
    ObjectTree::FromTree(tree, type, value, rules);
}
void JsonUtils::Fill(const JsonValue& tree, const ClassInfo& info, void* object) {
    ObjectTree::JsonObjectToClassOrStruct(tree, info, object, rules);
}

std::string JsonUtils::Write(const JsonValue& tree) {
    return tree.IsNull() ? "" : JsonWriter::Write(tree);
}

JsonValue JsonUtils::Parse(std::string_view json) {
    return JsonReader::Parse(json);
}

std::vector<std::string> JsonUtils::SecretsOf(const ValueType& type) {
    return ObjectTree::FindSecrets(type);
}
std::vector<std::string> JsonUtils::SecretsOf(const ClassInfo& info) {
    return ObjectTree::FindSecrets(info);
}

void JsonUtils::LogFailure(std::string_view json, const std::vector<std::string>& secrets) {
    std::string problem = CurrentErrorText();
    Logger::Error("json:" + MaskMembers(std::string(json), secrets) + "\n" + problem);
}

// The place behind the text that starts here, or behind the backslashes when they lead no text in. Inside a
// quoted text the quotes carry backslashes; the closing one carries as many as the opening one.
static size_t SkipText(const std::string& json, size_t start) {
    size_t quote = std::min(json.find_first_not_of('\\', start), json.size());
    if (quote == json.size() || json[quote] != '"') return quote;
    size_t depth = quote - start;
    for (size_t at = quote + 1; at < json.size(); at++) {
        size_t slashes = 0;
        while (at < json.size() && json[at] == '\\')
            at++, slashes++;
        if (at < json.size() && json[at] == '"' && slashes <= depth) return at + 1;
    }
    return json.size();
}

// The place behind the value that starts here.
static size_t FindValueEnd(const std::string& json, size_t start) {
    int open = 0;  // lists and dictionaries that have begun
    for (size_t at = start; at < json.size(); at++) {
        size_t behind = SkipText(json, at);
        if (behind > at) {
            if (open == 0 && json[behind - 1] == '"') return behind;
            at = behind - 1;
            continue;
        }
        bool ends = json[at] == ']' || json[at] == '}';
        if (open == 0 && (ends || json[at] == ',')) return at;
        if (ends && --open == 0) return at + 1;
        if (json[at] == '[' || json[at] == '{') open++;
    }
    return json.size();
}

std::string JsonUtils::MaskMembers(std::string json, const std::vector<std::string>& names,
                                   const std::string& mask) {
    for (const std::string& name : names) {
        std::string masked;
        size_t done = 0;
        for (size_t at = 0; (at = json.find('"' + name, at)) != std::string::npos;) {
            at += name.size() + 1;
            size_t colon = json.find_first_not_of("\\\" \t\r\n", at);
            if (colon == at || colon == std::string::npos || json[colon] != ':') continue;
            size_t start = json.find_first_not_of(" \t\r\n", colon + 1);
            if (start == std::string::npos) break;
            masked.append(json, done, start - done).append(mask);
            at = done = FindValueEnd(json, start);
        }
        json = masked.append(json, done);
    }
    return json;
}
