/*
 * Turns a currency into what a shop needs to show or ask about it: a balance check with a hint, an
 * icon, a phrase and a purchase question. AskToBuy words its question through Describe and hands
 * the decision to the confirm window. It does not call Check, so paying ability and confirmation
 * are separate steps for the caller.
 */
#include "game/meta/store/Purse.h"

#include "base/PlainText.h"
#include "framework/ui/Window.h"
#include "game/dialogs/ConfirmedWindow.h"
#include "game/model/player/Player.h"

bool Purse::Check(PriceType currency, float price) {
    if (currency != PriceType::Coin && currency != PriceType::Debris) return true;
    const UserData& player = *Player::GetUserData();
    // An exact balance is enough: 850 coins pay a price of 850, 849 bring up the hint.
    if (float(currency == PriceType::Coin ? player.coin : player.debris) >= price) return true;
    const std::string name = PlainText::ToLower(Localize("UI/Public/" + EnumName(currency)));
    MiniHintWindow::ShowHint("UI/Public/NoEnough", {name});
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

void Purse::AskToBuy(const std::string& goods, PriceType currency, float price,
                     const CallBack<const std::string&, bool>& answer, const std::string& key) {
    const auto question = ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<ConfirmedWindow>();
    // The window receives the callback and the key, so this function returns before the player has
    // answered.
    question->InitWindow(currency, price, answer, key);
    question->InitContent(Localize("UI/StoreWindow/AskToBuy", {goods, Describe(currency, price)}));
}
