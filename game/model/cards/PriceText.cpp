/*
 * Looks up a currency's name through the language manager at each call, keeping nothing; a type
 * without a case gives an empty text.
 */
#include "game/model/cards/PriceText.h"

#include "framework/data/language/LanguageManager.h"

std::string GetPriceText(PriceType type) {
    switch (type) {
        case PriceType::Debris:
            return LanguageManager::GetContentByKey("UI/Public/Debris");
        case PriceType::Coin:
            return LanguageManager::GetContentByKey("UI/Public/Coin");
        case PriceType::Money:
            return LanguageManager::GetContentByKey("UI/Public/Money");
        default:
            return "";
    }
}
