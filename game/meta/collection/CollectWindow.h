#pragma once

#include <deque>
#include <map>
#include <string>
#include <vector>

#include "framework/ui/SlidingWindow.h"

class CardUIItem;
class ProfessionItem;
class QualityItem;
class SingleData;
struct CardDataGenerate;
struct GameCardInfo;
struct AchievementRewardGet2Client;
struct LevelUpCard2Client;
struct UserResolveCard2Client;
struct UserUnlockCardResult2Client;

// The player's collection: the cards of one profession in a grid, filtered by quality and ownership. A tap
// opens LevelUpCardWindow; this window sends what the player confirms there.
class CollectWindow : public SlidingWindow {
public:
    inline static bool isOpen = false;  // set by whoever opens it

    // Marks the list of all cards as stale; the next InitAllCardData rebuilds it.
    static void ReSetNewPlayer() { isNewPlayerData = true; }
    static void InitAllCardData();
    // Whether the row belongs to the collection.
    static bool CanShowCard(const SingleData& row);
    // Whether the card shows its own picture. Nothing in the game calls it: the cards read their row.
    static bool CanShowCard(const CardDataGenerate& row);

    // --- Filters
    void SelectProfession(const Ref<ProfessionItem>& tab);
    void SelectQuality(const Ref<QualityItem>& toggle);
    void ShowAll(bool isShow);
    void Btn_ShowAll() { ShowAll(!isShowAll); }

    // --- The grid
    void InitALlCard();
    void UpdateOnCardItem(const std::string& cardKey);
    // Null if the card is not listed. A long list gets its items over several frames.
    Ref<CardUIItem> GetCardItem(const std::string& cardKey) const;
    void ChangeNewCardNum(int num, const Ref<ProfessionItem>& tab);
    void UpdateNewCardNumShow();

    // --- Requests and their answers
    void ClickCard(const Ptr<GameCardInfo>& card, const Ref<CardUIItem>& item);
    void SelectCompleteCallBack(const Ptr<GameCardInfo>& card, const Ref<CardUIItem>& item);
    void Btn_ResolveAll();
    void OnCardLevel(const Ptr<LevelUpCard2Client>& answer);
    void OnCardUnlock(const Ptr<UserUnlockCardResult2Client>& answer);
    void OnUserResolveCard(const Ptr<UserResolveCard2Client>& answer);

    void Btn_Close() { Close(); }
    void OnOpen() override;
    void OnClose() override;
    void EachFrame() override;

private:
    void CreateTabs();
    bool IsListed(GameCardInfo& card) const;
    void CreateSomeCardItems();
    void ClearCardItems();
    void DrawCard(const Ref<CardUIItem>& item, const Ptr<GameCardInfo>& card, int index);
    void UpdateAffordable();
    void RebuildCards();
    void OnAchievementReward(const Ptr<AchievementRewardGet2Client>& answer);
    void ShowResult(const std::string& cardKey, bool isSuccess, float closeDelay, float refreshDelay);

    // In table order: the player's own card where it is owned, else one of level -1.
    inline static std::vector<Ptr<GameCardInfo>> allCard;
    inline static bool isNewPlayerData = true;
    inline static std::map<std::string, int> newCardNew;  // unseen cards by profession

    std::map<std::string, Ref<CardUIItem>> allCardUIItem;
    std::deque<std::pair<Ptr<GameCardInfo>, int>> cardsWithoutItem;  // each with its place in allCard
    std::vector<Ref<ProfessionItem>> professionItems;
    std::vector<Ref<QualityItem>> qualityItems;
    Ref<ProfessionItem> selectedProfession;
    Ref<QualityItem> selectedQualityItem;  // null shows all qualities
    bool isShowAll = false;                // also lists the cards that are not owned
};
BOOST_DESCRIBE_STRUCT(CollectWindow, (SlidingWindow), ())
