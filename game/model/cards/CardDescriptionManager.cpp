/*
 * Compiles a card's text template into one finished text for each level and keeps the result until
 * it is cleared. On a cache miss the language text is cut into segments, the segments are laid
 * over the levels they name, and the keywords in them are coloured. One cache goes by card key and
 * another by language key; a third map tells which card ids read from the second. A level without
 * a text yields an error message in place of the text.
 */
#include "game/model/cards/CardDescriptionManager.h"

#include <algorithm>
#include <unordered_map>

#include "base/Logger.h"
#include "base/PlainText.h"
#include "framework/data/language/LanguageManager.h"
#include "framework/data/tables/DataGenerateManager.h"
#include "framework/data/tables/DataManager.h"
#include "framework/util/StringExtends.h"
#include "game/model/cards/GameCardInfo.h"
#include "game/model/rows/CardRows.h"

namespace {

using LevelTexts = CardDescriptionManager::LevelTexts;

constexpr int c_maxLevel = 1000;  // a template that names wilder levels is broken

// An entry without a value marks a card whose text could not be compiled. It counts as found, so
// the load is not tried again before Clear.
std::unordered_map<std::string, std::optional<LevelTexts>> s_allDescriptions;
std::unordered_map<int, std::string> s_newCardDescribe;
std::unordered_map<std::string, std::optional<LevelTexts>> s_newCardAllDescriptions;

// The keywords' names in table order, read with the first text that is compiled.
std::optional<std::vector<std::string>> s_cardKeyNames;

const std::vector<std::string>& KeywordNames() {
    if (!s_cardKeyNames) {
        std::vector<std::string> names;
        Ptr<DataTable> table = DataManager::GetData("CardKey");
        for (const std::string& key : table->TableIDs) {
            std::string name =
                LanguageManager::GetContentByKey(table->GetLineFromKey(key)->GetString("Name").value_or(""));
            // An empty name would be found everywhere.
            if (!name.empty()) names.push_back(name);
        }
        s_cardKeyNames = std::move(names);
    }
    return *s_cardKeyNames;
}

// With the name of a value key that no keyword equals: |L-imit|.
std::string Shielded(const std::string& valueKey) {
    return Concat('|', valueKey.substr(0, 1), '-', valueKey.substr(1), '|');
}

// A keyword called Limit would also match inside |Limit| and put colour tags into the value key.
// Each key is therefore broken up as |L-imit| while the keywords are replaced.
void ColourKeywords(std::string& text) {
    // Some keywords are called like a value key, which must stay as it is.
    for (const GameCardInfo::ValueColumn& value : GameCardInfo::ValueColumns())
        text = PlainText::Replace(text, Concat('|', value.key, '|'), Shielded(value.key));
    for (const std::string& name : KeywordNames())
        if (text.find(name) != std::string::npos)
            text = PlainText::Replace(text, name,
                                      "<color=#FFFF00>" + name + "</color><color=#BEA379FF>\u00a0</color>");
    // GameCardInfo looks for the exact key between the '|' signs, so the shields have to come off
    // again.
    for (const GameCardInfo::ValueColumn& value : GameCardInfo::ValueColumns())
        text = PlainText::Replace(text, Shielded(value.key), Concat('|', value.key, '|'));
}

int ReadLevel(std::string_view text) {
    int level = PlainText::ToInt(text);
    // CreateLevelDescriptions stores a text for each level in the range, so this bound also limits
    // the size of its table to 2001 entries.
    if (level < -c_maxLevel || level > c_maxLevel)
        throw Error("a card text names a wild level: " + std::string(text));
    return level;
}

std::string TextOfLevel(const std::optional<LevelTexts>& table, const std::string& key, int level) {
    // A card that is not owned has level -1 and reads the text of level 0.
    level = std::max(level, 0);
    if (const std::string* text = table ? table->Find(level) : nullptr) return *text;
    std::string missing = Concat("Error : dont have card key :", key, "  level :", level);
    Logger::Error(missing);
    return missing;
}

}  // namespace

const std::string* CardDescriptionManager::LevelTexts::Find(int level) const {
    // The texts start at `lowest`, not at 0: with a lowest level of -1, level 0 is at position 1.
    int position = level - lowest;
    return position >= 0 && position < int(texts.size()) ? &texts[size_t(position)] : nullptr;
}

std::string CardDescriptionManager::GetDescription(const std::string& cardKey, int level) {
    auto found = s_allDescriptions.find(cardKey);
    if (found == s_allDescriptions.end())
        found = s_allDescriptions.emplace(cardKey, LoadDescription(cardKey)).first;
    return TextOfLevel(found->second, cardKey, level);
}

