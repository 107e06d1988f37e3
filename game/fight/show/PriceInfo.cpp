/*
 * Puts a number in front of its price type's text, with no space between.
 */
#include "game/fight/show/ShowManager.h"
#include "game/model/cards/PriceText.h"

std::string ShowManager::GetPriceInfo(int num, PriceType cardPrice) {
    return std::to_string(num) + GetPriceText(cardPrice);
}
