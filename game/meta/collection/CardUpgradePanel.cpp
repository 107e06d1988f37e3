/*
 * Shows what a card costs and turns clicks into the owner's callbacks; it sends nothing itself.
 * InitButton has to come first, as the other methods use the card it stores. Prices are worked out
 * anew from the card when they are needed, so they follow its level and the player's debris.
 * Switching sections takes two moves: the panel dives, isLevelUpType and the visible parts change
 * while it is down, and it comes back, with the switch buttons disabled until then.
 */
#include "game/meta/collection/CardUpgradePanel.h"

#include <algorithm>

#include "framework/resources/ResourceManager.h"
#include "framework/ui/Window.h"
#include "game/meta/collection/CardPrices.h"
#include "game/model/player/Player.h"
#include "game/model/rows/CardRows.h"

namespace {

constexpr float c_switchTime = 0.3f;

const Ptr<Material>& GetMat_gray() {
    // Loaded once for all panels and kept from then on.
    static const Ptr<Material> mat_gray = ResourceManager::Load<Material>("MAT_Gray");
    return mat_gray;
}

}  // namespace

void CardUpgradePanel::InitButton(const Ptr<GameCardInfo>& shownCard) {
    card = shownCard;
    const std::vector<std::string>& talk = card->GetData()->m_Talk;
    window.SetActive("TalkBg", false);
    if (!talk.empty()) window.SetText("TalkText", Localize("CharacterTalk/" + talk.front()));
    AddListeners();
    ChangeLevelUpOrUnlock(card->level < 0);
    UpdateCardResolveCard();
    ShowSection(true);
    // Btn_ChangeType turns this round, so the panel opens with the level-up section and plays the
    // switch animation.
    isLevelUpType = false;
    Btn_ChangeType();
}

void CardUpgradePanel::AddListeners() {
    window.AddOnClickListener("Btn_Unlock_Out", [this] {
        // A gray button still takes clicks, so the price is checked again here.
        if (CardPrices(*card).CanUnlock()) OnPayDebris();
    });
    window.AddOnClickListener("Btn_LeveUp_Out", [this] {
        if (CardPrices(*card).CanLevelUpWithDebris()) OnPayDebris();
    });
    window.AddOnClickListener("Btn_LeveUpEat_Out", [this] { OnPayCopies(); });
    window.AddOnClickListener("Btn_Change_Disc", [this] { Btn_ChangeType(); });
    window.AddOnClickListener("Btn_Change_LevelUp", [this] { Btn_ChangeType(); });
    window.AddOnClickListener("Btn_ResolveCard", [this] { ResolveCard(); });
    AddStepListeners("Resolve_Add", 1);
    AddStepListeners("Resolve_Dec", -1);
}

// A long press goes all the way.
void CardUpgradePanel::AddStepListeners(const std::string& button, int step) {
    window.AddOnClickListener(button, [this, step] { SetResolveCardNum(resolveCardNum + step); });
    window.AddLongPressListener(button, [this, step](const Ptr<InputUILongPressEvent>& event) {
        // The result is clamped: with 5 copies, adding 5 ends at 4 and taking off 5 ends at 0.
        if (event->m_type == InputUIEventType::LongPress) SetResolveCardNum(step * card->number);
    });
}

void CardUpgradePanel::ChangeLevelUpOrUnlock(bool isUnlock) {
    window.SetActive("UnlockRoot", isUnlock);
    window.SetActive("LevelUpsRoot", !isUnlock);
    window.SetActive("Img_ChangeType", !isUnlock);
}

// --- Prices and copies

void CardUpgradePanel::UpdateCardResolveCard() {
    const CardPrices prices(*card);
    // A card with number 0 would otherwise show -1 spare copies.
    const int spares = std::max(card->number - 1, 0);
    window.SetText("txt_Debris", std::to_string(Player::GetUserData()->debris));
    window.SetText("txt_CardNum", std::to_string(spares));
    ShowPrice("Btn_Unlock_Out", "Unlock_Num_Out", std::to_string(prices.GetUnlockPrice()),
              prices.CanUnlock());
    ShowPrice("Btn_LeveUp_Out", "LevelUp_Num_Out", std::to_string(prices.GetLevelUpPrice()),
              prices.CanLevelUpWithDebris());
    ShowPrice("Btn_LeveUpEat_Out", "LevelUpEat_Num_Out", Concat(spares, "/", prices.GetCopiesToEat()),
              prices.CanLevelUpWithCopies());
    window.SetActive("UnlockOffer", !prices.IsCurse());
    window.SetActive("Text_Curse", prices.IsCurse());
    // The number chosen before may exceed the spares that are left.
    SetResolveCardNum(0);
}

void CardUpgradePanel::ShowPrice(const std::string& button, const std::string& label,
                                 const std::string& price, bool isAffordable) {
    window.SetText(label, isAffordable ? price : "<color=#ff9a80>" + price + "</color>");
    window.GetImage(button)->SetMaterial(isAffordable ? nullptr : GetMat_gray());
}