std::string CardDescriptionManager::GetDescription(const std::string& cardKey, int level, int id) {
    // Only the id decides here. An id without a replacement falls back to the text of the card
    // key.
    auto replaced = s_newCardDescribe.find(id);
    return replaced == s_newCardDescribe.end() ? GetDescription(cardKey, level)
                                               : GetCardDescriptionByString(replaced->second, level);
}

std::string CardDescriptionManager::GetCardDescriptionByString(const std::string& value, int level) {
    auto found = s_newCardAllDescriptions.find(value);
    if (found == s_newCardAllDescriptions.end()) {
        std::optional<LevelTexts> table;
        Guard("LoadDescription key :" + value + "\n", [&] {
            // If this throws, the table stays without a value, and TextOfLevel then answers with
            // its error message.
            table = CreateLevelDescriptions(PaseDescriptionString(LanguageManager::GetContentByKey(value)));
        });
        found = s_newCardAllDescriptions.emplace(value, std::move(table)).first;
    }
    return TextOfLevel(found->second, value, level);
}

void CardDescriptionManager::ChangeCardDescribe(int id, const std::string& describeKey) {
    // Stores the language key, not the text; compiling waits for the first request. A second
    // change for the same id overwrites the first.
    s_newCardDescribe[id] = describeKey;
}

void CardDescriptionManager::ClearNewCardDescribe() {
    s_newCardDescribe.clear();
    s_newCardAllDescriptions.clear();
}

void CardDescriptionManager::Clear() {
    // Replacements and their compiled texts stay; ClearNewCardDescribe drops those.
    s_allDescriptions.clear();
    s_cardKeyNames.reset();
}

std::optional<LevelTexts> CardDescriptionManager::LoadDescription(const std::string& cardKey) {
    std::optional<LevelTexts> table;
    Guard("LoadDescription key :" + cardKey + "\n", [&] {
        auto row = DataGenerateManager<CardDataGenerate>::GetData(cardKey);
        table =
            CreateLevelDescriptions(PaseDescriptionString(LanguageManager::GetContentByKey(row->m_Describe)));
    });
    return table;
}

std::vector<CardDescriptionItem> CardDescriptionManager::PaseDescriptionString(const std::string& value) {
    std::vector<CardDescriptionItem> items;
    // For example, {[0,2][Deal |Damage|]} gives the levels 0 to 2 and the text "Deal |Damage|".
    for (const std::string& segment : StringExtends::SplitExtend(value, "{", "}")) {
        std::vector<std::string> parts = StringExtends::SplitExtend(segment, "[", "]");
        if (parts.size() < 2) throw Error("a card text's segment lacks its levels or its text: " + segment);
        std::vector<std::string_view> range = PlainText::Split(parts[0], ',');
        if (range.size() < 2) throw Error("a card text's segment lacks its last level: " + segment);
        items.push_back({ReadLevel(range[0]), ReadLevel(range[1]), parts[1]});
    }
    return items;
}

LevelTexts CardDescriptionManager::CreateLevelDescriptions(const std::vector<CardDescriptionItem>& items) {
    int highest = 0;
    LevelTexts table;
    for (const CardDescriptionItem& item : items) {
        // Since `lowest` begins at 0 and can only fall, and `highest` can only rise from 0, the
        // table has at least the text of level 0, even without items.
        table.lowest = std::min(table.lowest, item.levelStart);
        highest = std::max(highest, item.levelEnd);
    }
    // With A for levels 0 to 4 and B for 2 to 4, level 0 is built as "A" and level 1 copies it;
    // level 2 is built as "A,B", which levels 3 and 4 copy.
    for (int level = table.lowest; level <= highest; ++level) {
        // Where no text begins or ends, a level reads like the one before it.
        const bool isNew = level == table.lowest || std::ranges::any_of(items, [&](const auto& item) {
                               return item.levelStart == level || item.levelEnd == level - 1;
                           });
        // The lowest level always counts as new, so there is a text to copy from here.
        if (!isNew) {
            table.texts.push_back(table.texts.back());
            continue;
        }
        std::string text;
        for (const CardDescriptionItem& item : items) {
            // Both ends of a range are included. A level that no item covers keeps an empty text,
            // which Find still returns as a valid one.
            if (level < item.levelStart || level > item.levelEnd) continue;
            if (!text.empty()) text += ',';
            text += item.content;
            ColourKeywords(text);
        }
        table.texts.push_back(std::move(text));
    }
    return table;
}
