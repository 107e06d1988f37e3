/*
 * Converts between a list of text pairs and an ordered dictionary, one entry for each pair.
 */
#include "framework/data/records/KeyValueData.h"

OrderedMap<std::string, std::string> KeyValueData::KeyValueDataList2Dictionary(
    const std::vector<KeyValueData>& list) {
    OrderedMap<std::string, std::string> dictionary;
    for (const KeyValueData& pair : list) {
        // Looked up before the assignment, which would otherwise replace the earlier value: a
        // second pair with key "a" throws and no dictionary is returned.
        if (dictionary.Contains(pair.key)) throw Error("the key " + pair.key + " comes twice");
        dictionary[pair.key] = pair.value;
    }
    return dictionary;
}

std::vector<KeyValueData> KeyValueData::Dictionary2KeyValueDataList(
    const OrderedMap<std::string, std::string>& dictionary) {
    std::vector<KeyValueData> list;
    for (const auto& [key, value] : dictionary)
        list.push_back({key, value});
    return list;
}
