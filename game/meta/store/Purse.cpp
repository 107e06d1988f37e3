#include "game/meta/store/Purse.h"

#include "framework/data/language/LanguageManager.h"
#include "framework/ui/dialogs/MiniHintWindow.h"
#include "game/model/player/Player.h"

bool Purse::Check(PriceType currency, float price) {
    if (currency != PriceType::Coin && currency != PriceType::Debris) return true;
    const UserData& player = *Player::GetUserData();
    if (float(currency == PriceType::Coin ? player.coin : player.debris) >= price) return true;
    MiniHintWindow::ShowHint("UI/Public/NoEnough", {Localize("UI/Public/" + EnumName(currency))});
    return false;
}

const char* Purse::GetIcon(PriceType currency) {
    if (currency == PriceType::Coin) return "CLT_UI_Coin";
    return currency == PriceType::Debris ? "CLT_UI_Debris" : "CLT_UI_Money";
}

std::string Purse::Describe(PriceType currency, float amount) {
    if (currency == PriceType::Coin) return Localize("UI/StoreWindow/Coins", {amount});
    if (currency == PriceType::Debris) return Localize("UI/StoreWindow/Fragments", {amount});
    return Concat(amount, " ", Localize("UI/Public/" + EnumName(currency)));
}

std::string Purse::AskToBuy(const std::string& goods, PriceType currency, float price) {
    return Localize("UI/StoreWindow/AskToBuy", {goods, Describe(currency, price)});
}
