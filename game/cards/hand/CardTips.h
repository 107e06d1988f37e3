#pragma once

#include <string>
#include <vector>

#include "base/Ref.h"

class CardKeyItem;
class CardTagInfoItem;
class GameObject;
struct FightCardInfo;

// The panel beside a card that is held up: it explains the keywords of the card's text, its tags and its
// type. The rows are built when it is first shown, and again after the card's face has changed.
class CardTips {
public:
    void ShowCardKey(const Ref<GameObject>& keyPanel, const FightCardInfo& card);
    void HideCardCardKey();
    // Hides it as well.
    void ClearKeysItems();

private:
    void InitCardKey(const FightCardInfo& card);
    float AddKeywordRows(const std::string& ruleText);
    void AddKindRow(const std::string& kind, const std::string& image, float offset);

    Ref<GameObject> panel;
    std::vector<Ref<CardKeyItem>> cardKeyItems;
    std::vector<Ref<CardTagInfoItem>> cardTagInfoItems;
    bool isInitCardKeys = false;
    bool isShowCardKeys = false;
};
