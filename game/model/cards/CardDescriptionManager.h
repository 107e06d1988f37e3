#pragma once

#include <optional>
#include <string>
#include <vector>

// One piece of a card's text template and the card levels it is for.
struct CardDescriptionItem {
    int levelStart = 0;
    int levelEnd = 0;
    std::string content;
};

// Serves the rule texts of cards. It compiles a card's template into one text a level, with the keywords
// coloured, and keeps it. During a fight single cards can be given another text. The texts still hold value
// keys between '|' signs; the card puts its numbers in.
class CardDescriptionManager {
public:
    static std::string GetDescription(const std::string& cardKey, int level);
    // The text of one card instance, which may have been replaced.
    static std::string GetDescription(const std::string& cardKey, int level, int id);
    // The text compiled from a language key.
    static std::string GetCardDescriptionByString(const std::string& value, int level);

    static void ChangeCardDescribe(int id, const std::string& describeKey);
    static void ClearNewCardDescribe();
    static void Clear();

    // A template is a row of segments {[first level,last level][text]}; anything else in it throws.
    static std::vector<CardDescriptionItem> PaseDescriptionString(const std::string& value);
    // The text of each level; the first is that of `lowest`.
    struct LevelTexts {
        int lowest = 0;
        std::vector<std::string> texts;
        const std::string* Find(int level) const;
    };
    static LevelTexts CreateLevelDescriptions(const std::vector<CardDescriptionItem>& items);
    static std::optional<LevelTexts> LoadDescription(const std::string& cardKey);
};
