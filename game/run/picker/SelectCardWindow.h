#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "framework/ui/FadingWindow.h"
#include "game/cards/hand/CardContainer.h"
#include "game/cards/lists/CardPicker.h"
#include "game/flow/services/AdvertOffer.h"
#include "game/run/changes/FlightSource.h"

struct ADPlayData;
struct FightCardInfo;
struct GameCardInfo;

// Lets the player pick some cards from a list: for rewards, shops, bonfires, events and fights. Open it in
// the current status and call Init. It reports the picks once and then closes itself.
class SelectCardWindow : public FadingWindow, public CardPicker, public FlightSource {
public:
    using Cards = std::vector<Ptr<GameCardInfo>>;
    // The picks in the order they were made, and whether they are fewer than the minimum.
    using CompleteCallBack = CallBack<const Cards&, bool>;

    CardContainer::ManyCardType manyCardType = CardContainer::ManyCardType::Normal;

    // The title is a key below "UI/SelectCardWindow/"; a "|" in its text stands for the count.
    void Init(const Cards& cards, int min, int max, bool l_canCancel, const CompleteCallBack& callBack,
              CardContainer::ManyCardType l_manyCardType, const std::optional<std::string>& l_title = {},
              const Ptr<ADPlayData>& aDPlayData = nullptr);
    void Init(const std::vector<Ptr<FightCardInfo>>& cards, int min, int max, bool l_canCancel,
              const CompleteCallBack& callBack, CardContainer::ManyCardType l_manyCardType,
              const std::optional<std::string>& l_title = {});
    using UIBase::Init;

    // When the picks are full, the oldest one is dropped.
    bool SelectOneCard(const Ref<CardUIItem>& item) override;
    void SelectComplete();

    // Hides the card with that key, so that a flying copy can take its place, and returns its UI position.
    Vector3 GetCardPackagePos(const std::string& key);
    std::optional<FlightStart> GetCardFlightStart(const std::string& key) override {
        return FlightStart{GetCardPackagePos(key)};
    }
    // Whether a reward card is above the level that the collection has of it.
    bool IsLevelUped(const Ptr<GameCardInfo>& card) const;
    const std::vector<Ref<CardUIItem>>& GetCardItems() const { return cardUIItems; }

    void OnOpen() override;
    void OnClose() override;
    Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;

private:
    void EachFrame() override;
    void ClearCards();
    void BuildCards(const Cards& cards);
    void OnTapped(const Ptr<GameCardInfo>& card, const Ref<CardUIItem>& item);
    void UpdateTexts();
    void SetShowState(bool isFightShown);

    std::vector<Ref<CardUIItem>> cardUIItems;
    std::map<Ptr<GameCardInfo>, Ref<CardUIItem>> gameCardInfos;  // the picks and their items
    Cards gameCardInfos2;                                        // the picks, oldest first
    CompleteCallBack selectCompleteCallBack;
    int selectCount = 0;
    int selectCount_min = 0;
    bool canCancel = false;
    bool seleced = false;  // the picks have been reported
    std::string title;
    AdvertOffer advert{"refreshcard", "AD_FightFinishSelectCard", "UI/SelectCardWindow/AD"};
    bool isShowArrow = false;
    bool isArrowUp = false;
    bool isShowBtn = false;  // the picker is hidden to show the fight behind it
};
BOOST_DESCRIBE_STRUCT(SelectCardWindow, (FadingWindow), ())
