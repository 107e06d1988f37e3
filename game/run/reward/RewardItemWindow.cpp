/*
 * Builds a list of rows from the run's reward data and takes each row through a claim that the
 * server has to answer. A tap arrives in SelectItem, which sends the claim at once or, for cards,
 * opens the picker and waits for OnCardsPicked. OnClaimed removes the row when the answer comes,
 * and reports completion after the last one. The enter animation is a chain in which RaiseBanner,
 * DropList and ShowButtons follow each other through callbacks, starting from the positions that
 * ResetLayout sets.
 */
#include "game/run/reward/RewardItemWindow.h"

#include <algorithm>

#include "engine/ui/layout/Layout.h"
#include "engine/ui/layout/LinearLayoutGroup.h"
#include "framework/ui/Window.h"
#include "framework/ui/audio/AudioGroupSystem.h"
#include "framework/util/random/EffectRandom.h"
#include "game/model/player/Player.h"
#include "game/model/records/RoomRecords.h"
#include "game/model/records/SendRecord.h"
#include "game/model/rows/RunRows.h"
#include "game/run/guide/GuideSyetem.h"
#include "game/run/picker/SelectCardWindow.h"
#include "game/run/reward/RewardItem.h"
#include "platform/sdk/SDKManager.h"

namespace {

constexpr const char* c_leaveButtons[] = {"Button_GiveUpReward", "Button_Exit"};

// Anchored positions before and after the enter animation
constexpr float c_buttonHiddenX = 300;
constexpr float c_buttonX = -335;
constexpr float c_bannerStartY = -326;
constexpr float c_bannerY = -50;
constexpr float c_listHiddenY = 559;
constexpr float c_listY = -30;

constexpr float c_lightTurnTime = 24;
constexpr float c_bannerPopDelay = 1;
constexpr float c_bannerRiseDelay = 2;
constexpr float c_glowTime = 1.2f;

// Null when the run or its reward is gone.
Ptr<RewardItemsData> FindReward() {
    // The methods here look the reward up anew each time instead of keeping it, since it can be
    // replaced or vanish while the picker is open. Each of them has to handle null.
    const Ptr<GameData>& run = Player::GetGameData();
    return run && run->rewardData ? run->rewardData->rewardItemsData : nullptr;
}

// Three cards with the ids 3, 7 and 7 give "3_7_7"; no cards give an empty string.
std::string JoinIds(const std::vector<Ptr<GameCardInfo>>& cards) {
    std::string ids;
    for (const Ptr<GameCardInfo>& card : cards)
        ids += Concat(ids.empty() ? "" : "_", card->id);
    return ids;
}

// This only sends the request. The row stays in the list until OnClaimed gets the answer.
void Claim(RewardItemsType type, const std::vector<Ptr<GameCardInfo>>& cards = {}) {
    SendRecord(SelectRewardItemsData2Server{type, cards});
}

void Complete() {
    SendRecord(RewardComplete2Server());
}

}  // namespace

void RewardItemWindow::OnOpen() {
    AddEventListener<SelectRewardItemsData2Client>({this, &RewardItemWindow::OnClaimed});
    AddEventListener<RewardItemData2Client>({this, &RewardItemWindow::OnNewReward});
    // Both buttons do the same; ShowLeaveButton decides which of them is visible.
    for (const char* button : c_leaveButtons)
        AddOnClickListener(button, &Complete);
    // This object is the template for the rows in CreateRows, so it isn't shown itself.
    SetActive("RewardItem", false);
    ResetLayout();
    ShowTip();
    CreateRows();
    ShowLeaveButton();  // the last row may have been taken just before the player left the room
}

void RewardItemWindow::OnClose() {
    CleanUp();
    rewardItems.clear();
    selectItem = nullptr;
    ResetLayout();
}

void RewardItemWindow::ShowTip() {
    const auto tips = DataGenerateManager<TipsDataGenerate>::GetAllDataList();
    // An empty table has no valid index to draw, so the text stays as it is. The tip remains
    // hidden until ShowButtons.
    if (tips.empty()) return;
    const auto index = size_t(EffectRandom::Range(0, int(tips.size())));
    SetText("Text_tips", Localize("UI/Tips/Tips") + Localize(tips[index]->m_Info));
}

