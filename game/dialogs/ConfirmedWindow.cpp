/*
 * Asks a yes-or-no question and passes the answer, with the caller's key, to a callback. The
 * priced overload builds the text and hands over to the general one, which opens the plank. Either
 * button goes through Answer, which reports and then closes.
 */
#include "game/dialogs/ConfirmedWindow.h"

#include "framework/ui/Window.h"

void ConfirmedWindow::OnOpen() {
    AddOnClickListener("Btn_Confimed_Cancel", {this, &ConfirmedWindow::Btn_Confimed_Cancel});
    AddOnClickListener("Btn_Confimed_OK", {this, &ConfirmedWindow::Btn_Confimed_OK});
}

void ConfirmedWindow::InitWindow(PriceType l_priceType, float l_price, const BuyCallBack& l_callBack,
                                 const std::string& l_key) {
    priceType = l_priceType;
    price = l_price;
    buyKey = l_key;
    std::string currency = Localize("UI/Public/" + EnumName(priceType));
    InitWindow(Localize("UI/ShopWindow/Confirmed_Content", {price, currency}), l_callBack);
}

void ConfirmedWindow::InitWindow(const std::string& txt, const BuyCallBack& l_callBack) {
    buyCallBack = l_callBack;
    InitContent(txt);
    OpenConfirmedPlank(true, true);
}

void ConfirmedWindow::InitContent(const std::string& txt) {
    SetText("Confirmed_Content", txt);
}

void ConfirmedWindow::OpenConfirmedPlank(bool open, bool needAnim) {
    Ref<GameObject> plank = GetGameObject("ConfirmedPlank_BG");
    if (!needAnim) {
        plank->SetActive(open);
        // A closing animation leaves the scale at 0, so it is set back to full size here.
        plank->SetLocalScale(Vector3(1));
    } else if (open) {
        plank->SetActive(true);
        AnimSystem::Scale(plank, Vector3(0), Vector3(1), {.time = 0.4f, .interp = InterpType::OutBack});
    } else {
        AnimSystem::Scale(
            plank, Vector3(1), Vector3(0),
            {.time = 0.2f, .interp = InterpType::InBack, .callBack = [plank] { plank->SetActive(false); }});
    }
}

void ConfirmedWindow::Answer(bool isOk) {
    // A local copy keeps the callback alive if the call sets a new one.
    const BuyCallBack callBack = buyCallBack;
    Guard("ConfirmedWindow answer ", [&] { callBack(buyKey, isOk); });
    Close();
}

Routine ConfirmedWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    OpenConfirmedPlank(false, true);
    // The end of this fade, not of the shrinking, completes the exit.
    AnimSystem::TguiAlpha(GetGameObject(), {}, 1,
                          {.callBack = [=, this] { animComplete(this, callBack, objs); }});
    co_return;
}
