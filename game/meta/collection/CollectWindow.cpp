/*
 * Lists the cards of one profession and handles unlocking, levelling and resolving them.
 * InitAllCardData fills allCard with one entry per card that may be shown; InitALlCard filters and
 * sorts it into a queue, which EachFrame turns into grid items batch by batch. A click opens
 * LevelUpCardWindow, whose choice comes back through SelectCompleteCallBack and goes to the
 * server. An answer for one card ends in UpdateOnCardItem, which redraws only that item, while
 * events that may change many cards go through RebuildCards. The filter needs a selected
 * profession, so CreateTabs has to pick one before the grid is filled.
 */
#include "game/meta/collection/CollectWindow.h"

#include <algorithm>

#include "engine/ui/layout/Layout.h"
#include "framework/data/tables/DataManager.h"
#include "framework/ui/Window.h"
#include "game/cards/lists/CardUIItem.h"
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/meta/collection/CardPrices.h"
#include "game/meta/collection/LevelUpCardWindow.h"
#include "game/meta/collection/ProfessionItem.h"
#include "game/meta/collection/QualityItem.h"
#include "game/model/player/Player.h"
#include "game/model/records/CollectionRecords.h"
#include "game/model/records/LoginRecords.h"
#include "game/model/records/ProgressRecords.h"
#include "game/model/records/SendRecord.h"
#include "game/model/rows/CardRows.h"
#include "game/model/rows/FightRows.h"
#include "game/model/rows/ProgressRows.h"
#include "game/run/bar/GamePlayerStateWindow.h"
#include "platform/sdk/SDKManager.h"

namespace {

// The template has to hold the parts QualityItem1 to QualityItem4.
constexpr int c_qualityCount = 4;
constexpr int c_itemsAtOnce = 25;  // twice what the screen shows; hundreds would stall a frame

// Seconds from an answer until the level-up window closes, and from then until the grid shows the result
constexpr float c_levelUpShowTime = 1;
constexpr float c_levelUpRefreshDelay = 0.6f;
constexpr float c_unlockShowTime = 3;
constexpr float c_unlockRefreshDelay = 0.2f;

// False if the request could never succeed.
bool SendUnlockOrLevelUp(GameCardInfo& card, bool eatsCopies) {
    // Level -1 leads to an unlock, 0 to 2 to a level-up; 3 and curses are refused before anything
    // is sent.
    if (card.level >= CardPrices::c_highestLevel) {
        Logger::Error("已经达到最大等级,不可升级");
        return false;
    }
    if (card.GetData()->m_CardType == CardType::Disturb) {
        Logger::Warning("诅咒不可升级和解锁");
        return false;
    }
    if (card.level >= 0) {
        SendRecord(LevelUpCard2Service{card.key, eatsCopies});
        return true;
    }
    if (!CardPrices(card).HasUnlockPrice()) {
        Logger::Error("碎片不足");
        return false;
    }
    SendRecord(UserUnlockCard2Server{card.key});
    Logger::Warning("发送解锁" + card.key);
    SDKManager::Log("UserUnlockCard", {{"Card", card.key}});
    return true;
}

}  // namespace

// --- The list of all cards

bool CollectWindow::CanShowCard(const SingleData& row) {
    return row.GetBool("CanUnlock") && !row.GetBool("DiscardState");
}

bool CollectWindow::CanShowCard(const CardDataGenerate& row) {
    // InitAllCardData asks the overload above, which also leaves out discarded rows.
    return row.m_CanUnlock;
}

void CollectWindow::InitAllCardData() {
    // Without player data the flag stays set, so a later call fills the list.
    if (!isNewPlayerData || !Player::GetUserData()) return;
    isNewPlayerData = false;
    allCard.clear();
    newCardNew.clear();
    const Ptr<DataTable> table = DataManager::GetData("CardData");
    for (const Ptr<CardDataGenerate>& row : DataGenerateManager<CardDataGenerate>::GetAllDataList()) {
        if (!CanShowCard((*table)[row->m_key])) continue;
        const Ptr<GameCardInfo> owned = Player::GetUserData()->GetUnlockedCard(row->m_key);
        // A card the player lacks gets a fresh GameCardInfo, so that it can be listed too.
        allCard.push_back(owned ? owned : MakePtr<GameCardInfo>(row->m_key));
        if (!owned) continue;
        owned->Init();
        // Treasures are never listed here, so no click could take them off the count again.
        if (owned->newCard && row->m_CardType != CardType::Treasure) ++newCardNew[row->m_Profession];
    }
}

// --- Opening and closing

