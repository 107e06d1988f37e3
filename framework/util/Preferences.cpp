/*
 * Keeps small settings in memory as one JSON object and mirrors them in a file in the persistent
 * folder. Each access goes through Values, which loads the file when the folder's path is new, and
 * each real change writes the whole file at once. Failures to read or write are logged and don't
 * reach the caller.
 */
#include "framework/util/Preferences.h"

#include <nlohmann/json.hpp>

#include "base/Logger.h"
#include "framework/util/Folders.h"
#include "framework/util/WholeFile.h"

namespace {

using Json = nlohmann::json;

std::string s_path;
Json s_values = Json::object();

void Load() {
    s_values = Json::object();
    try {
        const auto text = ReadWholeFile(s_path);
        if (!text) return;
        // With exceptions turned off, broken text yields a discarded value, which is no object and
        // so takes the same way as JSON of another kind.
        Json read = Json::parse(*text, nullptr, false);
        if (read.is_object()) {
            s_values = std::move(read);
            return;
        }
        Logger::Error("Damaged preferences set aside: " + SetDamagedFileAside(s_path));
    } catch (const std::exception& e) {
        Logger::Error(std::string("Preferences can't be read: ") + e.what());
    }
}

// The persistent folder may be set after the first use: its own file counts from then on.
Json& Values() {
    // The path is never empty, so the first call differs from the initial s_path and loads.
    const std::string path = Folders::GetPersistentDataPath() + "/Preferences.json";
    if (path != s_path) {
        s_path = path;
        Load();
    }
    return s_values;
}

void Save() {
    try {
        // Bytes that aren't valid UTF-8 are replaced; by default dump would throw and nothing
        // would be saved.
        WriteWholeFile(s_path, s_values.dump(2, ' ', false, Json::error_handler_t::replace));
    } catch (const std::exception& e) {
        Logger::Error(std::string("Preferences can't be written: ") + e.what());
    }
}

void Set(const std::string& key, Json value) {
    // A new key is created here as null, which differs from any string or number, so its first
    // value is saved.
    Json& stored = Values()[key];
    if (stored == value) return;
    stored = std::move(value);
    Save();
}

}  // namespace

bool Preferences::HasKey(const std::string& key) {
    return Values().contains(key);
}

std::string Preferences::GetString(const std::string& key, const std::string& defaultValue) {
    const auto found = Values().find(key);
    // A value of another type counts as absent. Values has run by now, so s_values is the object
    // that was searched.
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

void Preferences::DeleteKey(const std::string& key) {
    if (Values().erase(key) > 0) Save();
}

void Preferences::DeleteAll() {
    // Asking Values first also makes sure that s_path names the current file before Save uses it.
    if (Values().empty()) return;
    s_values = Json::object();
    Save();
}
