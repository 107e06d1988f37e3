#pragma once

#include "game/cards/hand/CardKeyItem.h"

class SpriteRenderer;

// A row in the panel beside a held card that names one of its tags or its type, next to the symbol for it.
class CardTagInfoItem : public CardKeyItem {
public:
    void InitItem(const std::string& info, const std::string& image, float index,
                  const Ref<GameObject>& parent);
    // Gives the symbol's sprite back.
    void Release();

    Ref<SpriteRenderer> cardTag;

private:
    std::string spriteName;
};
BOOST_DESCRIBE_STRUCT(CardTagInfoItem, (CardKeyItem), (cardTag))