// The name would cover the title on screens that aren't wide.
static void ShowPlayerName(bool isShown) {
    if (const auto bar = UIManager::GetUI<GamePlayerStateWindow>()) bar->ShowPlayerName(isShown);
}

void CollectWindow::OnOpen() {
    isOpen = true;
    ShowPlayerName(false);
    // Set directly, as ShowAll would list cards before a profession is selected.
    isShowAll = false;
    SetActive("Img_ShowAll", false);
    for (int i = 1; i <= c_qualityCount; ++i) {
        qualityItems.push_back(GetPart<QualityItem>(Concat("QualityItem", i)));
        qualityItems.back()->InitItem(this);
    }
    // Selects a tab and thereby fills the grid, so the filters above must be ready.
    CreateTabs();
    AddOnClickListener("Btn_ShowAll", {this, &CollectWindow::Btn_ShowAll});
    AddOnClickListener("Btn_Close", {this, &CollectWindow::Btn_Close});
    AddOnClickListener("Btn_ResolveAll", {this, &CollectWindow::Btn_ResolveAll});
    AddEventListener<LevelUpCard2Client>({this, &CollectWindow::OnCardLevel});
    AddEventListener<UserUnlockCardResult2Client>({this, &CollectWindow::OnCardUnlock});
    AddEventListener<UserResolveCard2Client>({this, &CollectWindow::OnUserResolveCard});
    AddEventListener<UserDebrisChange2Client>({this, &CollectWindow::UpdateAffordable});
    AddEventListener<UserData2Client>({this, &CollectWindow::RebuildCards});
    // The bar opens the store and the achievements above the collection, and both give cards.
    AddEventListener<OpenPackage2Client>({this, &CollectWindow::RebuildCards});
    AddEventListener<AchievementRewardGet2Client>({this, &CollectWindow::OnAchievementReward});
}

void CollectWindow::OnClose() {
    isOpen = false;
    ShowPlayerName(true);
    CleanUp();
    allCardUIItem.clear();
    cardsWithoutItem.clear();
    professionItems.clear();
    for (const Ref<QualityItem>& toggle : std::exchange(qualityItems, {}))
        toggle->ReleaseItem();
    // Otherwise the next opening would begin by deselecting a tab of this one.
    selectedProfession = nullptr;
    selectedQualityItem = nullptr;
}

// The last row's tab is on top, and selected.
void CollectWindow::CreateTabs() {
    for (const Ptr<ProfessionDataGenerate>& row :
         DataGenerateManager<ProfessionDataGenerate>::GetAllDataList()) {
        professionItems.push_back(CreateItem<ProfessionItem>("ProfessionItem", "ProfessionContent"));
        professionItems.back()->InitItem(row, this);
        professionItems.back()->GetGameObject()->SetAsFirstSibling();
    }
    if (!professionItems.empty()) SelectProfession(professionItems.back());
}

// After a change to all of them. The card that is open would be one of the old items.
void CollectWindow::RebuildCards() {
    if (const Ref<LevelUpCardWindow> window = UIManager::GetUI<LevelUpCardWindow>()) window->Close(false);
    InitALlCard();
}

// --- Filters

void CollectWindow::SelectProfession(const Ref<ProfessionItem>& tab) {
    // Tapping the selected tab again would only rebuild the same grid.
    if (tab == selectedProfession) return;
    if (selectedProfession) selectedProfession->SelectItem(false);
    selectedProfession = tab;
    tab->SelectItem(true);
    InitALlCard();
    SetText("Text_Title", Localize(tab->professionDataGenerate->m_Name));
}

void CollectWindow::SelectQuality(const Ref<QualityItem>& toggle) {
    // A second tap on the chosen quality removes the filter.
    selectedQualityItem = toggle == selectedQualityItem ? nullptr : toggle;
    for (const Ref<QualityItem>& item : qualityItems)
        item->SelectQuality(item == selectedQualityItem);
    InitALlCard();
}

void CollectWindow::ShowAll(bool isShow) {
    isShowAll = isShow;
    SetActive("Img_ShowAll", isShowAll);
    InitALlCard();
}

// selectedProfession must be set. Locked cards have a level below 0 and pass only with isShowAll;
// with no quality chosen, each quality passes.
bool CollectWindow::IsListed(GameCardInfo& card) const {
    const CardDataGenerate& row = *card.GetData();
    return row.m_Profession == selectedProfession->professionDataGenerate->m_key &&
           row.m_CardType != CardType::Treasure && (isShowAll || card.level >= 0) &&
           (!selectedQualityItem || row.m_qualityType == selectedQualityItem->cardQualityType);
}

