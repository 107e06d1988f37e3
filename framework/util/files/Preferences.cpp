#include "framework/util/files/Preferences.h"

#include <nlohmann/json.hpp>

#include "base/Folders.h"
#include "base/Logger.h"
#include "base/WholeFile.h"

namespace {

using Json = nlohmann::json;

std::string s_path;
Json s_values = Json::object();

void Load() {
    s_values = Json::object();
    const bool isRead = Guard("Preferences can't be read: ", [] {
        const auto text = ReadWholeFile(s_path);
        if (!text) return;
        Json read = Json::parse(*text);
        if (!read.is_object()) throw Error("they are no JSON object");
        s_values = std::move(read);
    });
    // The next change writes the file anew.
    if (!isRead) Guard("", [] { Logger::Error("Preferences set aside: " + SetDamagedFileAside(s_path)); });
}

// The persistent folder may be set after the first use: its own file counts from then on.
Json& Values() {
    const std::string path = Folders::GetPersistentDataPath() + "/Preferences.json";
    if (path != s_path) {
        s_path = path;
        Load();
    }
    return s_values;
}

void Save() {
    Guard("Preferences can't be written: ",
          [] { WriteWholeFile(s_path, s_values.dump(2, ' ', false, Json::error_handler_t::replace)); });
}

void Set(const std::string& key, Json value) {
    Json& stored = Values()[key];
    if (stored == value) return;
    stored = std::move(value);
    Save();
}

}  // namespace

std::string Preferences::GetString(const std::string& key, const std::string& defaultValue) {
    const auto found = Values().find(key);
    return found != s_values.end() && found->is_string() ? found->get<std::string>() : defaultValue;
}

int Preferences::GetInt(const std::string& key, int defaultValue) {
    const auto found = Values().find(key);
    return found != s_values.end() && found->is_number_integer() ? found->get<int>() : defaultValue;
}

void Preferences::SetString(const std::string& key, const std::string& value) {
    Set(key, value);
}
void Preferences::SetInt(const std::string& key, int value) {
    Set(key, value);
}

void Preferences::DeleteAll() {
    if (Values().empty()) return;
    s_values = Json::object();
    Save();
}
