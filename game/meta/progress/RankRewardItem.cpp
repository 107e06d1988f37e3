#include "game/meta/progress/RankRewardItem.h"

#include "framework/ui/Window.h"
#include "game/model/player/PlayerRecords.h"

namespace {

// Unlike elsewhere, a pack goes by its kind here and a card has the picture of a pack.
std::pair<std::string, std::string> GetNameAndIcon(const UserRewardData& reward) {
    const UserRewardType type = reward.rewardType;
    switch (type) {
        case UserRewardType::Coin:
        case UserRewardType::Debris:
            return {UserRewardData::GetRewardTypeName(type, ""), UserRewardData::GetRewardTypeIcon(type, "")};
        case UserRewardType::CardPackage:
            return {Localize("UI/ShopWindow/" + reward.key),
                    UserRewardData::GetRewardTypeIcon(type, reward.key)};
        case UserRewardType::Card:
            return {Localize("UI/Public/Card") + UserRewardData::GetRewardTypeName(type, reward.key),
                    "CLT_UI_Package"};
        default:
            return {};
    }
}

}  // namespace

void RankRewardItem::InitItem(const Ptr<UserRewardData>& reward) {
    userRewardData = reward;
    RefreshShow();
}

void RankRewardItem::RefreshShow() {
    SetActive("Icon", false);
    SetActive("Num", bool(userRewardData));
    if (!userRewardData) return;
    const auto [name, icon] = GetNameAndIcon(*userRewardData);
    SetText("Num", Concat(userRewardData->number, " ", name));
    if (icon.empty()) return;
    SetActive("Icon", true);
    SetImageSprite("Icon", icon);
}