// --- The grid

void CollectWindow::InitALlCard() {
    InitAllCardData();
    ClearCardItems();
    std::vector<size_t> listed;
    for (size_t i = 0; i < allCard.size(); ++i)
        if (IsListed(*allCard[i])) listed.push_back(i);
    // Cards of the same quality keep the order of allCard. Indices are sorted instead of cards,
    // because each item is also told its card's place in allCard.
    std::ranges::stable_sort(listed, {}, [](size_t i) { return allCard[i]->GetData()->m_qualityType; });
    for (const size_t i : listed)
        cardsWithoutItem.emplace_back(allCard[i], int(i));
    // The first batch comes at once, so the grid is not empty until the next frame.
    CreateSomeCardItems();
    // Judged by the filtered list, since the items may not all exist yet.
    SetActive("Text_Empty", listed.empty());
    Layout::RebuildNow(*GetGameObject("Content"));
    GetScrollRect("Scroll View")->SetVerticalNormalizedPosition(1);
    UpdateNewCardNumShow();
}

void CollectWindow::EachFrame() {
    if (!cardsWithoutItem.empty()) CreateSomeCardItems();
}

void CollectWindow::CreateSomeCardItems() {
    // 60 cards take three calls, with 25, 25 and 10 items.
    for (int count = 0; count < c_itemsAtOnce && !cardsWithoutItem.empty(); ++count) {
        const auto [card, index] = cardsWithoutItem.front();
        cardsWithoutItem.pop_front();
        const Ref<CardUIItem> item = CreateItem<CardUIItem>("CardUIItem", "Content");
        // Lets GetCardItem find the item when an answer names the card.
        allCardUIItem[card->key] = item;
        DrawCard(item, card, index);
    }
    if (cardsWithoutItem.empty()) CardUIItem::isFirstLoadCollectCard = false;
}

void CollectWindow::ClearCardItems() {
    // Cards still waiting from the last filter would otherwise be added to the new grid.
    cardsWithoutItem.clear();
    for (const auto& [key, item] : std::exchange(allCardUIItem, {}))
        DestroyItem(item);
}

void CollectWindow::DrawCard(const Ref<CardUIItem>& item, const Ptr<GameCardInfo>& card, int index) {
    item->InitCard(card, false, index, {this, &CollectWindow::ClickCard});
}

Ref<CardUIItem> CollectWindow::GetCardItem(const std::string& cardKey) const {
    const auto found = allCardUIItem.find(cardKey);
    return found == allCardUIItem.end() ? nullptr : found->second;
}

// The grid is not rebuilt, so an unlocked card keeps its place.
void CollectWindow::UpdateOnCardItem(const std::string& cardKey) {
    // The filters may have changed since the request, or the card may still wait in the queue;
    // either way it has no item to redraw.
    const Ref<CardUIItem> item = GetCardItem(cardKey);
    if (!item) return Logger::Warning("卡组中没有卡牌： " + cardKey);
    const Ptr<GameCardInfo> owned = Player::GetUserData()->GetUnlockedCard(cardKey);
    if (!owned) return Logger::Warning("我没有这张卡 " + cardKey);
    InitAllCardData();  // an unlock has made it stale
    DrawCard(item, owned, 0);
    Logger::Warning(Concat("更新卡牌", cardKey, "---", owned->level));
    UpdateNewCardNumShow();
    const Ref<LevelUpCardWindow> window = UIManager::GetUI<LevelUpCardWindow>();
    // While LevelUpCardWindow shows this card, its place in the grid stays hidden.
    item->ChangeRootActive(!window || !window->IsShowing(cardKey));
}

void CollectWindow::UpdateAffordable() {
    for (const auto& [key, item] : allCardUIItem)
        item->ChangeAffordable();
}

void CollectWindow::ChangeNewCardNum(int num, const Ref<ProfessionItem>& tab) {
    int& count = newCardNew[tab->professionDataGenerate->m_key];
    // A profession without an entry starts at 0, and taking one off there leaves 0. With num 0 the
    // count is only shown again, as UpdateNewCardNumShow does.
    count = std::max(count + num, 0);
    tab->ShowNewCardNum(count);
}

void CollectWindow::UpdateNewCardNumShow() {
    for (const Ref<ProfessionItem>& tab : professionItems)
        ChangeNewCardNum(0, tab);
}

// --- Requests

