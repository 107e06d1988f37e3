#pragma once

#include <string>
#include <vector>

struct InsertLangusgeText;

enum class KeywordType { Relic, Card, Attributes };

// A card, a relic or an attribute of the hero that the text of an event option or a start present names. The
// player can ask what it is, which opens a pop-up.
struct KeywordInfo {
    std::string key;  // of the card or relic
    KeywordType keywordType = KeywordType::Relic;
    // For an attribute: its sprite, and the language keys of its name and description.
    std::string iconName;
    std::string name;
    std::string content;

    KeywordInfo() = default;
    KeywordInfo(const std::string& key, KeywordType keywordType) : key(key), keywordType(keywordType) {}

    // The cards and relics among the inserted texts, then the attributes that the localized text mentions.
    static std::vector<KeywordInfo> FindAll(const std::string& text,
                                            const std::vector<InsertLangusgeText>& insertedTexts);

    // Its name in the player's language.
    std::string GetShowKeyword() const;
    // Opens its pop-up in the current status.
    void ShowKeywordInfo() const;
};