void RewardItemWindow::CreateRows() {
    const Ptr<RewardItemsData> reward = FindReward();
    if (!reward) return Logger::Error("There is no reward to show.");
    // The order here is the order of the rows on screen. For cards the amount is the number of
    // picks, not of cards on offer.
    const std::pair<RewardItemsType, int> amounts[] = {
        {RewardItemsType::Money, reward->money},
        {RewardItemsType::Card, reward->cardSelectNum},
        {RewardItemsType::PetRemain, reward->petRemainRecover}};
    for (const auto& [type, amount] : amounts) {
        // With 25 money, no card picks and 3 for the pet, the list gets two rows, money and pet.
        // At most one row exists for each type, and OnClaimed relies on that.
        if (amount <= 0) continue;
        rewardItems.push_back(CreateItem<RewardItem>(GetGameObject("RewardItem"), "Content"));
        rewardItems.back()->Init(type, this, amount);
    }
    // Once laid out, the rows stay where they are, so that the next tap hits the row it was meant for.
    const Ref<VerticalLayoutGroup> list = GetPart<VerticalLayoutGroup>("Content");
    // The layout group may still be off from an earlier opening, so it is switched on for the
    // rebuild.
    list->SetEnabled(true);
    Layout::RebuildNow(*list->GetGameObject());
    list->SetEnabled(false);
}

void RewardItemWindow::SelectItem(const Ref<RewardItem>& item, RewardItemsType type) {
    const Ptr<RewardItemsData> reward = FindReward();
    if (!reward) return;
    // The row and its type are kept so that OnNewReward can open the picker for the same row
    // again.
    selectItem = item;
    itemsType = type;
    if (type == RewardItemsType::Money)
        SDKManager::Log("GameRewardMoney", {{"Money", std::to_string(reward->money)}});
    if (type != RewardItemsType::Card) return Claim(type);
    // The number is both minimum and maximum. No title is given, so the picker shows the bare
    // count with its award text.
    ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<SelectCardWindow>()->Init(
        reward->cardIDs, reward->cardSelectNum, reward->cardSelectNum, true,
        {this, &RewardItemWindow::OnCardsPicked}, CardContainer::ManyCardType::CardAward, std::nullopt,
        reward->adPlayData);
}

// Picking nothing claims the row too.
void RewardItemWindow::OnCardsPicked(const std::vector<Ptr<GameCardInfo>>& picks, bool) {
    // The picker's flag for too few picks is ignored. If the player confirms 1 card of 2, that one
    // is claimed and the row is used up.
    const Ptr<RewardItemsData> reward = FindReward();
    if (!reward) return;
    SDKManager::Log("GameSelectRewardCard",
                    {{"Cards", JoinIds(reward->cardIDs)}, {"SelectCardKey", JoinIds(picks)}});
    Claim(RewardItemsType::Card, picks);
}

void RewardItemWindow::OnClaimed(const Ptr<SelectRewardItemsData2Client>& e) {
    AudioPlayManager::PlaySFX2D("Button_09");
    // The answer names only the type of the reward, which is enough to find the row because no
    // type has two.
    const auto row = std::find_if(rewardItems.begin(), rewardItems.end(), [&](const Ref<RewardItem>& item) {
        return item->itemsType == e->rewardItemsType;
    });
    if (row == rewardItems.end()) return;  // the answer to a double tap
    // OnNewReward would otherwise open the picker for a row that no longer exists.
    if (*row == selectItem) selectItem = nullptr;
    // The item is destroyed before the erase, because the iterator to it is invalid afterwards.
    DestroyItem(*row);
    rewardItems.erase(row);
    ShowLeaveButton();
    // After the last claim the player needn't tap Button_Exit. If the window opens with no rows
    // left, no answer will come, and that button is the way to report completion.
    if (rewardItems.empty()) Complete();
}

// Exactly one of the two buttons is active: giving up while rows remain, leaving when there are
// none.
void RewardItemWindow::ShowLeaveButton() {
    SetActive("Button_GiveUpReward", !rewardItems.empty());
    SetActive("Button_Exit", rewardItems.empty());
}

