/*
 * Ties a window's button to ADManager. A click leads to Ask, its Ok button to Play, and the
 * outcome comes back to OnResult with the new allowance. Attach has to run first, since
 * SetAllowance needs the button that it finds.
 */
#include "game/flow/services/AdvertOffer.h"

#include "framework/resources/ResourceManager.h"
#include "framework/ui/Window.h"
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/flow/services/ADManager.h"
#include "game/model/player/Player.h"
#include "platform/sdk/SDKManager.h"

void AdvertOffer::Attach(UIBase& window, const Ptr<ADPlayData>& allowance) {
    button = window.GetImage("Button_AD");
    window.AddOnClickListener("Button_AD", {this, &AdvertOffer::Ask});
    SetAllowance(allowance);
}

bool AdvertOffer::CanPlay() const {
    return adPlayData && adPlayData->CanPlayAD();
}

void AdvertOffer::SetAllowance(const Ptr<ADPlayData>& allowance) {
    adPlayData = allowance;
    // Grey is only a look: the button still takes clicks, and Ask turns them down.
    button->SetMaterial(CanPlay() ? nullptr : ResourceManager::Load<Material>("MAT_Gray"));
}

void AdvertOffer::Ask() {
    if (!CanPlay()) return;
    if (ADManager::IsCoolingTime()) return MiniHintWindow::ShowHint("UI/Tips/ADNotReady");
    const NetErrorCodeWindow::ButtonCallBack onOk{this, &AdvertOffer::Play};
    const std::string question = Player::GetUserData()->AdsRemove ? "UI/Tips/RewardWithoutAD" : questionKey;
    NetErrorCodeWindow::OpenWindow(Localize("UI/Public/Hint"), Localize(question),
                                   {Localize("UI/Public/Ok"), Localize("UI/Public/Cancel")}, {onOk});
}

void AdvertOffer::Play() {
    // Checked again, because the allowance may have changed while the question was open.
    if (!CanPlay()) return;
    Report("click");
    ADManager::PlayAD(adPlayData->type, reportName, {this, &AdvertOffer::OnResult});
}

void AdvertOffer::OnResult(bool success, const Ptr<ADPlayData>& allowance) {
    // A failed advert brings a null allowance, which would turn the button grey although plays are
    // left.
    if (success) SetAllowance(allowance);
    // An ad-free account has seen no advert, so nothing after its click is reported.
    if (Player::GetUserData()->AdsRemove) return;
    Report(success ? "show" : "adfail");
    Report(success ? "reward" : "adfail_ad_not_ready");
}

void AdvertOffer::Report(const std::string& step) const {
    SDKManager::Log("iaa_" + eventWord + "_" + step);
}
