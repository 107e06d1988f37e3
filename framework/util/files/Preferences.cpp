#include "framework/util/files/Preferences.h"

#include "base/Folders.h"
#include "base/Logger.h"
#include "base/WholeFile.h"
#include "framework/util/json/JsonReader.h"
#include "framework/util/json/JsonWriter.h"

namespace {

std::string s_path;
JsonValue s_values;

void Load() {
    s_values = JsonValue::Dictionary();
    const bool isRead = Guard("Preferences can't be read: ", [] {
        const auto text = ReadWholeFile(s_path);
        if (!text) return;
        JsonValue read = JsonReader::Parse(*text);
        if (!read.AsDictionary()) throw Error("they are no JSON object");
        s_values = std::move(read);
    });
    // The next change writes the file anew.
    if (!isRead) Guard("", [] { Logger::Error("Preferences set aside: " + SetDamagedFileAside(s_path)); });
}

// The persistent folder may be set after the first use: its own file counts from then on.
JsonValue& Values() {
    const std::string path = Folders::GetPersistentDataPath() + "/Preferences.json";
    if (path != s_path) {
        s_path = path;
        Load();
    }
    return s_values;
}

void Save() {
    Guard("Preferences can't be written: ",
          [] { WriteWholeFile(s_path, JsonWriter::Write(s_values, {.isPretty = true})); });
}

void Set(const std::string& key, JsonValue value) {
    const JsonValue* stored = Values().Find(key);
    if (stored && *stored == value) return;
    s_values.Set(key, std::move(value));
    Save();
}

// The value, unless it is missing or of another kind.
template <class T>
const T* Find(const std::string& key) {
    const JsonValue* value = Values().Find(key);
    return value ? value->As<T>() : nullptr;
}

}  // namespace

std::string Preferences::GetString(const std::string& key, const std::string& defaultValue) {
    const auto* text = Find<std::string>(key);
    return text ? *text : defaultValue;
}

int Preferences::GetInt(const std::string& key, int defaultValue) {
    const auto* number = Find<int64_t>(key);
    return number ? int(*number) : defaultValue;
}

void Preferences::SetString(const std::string& key, const std::string& value) {
    Set(key, value);
}
void Preferences::SetInt(const std::string& key, int value) {
    Set(key, value);
}

void Preferences::DeleteAll() {
    if (Values().AsDictionary()->empty()) return;
    s_values = JsonValue::Dictionary();
    Save();
}