// After an advert the picker opens again with the new cards.
void RewardItemWindow::OnNewReward() {
    // New reward data matters here only if the row tapped last is the card row and is still in the
    // list.
    if (!selectItem || itemsType != RewardItemsType::Card) return;
    // Closing the picker directly drops its callback without calling it, so the old offer isn't
    // claimed. SelectItem then reads the new cards from the run.
    if (const Ref<SelectCardWindow> picker = UIManager::GetUI<SelectCardWindow>()) picker->Close();
    SelectItem(selectItem, itemsType);
}

// Puts the parts at the start of the enter animation. It runs on opening and on closing, so a
// reused window doesn't show the end positions of its last visit. The buttons keep their own
// height and only change x.
void RewardItemWindow::ResetLayout() {
    for (const char* button : c_leaveButtons)
        SetAnchoredPosition(button, c_buttonHiddenX, GetRectTransform(button)->GetAnchoredPosition().y);
    SetAnchoredPosition("Center_OBJ", 0, c_bannerStartY);
    SetScale("Center_OBJ", 0, 0, 0);
    SetAnchoredPosition("Image_CenterBG", 0, c_listHiddenY);
    SetActive("Text_tips", false);
    SetActive("Image_Content_Light", false);
}

Routine RewardItemWindow::EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    AudioGroupSystem::Play("Map", 1);  // the fanfare is in its key, not in the fight's
    AudioPlayManager::PlaySFX2D("SFX_Game_WinGame");
    // This loops without an end of its own and runs until ExitAnim clears the animations.
    AddAnimData(AnimSystem::Rotate(GetGameObject("Image_Top_Light"), Vector3(0), Vector3(0, 0, 360),
                                   {.time = c_lightTurnTime, .repeatType = RepeatType::Loop}));
    RaiseBanner();
    return UIWindowBase::EnterAnim(animComplete, callBack, objs);
}

// Both delays count from this call: the banner pops up after 1 and starts to rise after 2. Only
// the rise has a callback, so the list drops when the banner has arrived.
void RewardItemWindow::RaiseBanner() {
    const Ref<GameObject> banner = GetGameObject("Center_OBJ");
    AddAnimData(AnimSystem::Scale(banner, Vector3(0), Vector3(1),
                                  {.delayTime = c_bannerPopDelay, .interp = InterpType::OutBack}));
    AddAnimData(AnimSystem::TguiMove(banner, std::nullopt, {0, c_bannerY, 0},
                                     {.delayTime = c_bannerRiseDelay,
                                      .interp = InterpType::OutCubic,
                                      .callBack = {this, &RewardItemWindow::DropList}}));
}

// The rows have existed since OnOpen, but their panel waits at y 559 and comes down to -30 here.
// The buttons follow when it has landed.
void RewardItemWindow::DropList() {
    AudioPlayManager::PlaySFX2D("Button_10");
    AddAnimData(AnimSystem::TguiMove(
        GetGameObject("Image_CenterBG"), std::nullopt, {0, c_listY, 0},
        {.interp = InterpType::InCubic, .callBack = {this, &RewardItemWindow::ShowButtons}}));
}

void RewardItemWindow::ShowButtons() {
    SetActive("Image_Content_Light", true);
    AddAnimData(AnimSystem::Scale(GetGameObject("Image_Content_Light"), Vector3(0), Vector3(1),
                                  {.time = c_glowTime, .interp = InterpType::OutBack}));
    // Both buttons slide in, although one of them is inactive. When the last row goes,
    // ShowLeaveButton can then swap them without another animation.
    for (const char* button : c_leaveButtons) {
        // Only x changes, from 300 to -335; each button keeps the height it has.
        const Vector3 place(c_buttonX, GetRectTransform(button)->GetAnchoredPosition().y, 0);
        AddAnimData(AnimSystem::TguiMove(GetGameObject(button), std::nullopt, place,
                                         {.interp = InterpType::OutCubic}));
    }
    SetActive("Text_tips", true);
    AddAnimData(AnimSystem::TguiAlpha(GetGameObject("Text_tips"), 0.f, 1));
    GuideSyetem::GetInstance().AddTriggerGuideByStartKey("FightReward");
}

Routine RewardItemWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    // Ends the looping light along with any enter step that is still under way.
    CleanAnim();
    return UIWindowBase::ExitAnim(animComplete, callBack, objs);
}
