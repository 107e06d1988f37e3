/*
 * Keeps one RecordTable for each record name in a cache shared by the whole process, with a JSON
 * file behind it. The getters go through GetData, which loads the file at the first request and
 * hands out the cached table afterwards. SaveField changes that same table and then writes it out
 * whole.
 */
#include "framework/data/records/RecordManager.h"

#include <filesystem>

#include "base/Logger.h"
#include "base/WholeFile.h"
#include "framework/util/files/FileTool.h"
#include "framework/util/files/PathTool.h"
#include "framework/util/json/JsonReader.h"

static const char* const directoryName = "Record";
static const char* const expandName = "json";
// The tables are shared with callers: one that is still held outlives CleanCache, but is then no
// longer the object that GetData returns.
static OrderedMap<std::string, Ptr<RecordTable>> recordCache;

// Record names reach this place from developer tools, too.
static std::string GetPath(const std::string& name) {
    CheckFileName(name);
    return PathTool::GetAbsolutePath(ResLoadLocation::Persistent,
                                     PathTool::GetRelativelyPath(directoryName, name, expandName));
}

static Ptr<RecordTable> Load(const std::string& path) {
    // Stands outside the try block, so a failure to read reaches the caller and does not count as
    // damage.
    std::string text = ReadWholeFile(path).value_or("");
    try {
        // Analysis turns a malformed outer text into an empty table without an error, so the text
        // is parsed here as well to tell damage from emptiness. A list such as [1] parses but is
        // refused too. A missing or empty file skips the test and gives an empty table.
        if (!text.empty() && !JsonReader::ParseWithBareWords(text).AsDictionary())
            throw Error("It holds no dictionary");
        return MakePtr<RecordTable>(RecordTable::Analysis(text));
    } catch (const std::exception& error) {
        Logger::Error("The record " + path + " is damaged and was set aside as " + SetDamagedFileAside(path) +
                      "\n" + error.what());
        return MakePtr<RecordTable>();
    }
}

Ptr<RecordTable> RecordManager::GetData(const std::string& RecordName) {
    if (Ptr<RecordTable>* known = recordCache.Find(RecordName)) return *known;
    Ptr<RecordTable> table = Load(GetPath(RecordName));
    // Reached only when Load returns, so after an error nothing is cached and the next call tries
    // the file again.
    recordCache[RecordName] = table;
    return table;
}

// Does not touch the cache. If another table is cached under this name, GetData goes on returning
// that one until CleanCache.
void RecordManager::SaveData(const std::string& RecordName, const RecordTable& data) {
    WriteWholeFile(GetPath(RecordName), RecordTable::Serialize(data));
}

void RecordManager::SaveField(const std::string& RecordName, const std::string& key, SingleField value) {
    Ptr<RecordTable> table = GetData(RecordName);
    // The table changes before the file does, so the new value stays readable in this run even
    // when writing throws. TrySaveRecord relies on this order.
    table->SetRecord(key, std::move(value));
    SaveData(RecordName, *table);
}

int RecordManager::GetIntRecord(const std::string& RecordName, const std::string& key, int defaultValue) {
    // The type of defaultValue picks the RecordTable overload, here and in the getters below.
    return GetData(RecordName)->GetRecord(key, defaultValue);
}
std::string RecordManager::GetStringRecord(const std::string& RecordName, const std::string& key,
                                           const std::string& defaultValue) {
    return GetData(RecordName)->GetRecord(key, defaultValue);
}
bool RecordManager::GetBoolRecord(const std::string& RecordName, const std::string& key, bool defaultValue) {
    return GetData(RecordName)->GetRecord(key, defaultValue);
}
float RecordManager::GetFloatRecord(const std::string& RecordName, const std::string& key,
                                    float defaultValue) {
    return GetData(RecordName)->GetRecord(key, defaultValue);
}
Vector2 RecordManager::GetVector2Record(const std::string& RecordName, const std::string& key,
                                        Vector2 defaultValue) {
    return GetData(RecordName)->GetRecord(key, defaultValue);
}
Vector3 RecordManager::GetVector3Record(const std::string& RecordName, const std::string& key,
                                        Vector3 defaultValue) {
    return GetData(RecordName)->GetRecord(key, defaultValue);
}
Color RecordManager::GetColorRecord(const std::string& RecordName, const std::string& key,
                                    const Color& defaultValue) {
    return GetData(RecordName)->GetRecord(key, defaultValue);
}

void RecordManager::CleanRecord(const std::string& recordName) {
    Ptr<RecordTable> table = GetData(recordName);
    // Empties the shared table in place, so those who hold it see it empty too. The file stays and
    // then holds an empty dictionary.
    table->Clear();
    SaveData(recordName, *table);
}

void RecordManager::CleanAllRecord() {
    std::string folder = PathTool::GetAbsolutePath(ResLoadLocation::Persistent, directoryName);
    if (std::filesystem::exists(folder)) FileTool::DeleteDirectory(folder);
    // Without this, tables read earlier would still answer from memory, and the next SaveField
    // would write their old values back.
    CleanCache();
}

void RecordManager::CleanCache() {
    recordCache.Clear();
}
