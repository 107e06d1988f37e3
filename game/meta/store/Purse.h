#pragma once

#include <string>

#include "base/Delegate.h"
#include "game/model/Enumerations.h"

// What the shops between runs need to know about the player's currencies.
class Purse {
public:
    // Whether the player can pay; shows a hint if not. Currencies that the account doesn't hold are left to
    // the server.
    static bool Check(PriceType currency, float price);
    static bool CheckCoins(int price) { return Check(PriceType::Coin, float(price)); }
    static const char* GetIcon(PriceType currency);
    // "850 coins"
    static std::string Describe(PriceType currency, float amount);
    // Asks whether to buy that; the answer gets the key.
    static void AskToBuy(const std::string& goods, PriceType currency, float price,
                         const CallBack<const std::string&, bool>& answer, const std::string& key);
};
