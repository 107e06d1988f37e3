#pragma once

#include <optional>
#include <set>
#include <string>

#include "base/OrderedMap.h"
#include "framework/data/records/RecordConverter.h"

// Named save files with objects by key. A digest before the text tells a damaged or edited file; only
// CheckSaveFileMD5 looks at it. Nothing in the game calls it: RecordManager keeps what the client remembers.
//
//     SaveRecordManager::GetStandard().SaveRecord("profile", "coins", 5);
class SaveRecordManager {
public:
    SaveRecordManager();
    static SaveRecordManager& GetStandard();

    SaveRecordManager& SetCustomDirectory(const std::string& dirName);
    SaveRecordManager& SetRecordConverter(Ptr<IRecordConverter> newConverter);

    std::string GetFileDir() const;
    std::string GetFilePath(const std::string& fileName) const;

    template <class T>
    void SaveRecord(const std::string& fileName, const std::string& key, const T& value) {
        SaveText(fileName, key, converter->Object2String(value));
    }
    // The default for an absent key, and for any error, which is logged.
    template <class T>
    T GetRecord(const std::string& fileName, const std::string& key, const T& defaultValue);

    // The text behind the digest, and the digest; each std::nullopt when the file lacks it, both for a
    // missing file.
    std::optional<std::string> GetFileTextData(const std::string& fileName,
                                               std::optional<std::string>& md5) const;
    void Save2File(const std::string& fileName, const std::string& ss) const;

    void DeleteRecord(const std::string& fileName);
    // Only files with a digest: other records live in the same folder.
    void DeleteAllRecord();
    bool CheckSaveFileMD5();

private:
    using Entries = OrderedMap<std::string, std::string>;
    Entries& Load(const std::string& fileName);
    void SaveText(const std::string& fileName, const std::string& key, const std::string& text);
    bool CheckFile(const std::string& fileName);

    OrderedMap<std::string, Entries> allRecords;
    std::set<std::string> unreadable;  // these are set aside before they are written anew
    Ptr<IRecordConverter> converter = MakePtr<JsonRecordConverter>();
    std::string customDirectory;
    std::string persistentDataPath;
};

template <class T>
T SaveRecordManager::GetRecord(const std::string& fileName, const std::string& key, const T& defaultValue) {
    T value = defaultValue;
    Guard("", [&] {
        if (const std::string* text = Load(fileName).Find(key)) value = converter->String2Object<T>(*text);
    });
    return value;
}
