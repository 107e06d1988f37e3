/*
 * Collects what a text can have explained and opens the fitting pop-up. Cards and relics are
 * recognised by the type of an inserted text and keep just a key, with which their rows are looked
 * up when needed. Attributes have no key; their icon, name and description are filled in when they
 * are found.
 */
#include "game/run/event/KeywordInfo.h"

#include "framework/data/language/InsertLangusgeText.h"
#include "framework/ui/Window.h"
#include "game/meta/collection/CardInfoWindow.h"
#include "game/model/player/Player.h"
#include "game/model/rows/CardRows.h"
#include "game/model/rows/FightRows.h"
#include "game/run/event/ShowMiniRelicInfoWindow.h"

namespace {

struct Attribute {
    const char* buff;
    const char* description;
};

// The buff's row supplies icon and name, the second entry the language key of the description.
constexpr Attribute c_attributes[] = {{"StrengthBuff", "CardKey/StengthDescription"},
                                      {"SkillBuff", "CardKey/DefenseDescription"},
                                      {"WisdomBuff", "CardKey/WisdomDescription"}};

void ShowCard(const std::string& key) {
    Ptr<GameCardInfo> card = Player::GetUserData()->GetUnlockedCard(key);
    // A card that isn't unlocked can be explained too, so a plain one is made from its key.
    if (!card) card = MakePtr<GameCardInfo>(key, 0, nullptr);
    card->Init();
    ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<CardInfoWindow>()->InitCard(card);
}

void ShowSmallPopUp(const std::string& icon, const std::string& nameKey, const std::string& descriptionKey) {
    ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<ShowMiniRelicInfoWindow>()->Init(icon, nameKey,
                                                                                             descriptionKey);
}

}  // namespace

std::vector<KeywordInfo> KeywordInfo::FindAll(const std::string& text,
                                              const std::vector<InsertLangusgeText>& insertedTexts) {
    std::vector<KeywordInfo> keywords;
    // Duplicates stay: a card inserted twice gives two entries, and the explain button then opens
    // a list instead of the pop-up.
    for (const InsertLangusgeText& inserted : insertedTexts) {
        if (inserted.itemType == DialogShowItemType::Card)
            keywords.emplace_back(inserted.itemKey, KeywordType::Card);
        if (inserted.itemType == DialogShowItemType::Relic)
            keywords.emplace_back(inserted.itemKey, KeywordType::Relic);
    }
    for (const Attribute& attribute : c_attributes) {
        const Ptr<BuffDataGenerate> row = DataGenerateManager<BuffDataGenerate>::GetData(attribute.buff);
        // The name is searched in the player's language, so the text must already be localized.
        if (text.find(Localize(row->m_Name)) == std::string::npos) continue;
        // The reference holds only until the next emplace_back, which may move the entries.
        KeywordInfo& keyword = keywords.emplace_back("", KeywordType::Attributes);
        keyword.iconName = row->m_Icon;
        keyword.name = row->m_Name;
        keyword.content = attribute.description;
    }
    return keywords;
}

std::string KeywordInfo::GetShowKeyword() const {
    if (keywordType == KeywordType::Relic)
        return Localize(DataGenerateManager<RelicDataGenerate>::GetData(key)->m_name);
    if (keywordType == KeywordType::Card)
        return Localize(DataGenerateManager<CardDataGenerate>::GetData(key)->m_Name);
    return Localize(name);
}

void KeywordInfo::ShowKeywordInfo() const {
    if (keywordType == KeywordType::Card) return ShowCard(key);
    if (keywordType == KeywordType::Attributes) return ShowSmallPopUp(iconName, name, content);
    // Only a relic gets this far, so the key must name a relic's row.
    const Ptr<RelicDataGenerate> relic = DataGenerateManager<RelicDataGenerate>::GetData(key);
    ShowSmallPopUp(relic->m_Icon, relic->m_name, relic->m_explain);
}
