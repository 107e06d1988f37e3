#pragma once

#include <string>
#include <type_traits>

#include "base/Logger.h"
#include "base/Ptr.h"
#include "framework/data/records/Deserializer.h"
#include "framework/data/records/RecordTable.h"
#include "framework/data/records/Serializer.h"

// The client's memory between runs: record files in the player's folder, one small store each. A store is
// read on first use and written as a whole at every change, so that nothing is lost when the game is killed.
//
//     int fps = RecordManager::GetIntRecord("GameSettingData", "TargetFPS", 60);
//     RecordManager::TrySaveRecord("GameSettingData", "TargetFPS", 30);
class RecordManager {
public:
    // The same object until the cache is emptied. A file that is no record is set aside, and the store starts
    // empty; one that can't be read throws Error.
    static Ptr<RecordTable> GetData(const std::string& RecordName);
    static void SaveData(const std::string& RecordName, const RecordTable& data);

    // Texts, numbers, truth values, vectors and colours as what they are; any other object as its JSON text.
    template <class T>
    static void SaveRecord(const std::string& RecordName, const std::string& key, const T& value);
    // For what must not stop the player on a full device: a failure is logged, and the value is kept for now.
    template <class T>
    static void TrySaveRecord(const std::string& RecordName, const std::string& key, const T& value) {
        Guard("The record is not stored: ", [&] { SaveRecord(RecordName, key, value); });
    }

    static int GetIntRecord(const std::string& RecordName, const std::string& key, int defaultValue);
    static std::string GetStringRecord(const std::string& RecordName, const std::string& key,
                                       const std::string& defaultValue);
    static bool GetBoolRecord(const std::string& RecordName, const std::string& key, bool defaultValue);
    static float GetFloatRecord(const std::string& RecordName, const std::string& key, float defaultValue);
    static Vector2 GetVector2Record(const std::string& RecordName, const std::string& key,
                                    Vector2 defaultValue);
    static Vector3 GetVector3Record(const std::string& RecordName, const std::string& key,
                                    Vector3 defaultValue);
    static Color GetColorRecord(const std::string& RecordName, const std::string& key,
                                const Color& defaultValue);
    template <class T>
    static T GetTRecord(const std::string& RecordName, const std::string& key, const T& defaultValue);

    static void CleanRecord(const std::string& recordName);
    static void CleanAllRecord();
    // Forgets what was read; the files stay.
    static void CleanCache();

private:
    static void SaveField(const std::string& RecordName, const std::string& key, SingleField value);
};

template <class T>
void RecordManager::SaveRecord(const std::string& RecordName, const std::string& key, const T& value) {
    constexpr bool isPlain = std::is_arithmetic_v<T> || std::is_convertible_v<T, std::string> ||
                             std::is_same_v<T, Vector2> || std::is_same_v<T, Vector3> ||
                             std::is_same_v<T, Color>;
    if constexpr (isPlain)
        SaveField(RecordName, key, SingleField(value));
    else
        SaveField(RecordName, key, Serializer::Serialize(value));
}

template <class T>
T RecordManager::GetTRecord(const std::string& RecordName, const std::string& key, const T& defaultValue) {
    const SingleField* value = GetData(RecordName)->Find(key);
    return value ? Deserializer().Deserialize<T>(value->GetString()) : defaultValue;
}