// One copy is always kept.
void CardUpgradePanel::SetResolveCardNum(int count) {
    const int spares = std::max(card->number - 1, 0);
    // Of 4 copies 3 can go: a count of 4 becomes 3 and shows Resolve_Add_Max. Without spares, 0 is
    // both the lowest and the highest number, and both marks show.
    resolveCardNum = std::clamp(count, 0, spares);
    window.SetActive("Resolve_Dec_Min", resolveCardNum == 0);
    window.SetActive("Resolve_Add_Max", resolveCardNum == spares);
    window.SetActive("Btn_ResolveCard_0", resolveCardNum == 0);
    window.SetText("txt_ResolveCard", Localize("UI/LevelUpCardWindow/ResolveCardNum", {resolveCardNum}));
    // Multiplied in 64 bits, since many copies at a high rate could overflow an int.
    window.SetText("txt_ResolveDebris",
                   std::to_string(int64_t{resolveCardNum} * CardPrices(*card).GetDebrisPerCopy()));
}

void CardUpgradePanel::ResolveCard() {
    if (resolveCardNum > 0) OnResolve(resolveCardNum);
}

// --- Switching between the two sections

void CardUpgradePanel::Btn_ChangeType() {
    ChangeLevelup(!isLevelUpType);
    // isLevelUpType still tells the section being left, as it changes only at the bottom of the
    // dive. On the way from level-up to resolving it is true, and the button offers the way back.
    window.SetText("txt_ChangeType", Localize(isLevelUpType ? "UI/CollectWindow/ChangeToLevelup"
                                                            : "UI/CollectWindow/ChangeToResolve"));
}

// The panel dives off the screen and comes back with the other section.
void CardUpgradePanel::ChangeLevelup(bool toLevelUp) {
    // A second click during the switch could read the old isLevelUpType and start the same switch
    // again.
    EnableSwitch(false);
    const Ref<GameObject> panel = window.GetGameObject("LevelUpsRoot");
    const AnimCallBack comeBack = [this, panel, toLevelUp] {
        isLevelUpType = toLevelUp;
        ShowSection(toLevelUp);
        window.AddAnimData(AnimSystem::TguiMove(
            panel, std::nullopt, Vector3(0),
            {.time = 0.4f, .interp = InterpType::OutBack, .callBack = [this] { EnableSwitch(true); }}));
    };
    window.AddAnimData(AnimSystem::TguiMove(panel, std::nullopt, {0, -540, 0},
                                            {.time = c_switchTime, .callBack = comeBack}));

    // Two tabs slide out from behind the panel for resolving.
    const AnimOptions tabs =
        toLevelUp ? AnimOptions{.time = 0.1f}
                  : AnimOptions{.time = 0.2f, .delayTime = 0.55f, .interp = InterpType::OutBack};
    // The panel needs 0.3 + 0.4 = 0.7 s. For resolving, the tabs start at 0.55 and are out at
    // 0.75, when it is back; for level-up they are gone after 0.1, before it is down.
    window.AddAnimData(AnimSystem::TguiMove(window.GetGameObject("HaveBg"), std::nullopt,
                                            {0, toLevelUp ? 6.5f : 100, 0}, tabs));
    window.AddAnimData(AnimSystem::TguiMove(window.GetGameObject("ResolveHaveBg"), std::nullopt,
                                            {0, toLevelUp ? -48 : -100, 0}, tabs));
    TurnSwitch(toLevelUp);
    OnSwitching(toLevelUp);
}

// "Btn_Change_LevelUp" lies over "Btn_Change_Disc" and fades with its icon.
void CardUpgradePanel::TurnSwitch(bool toLevelUp) {
    window.AddAnimData(AnimSystem::Rotate(window.GetGameObject("Img_Rotate_Disc"), std::nullopt,
                                          {0, 0, toLevelUp ? 0 : 180}, {.time = c_switchTime}));
    const Ref<GameObject> cover = window.GetGameObject("Btn_Change_LevelUp");
    // Shown before either fade, and switched off after fading out, so that the button below gets
    // the clicks.
    cover->SetActive(true);
    window.AddAnimData(
        AnimSystem::TguiAlpha(cover, std::nullopt, toLevelUp ? 1 : 0,
                              {.time = c_switchTime, .callBack = [=] { cover->SetActive(toLevelUp); }}));
}

void CardUpgradePanel::ShowSection(bool isLevelUp) {
    // At level 3 MaxLevel takes the place of both ways to level up; the resolve section does not
    // depend on the level.
    const bool isAtMax = card->level >= CardPrices::c_highestLevel;
    window.SetActive("MaxLevel", isLevelUp && isAtMax);
    window.SetActive("LevelUpRoot", isLevelUp && !isAtMax);
    window.SetActive("LevelUpEatRoot", isLevelUp && !isAtMax);
    window.SetActive("ResolveCard", !isLevelUp);
}

void CardUpgradePanel::EnableSwitch(bool isEnabled) {
    window.SetEnabeled("Btn_Change_Disc", isEnabled);
    window.SetEnabeled("Btn_Change_LevelUp", isEnabled);
}
