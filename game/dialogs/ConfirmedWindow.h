#pragma once

#include <string>

#include "framework/ui/UIWindowBase.h"
#include "game/model/Enumerations.h"

// Asks whether to buy something for a price. Whoever opens it says what, and gets the answer with the key.
//
//     OpenUI<ConfirmedWindow>()->InitWindow(PriceType::Coin, 100, {this, &Shop::OnAnswer}, "CardBag");
class ConfirmedWindow : public UIWindowBase {
public:
    using BuyCallBack = CallBack<const std::string&, bool>;

    void InitWindow(PriceType l_priceType, float l_price, const BuyCallBack& l_callBack,
                    const std::string& l_key);
    // Any question.
    void InitWindow(const std::string& txt, const BuyCallBack& l_callBack);
    using UIWindowBase::InitWindow;
    void InitContent(const std::string& txt);
    void OpenConfirmedPlank(bool open, bool needAnim);

    void OnOpen() override;
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;

    void Btn_Confimed_OK() { Answer(true); }
    void Btn_Confimed_Cancel() { Answer(false); }

private:
    void Answer(bool isOk);

    BuyCallBack buyCallBack;
    PriceType priceType = PriceType::None;
    float price = 0;
    std::string buyKey;
};
BOOST_DESCRIBE_STRUCT(ConfirmedWindow, (UIWindowBase), ())
