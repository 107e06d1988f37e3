/*
 * Spells save files as JSON or as YAML. Both converters work on the same JsonValue tree, so the
 * templates of the base class need not know the format.
 */
#include "framework/data/records/RecordConverter.h"

#include "framework/data/records/YamlUtils.h"
#include "framework/util/json/JsonReader.h"
#include "framework/util/json/JsonWriter.h"

JsonValue JsonRecordConverter::Parse(const std::string& content) const {
    return JsonReader::Parse(content);
}
std::string JsonRecordConverter::Write(const JsonValue& tree) const {
    return JsonWriter::Write(tree);
}
// Runs inside the catch block of String2Object, where the error is still current. Returning
// normally makes that method give T{}.
void JsonRecordConverter::OnUnreadable(const std::string& content) const {
    Logger::Error("json:" + content + "\n" + CurrentErrorText());
}

JsonValue YamlRecordConverter::Parse(const std::string& content) const {
    return YamlUtils::Parse(content);
}
std::string YamlRecordConverter::Write(const JsonValue& tree) const {
    return YamlUtils::Write(tree);
}