void CollectWindow::ClickCard(const Ptr<GameCardInfo>& card, const Ref<CardUIItem>& item) {
    AudioPlayManager::PlaySFX2D("UI_Paper1");
    LevelUpCardWindow::OpenWindow(item, m_uiRoot, false, {this, &CollectWindow::SelectCompleteCallBack});
    if (!card->newCard) return;
    // Marked as read without waiting for the server, so a second click sends nothing.
    card->newCard = false;
    SendRecord(UserReadCard2Server{card->key});
    item->ChangeNew(false);
    // The grid holds only cards of the selected profession, so the count to lower is that tab's.
    ChangeNewCardNum(-1, selectedProfession);
}

void CollectWindow::SelectCompleteCallBack(const Ptr<GameCardInfo>& card, const Ref<CardUIItem>& item) {
    // EatCard is read and cleared in one step, or the next level-up would use copies as well. If
    // nothing was sent, no answer will come, so the window is told below.
    if (SendUnlockOrLevelUp(*card, std::exchange(item->EatCard, false))) return;
    if (const Ref<LevelUpCardWindow> window = UIManager::GetUI<LevelUpCardWindow>()) window->OnRefused();
}

void CollectWindow::Btn_ResolveAll() {
    // One copy of each card is kept, so only a number above 1 leaves something to resolve.
    const bool hasSpares =
        std::ranges::any_of(Player::GetUserData()->cards, [](const auto& card) { return card->number > 1; });
    if (!hasSpares) return MiniHintWindow::ShowHint("UI/CollectWindow/NoSpares");
    NetErrorCodeWindow::OpenWindow(Localize("UI/CollectWindow/ResolveAll"),
                                   Localize("UI/CollectWindow/ResolveAllOK"),
                                   {Localize("UI/Public/Ok"), Localize("UI/Public/Cancel")},
                                   {[] { UserResolveCard2Service::SendMessage("", 1, true); }});
}

// --- Answers

void CollectWindow::OnCardLevel(const Ptr<LevelUpCard2Client>& answer) {
    if (answer->code != 0)
        Logger::Error(Concat(answer->cardKey, "升级失败", answer->code));
    else
        SDKManager::Log("UserLevelUpCard",
                        {{"Card", answer->cardKey}, {"Level", std::to_string(answer->level)}});
    // A level-up closes the window after 1 s and redraws the grid item after 1 + 0.6 = 1.6 s, an
    // unlock after 3 and 3.2 s.
    ShowResult(answer->cardKey, answer->code == 0, c_levelUpShowTime, c_levelUpRefreshDelay);
}

void CollectWindow::OnCardUnlock(const Ptr<UserUnlockCardResult2Client>& answer) {
    if (answer->code != 0) Logger::Error(Concat(answer->cardKey, "解锁失败", answer->code));
    ShowResult(answer->cardKey, answer->code == 0, c_unlockShowTime, c_unlockRefreshDelay);
}

void CollectWindow::ShowResult(const std::string& cardKey, bool isSuccess, float closeDelay,
                               float refreshDelay) {
    const Ref<LevelUpCardWindow> window = UIManager::GetUI<LevelUpCardWindow>();
    // If the player has closed the window or opened another card, there is no animation to wait
    // for.
    if (!window || !window->IsShowing(cardKey)) return UpdateOnCardItem(cardKey);
    if (isSuccess)
        window->PlaySuccessAnim();
    else
        window->OnRefused();
    window->CloseAfter(closeDelay);
    // The key is copied into the callback, as the answer may be gone when the timer fires. The
    // item is redrawn after a refusal too.
    Timer::DelayCallBack(this, closeDelay + refreshDelay, [this, cardKey] { UpdateOnCardItem(cardKey); });
}

void CollectWindow::OnAchievementReward(const Ptr<AchievementRewardGet2Client>& answer) {
    if (answer->code != 0) return;
    const auto reward = DataGenerateManager<AchievementRewardDataGenerate>::GetData(answer->rewardKey);
    // Other kinds of reward bring no card, so the grid can stay.
    if (reward->m_AwardType == UserRewardType::Card) RebuildCards();
}

void CollectWindow::OnUserResolveCard(const Ptr<UserResolveCard2Client>& answer) {
    if (answer->code != 0) return Logger::Error(Concat("UserResolveCard2Client error ==", answer->code));
    // Resolving copies of one card leaves the list unchanged; only what the player can pay for may
    // differ.
    if (!answer->batch) return UpdateAffordable();
    NetErrorCodeWindow::OpenWindow(
        Localize("UI/CollectWindow/ResolveResult"),
        Localize("UI/CollectWindow/ResolveContent", {answer->cardNumber, answer->debris}),
        {Localize("UI/Public/Ok")});
    // After a batch the copies of many cards may have changed, so a card that is open is closed as
    // well.
    RebuildCards();
}
