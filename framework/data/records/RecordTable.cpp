/*
 * Reads and writes a table as an outer JSON dictionary of SingleField texts, and gives typed
 * access to its entries. The getters with a default come down to Read, which is handed the
 * SingleField getter for the wanted type.
 */
#include "framework/data/records/RecordTable.h"

#include "base/Logger.h"
#include "framework/data/records/JsonTool.h"

RecordTable RecordTable::Analysis(std::string_view data) {
    RecordTable table;
    // The cast assigns to the base part, as RecordTable declares no assignment from a plain map.
    // An outer text that is no dictionary leaves the table empty, but a malformed entry inside it
    // throws.
    static_cast<OrderedMap&>(table) = JsonTool::Json2Dictionary<SingleField>(data);
    return table;
}

std::string RecordTable::Serialize(const RecordTable& table) {
    return JsonTool::Dictionary2Json<SingleField>(table);
}

const SingleField& RecordTable::GetRecord(const std::string& key) const {
    const SingleField* value = Find(key);
    if (!value) throw Error("RecordTable Not Find " + key);
    return *value;
}

template <class T, class Get>
T RecordTable::Read(const std::string& key, const T& defaultValue, Get get) const {
    // A damaged value counts as absent: it must not keep the game from starting.
    T result = defaultValue;
    // When the getter throws, the assignment does not happen and result keeps the default: with a
    // default of 60, a value on which GetInt fails gives 60.
    if (const SingleField* value = Find(key))
        Guard("The stored value of " + key + " is damaged: ", [&] { result = (value->*get)(); });
    return result;
}

std::string RecordTable::GetRecord(const std::string& key, const std::string& defaultValue) const {
    return Read(key, defaultValue, &SingleField::GetString);
}
// Without this overload a literal such as "abc" would choose the bool one, since the built-in
// conversion from pointer to bool ranks before the one to std::string.
std::string RecordTable::GetRecord(const std::string& key, const char* defaultValue) const {
    return GetRecord(key, std::string(defaultValue));
}
bool RecordTable::GetRecord(const std::string& key, bool defaultValue) const {
    return Read(key, defaultValue, &SingleField::GetBool);
}
int RecordTable::GetRecord(const std::string& key, int defaultValue) const {
    return Read(key, defaultValue, &SingleField::GetInt);
}
float RecordTable::GetRecord(const std::string& key, float defaultValue) const {
    return Read(key, defaultValue, &SingleField::GetFloat);
}
Vector2 RecordTable::GetRecord(const std::string& key, Vector2 defaultValue) const {
    return Read(key, defaultValue, &SingleField::GetVector2);
}
Vector3 RecordTable::GetRecord(const std::string& key, Vector3 defaultValue) const {
    return Read(key, defaultValue, &SingleField::GetVector3);
}
Color RecordTable::GetRecord(const std::string& key, const Color& defaultValue) const {
    return Read(key, defaultValue, &SingleField::GetColor);
}
