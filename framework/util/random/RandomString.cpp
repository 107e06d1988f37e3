/*
 * Loads named text resources, splits each into parts, and joins randomly picked parts into one
 * text. Init stores the names and the split character and calls InitData, which fills the table
 * that GetRandomResult looks names up in.
 */
#include "framework/util/random/RandomString.h"

#include "base/Logger.h"
#include "base/PlainText.h"
#include "framework/data/config/TextResources.h"
#include "framework/util/random/RandomService.h"

void RandomString::Init(const std::vector<std::string>& l_subStringList, char l_splitChar) {
    subStringList = l_subStringList;
    splitChar = l_splitChar;
    InitData();
}

void RandomString::InitData() {
    // Starting empty lets InitData run again after a change of the public fields without doubling
    // the parts.
    subStringsData.Clear();
    for (const std::string& name : subStringList) {
        if (name.empty()) continue;
        std::string text = TextResources::Read(name);
        std::vector<std::string>& parts = subStringsData[name];
        for (std::string_view part : PlainText::Split(text, splitChar))
            parts.emplace_back(part);
    }
}

std::optional<std::string> RandomString::GetRandomResult(const std::vector<std::string>& l_subStringList,
                                                         const std::vector<std::string>& l_addChar) const {
    if (subStringsData.IsEmpty()) return std::nullopt;
    std::string result;
    for (size_t i = 0; i < l_subStringList.size(); i++) {
        Logger::Log("l_subStringList==" + l_subStringList[i]);
        // A name that was not loaded adds no part, but the text that belongs behind it is still
        // added.
        if (const std::vector<std::string>* parts = subStringsData.Find(l_subStringList[i]))
            result += GetSubString(*parts);
        if (i < l_addChar.size() && l_addChar[i] != "NoValue") result += l_addChar[i];
    }
    Logger::Warning(result);
    return result;
}

std::string RandomString::GetSubString(const std::vector<std::string>& data) {
    // Draw leaves out the upper end, so the index fits, and it bypasses hook and replay, so
    // picking a part uses up no stored value. For an empty list it gives 0, and at() throws.
    return data.at(size_t(RandomService::Draw(0, int(data.size()))));
}
