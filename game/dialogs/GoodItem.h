#pragma once

#include <string>

#include "framework/ui/UIBase.h"
#include "game/model/player/PlayerRecords.h"

class CardUIItem;

// One reward in a row of them: its picture with the amount, a relic with its name, or a whole card. A tap on
// a relic explains it.
class GoodItem : public UIBase {
public:
    // One in the dialog's row for each reward. What can't be shown, such as a card that only a newer build
    // knows, is logged and left out.
    static void CreateAll(UIBase& dialog, const std::string& row,
                          const std::vector<Ptr<UserRewardData>>& rewards, bool isExplained);

    void InitItem(const Ptr<UserRewardData>& userRewardData);
    // With its amount, whatever its kind, and without the explanation.
    void ShowAmount(const UserRewardData& reward);
    // The icon of a card is its key.
    void InitItem(const std::string& rewardName, const std::string& icon, bool isCard, int num);
    void InitItem(const std::string& rewardName, const std::string& icon, bool isCard,
                  const std::string& num);

    void OnUIDestroy() override;
    void OnClick();

private:
    void InitCard(const std::string& rewardName, const std::string& key);

    Ref<CardUIItem> cardUIItem;
    std::string describe;
    std::string name;
};
BOOST_DESCRIBE_STRUCT(GoodItem, (UIBase), ())
