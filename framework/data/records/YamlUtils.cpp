#include "framework/data/records/YamlUtils.h"

#include <yaml-cpp/yaml.h>

#include "base/PlainText.h"
#include "framework/util/json/JsonReader.h"
#include "framework/util/json/JsonWriter.h"

namespace {

// A word without quotes is a number only when it is written the way a number would be: 007 stays a text.
JsonValue ReadWord(const std::string& word) {
    if (word == "true") return true;
    if (word == "false") return false;
    if (word.empty() || word == "~" || word == "null") return nullptr;
    try {
        JsonValue number = PlainText::ToInteger(word);
        if (number.ToText() == word) return number;
    } catch (const Error&) {
    }
    try {
        JsonValue number = PlainText::ToDouble(word);
        if (number.ToText() == word) return number;
    } catch (const Error&) {
    }
    return word;
}

// Names for parts of the text let a few lines stand for more values than any memory holds.
constexpr int c_maximumValues = 100'000;

JsonValue ToTree(const YAML::Node& node, int depth, int& count) {
    if (depth > JsonReader::maximumDepth) throw Error("The YAML text is nested too deeply");
    if (++count > c_maximumValues) throw Error("The YAML text stands for too many values");
    if (node.IsSequence()) {
        JsonValue::List items;
        for (const YAML::Node& item : node)
            items.push_back(ToTree(item, depth + 1, count));
        return items;
    }
    if (node.IsMap()) {
        JsonValue::Dictionary members;
        for (const auto& member : node)
            members.push_back({member.first.as<std::string>(), ToTree(member.second, depth + 1, count)});
        return members;
    }
    if (!node.IsScalar()) return nullptr;
    bool isQuoted = node.Tag() == "!";
    return isQuoted ? JsonValue(node.Scalar()) : ReadWord(node.Scalar());
}

void EmitText(YAML::Emitter& out, const std::string& text) {
    if (!ReadWord(text).As<std::string>()) out << YAML::DoubleQuoted;
    out << text;
}

void Emit(YAML::Emitter& out, const JsonValue& tree) {
    if (auto* items = tree.AsList()) {
        out << YAML::BeginSeq;
        for (const JsonValue& item : *items)
            Emit(out, item);
        out << YAML::EndSeq;
    } else if (auto* members = tree.AsDictionary()) {
        out << YAML::BeginMap;
        for (const JsonMember& member : *members) {
            out << YAML::Key;
            EmitText(out, member.key);
            out << YAML::Value;
            Emit(out, member.value);
        }
        out << YAML::EndMap;
    } else if (auto* text = tree.As<std::string>()) {
        EmitText(out, *text);
    } else if (auto* truth = tree.As<bool>()) {
        out << *truth;
    } else if (tree.IsNull()) {
        out << YAML::Null;
    } else {
        out << tree.ToText();
    }
}

}  // namespace

std::string YamlUtils::Write(const JsonValue& tree) {
    YAML::Emitter out;
    Emit(out, tree);
    return std::string(out.c_str()) + "\n";
}

JsonValue YamlUtils::Parse(const std::string& yaml) {
    try {
        int count = 0;
        return ToTree(YAML::Load(yaml), 0, count);
    } catch (const YAML::Exception& error) {
        throw Error(error.what());
    }
}

std::string YamlUtils::Json2Yaml(const std::string& json) {
    return Write(JsonReader::Parse(json));
}
std::string YamlUtils::Yaml2Json(const std::string& yaml) {
    return JsonWriter::Write(Parse(yaml));
}
