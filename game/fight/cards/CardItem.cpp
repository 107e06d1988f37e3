/*
 * Defines the card's operations, from set-up and pointer handling to playing and discarding, with
 * bodies that neither read their arguments nor change the card. The few that return something give
 * a fixed default result, whatever they are passed. So no call here depends on an earlier one, and
 * callers may make them in any order.
 */
#include "game/fight/cards/CardItem.h"

#include "base/Logger.h"
#include "engine/render/Camera.h"
#include "engine/scene/Scene.h"
#include "game/model/cards/PriceText.h"

auto CardItem::Init(const Ptr<FightCardInfo>&) -> void {}

auto CardItem::OnRecycle() -> void {}

auto CardItem::RefreshData(bool) -> void {}

auto CardItem::RefreshData(const Ptr<GameCardInfo>&) -> void {}

auto CardItem::ChangeCardData(const Ptr<FightCardInfo>&) -> void {}

auto CardItem::ChangeCardData(const Ptr<GameCardInfo>&) -> void {}

auto CardItem::HideRoot(bool) -> void {}

auto CardItem::InitIsShow(bool) -> void {}

auto CardItem::HideBack(bool) -> void {}

auto CardItem::ChangeCollider(bool) -> void {}

auto CardItem::SetColliderSize(bool) -> void {}

auto CardItem::ChangeChooseShow(bool) -> void {}

auto CardItem::ResetAimPos_Swim() -> void {}

auto CardItem::LimitPosY() -> void {}

auto CardItem::SetCardPosZToHand() -> void {}

auto CardItem::OnPointerEnter(const PointerEventData&) -> void {}

auto CardItem::OnPointerExit(const PointerEventData&) -> void {}

auto CardItem::OnPointerDown(const PointerEventData&) -> void {}

auto CardItem::OnPointerUp(const PointerEventData&) -> void {}

auto CardItem::ClickCardEventListener(const Ptr<ClickCardEvent>&) -> void {}

auto CardItem::BeginDrag(const PointerEventData&) -> void {}

auto CardItem::StopDrag() -> void {}

auto CardItem::EndDrag() -> void {}

auto CardItem::BackToHand() -> void {}

// Empty braces value-initialise the bool, so the answer is false for either argument.
auto CardItem::IsWillUse(bool) -> bool {
    return {};
}

// Value-initialised as well: for an enumeration that means the value zero.
auto CardItem::IsCanUseInData(bool) -> NoPutType {
    return {};
}

auto CardItem::ChangeCardShow() -> void {}

auto CardItem::ChangePrice(PriceType, int) -> void {}

auto CardItem::ChangePrice(bool, int, PriceType) -> void {}

auto CardItem::SetPhyNumColor(bool, CostType) -> void {}

// The result is a reference, so the pointer behind it has static storage; a plain local would be
// gone before the caller could read it. It is built at the first call, and every later call
// returns the same object.
auto CardItem::GetCardKeyData() -> const Ptr<DataTable>& {
    static const Ptr<DataTable> table;
    return table;
}

// Neither argument is read, so the answer is false for an empty list and for a filled one.
auto CardItem::ContainsString(const std::vector<std::string>&, const std::string&) -> bool {
    return {};
}

auto CardItem::EnterDrawStatus(const Vector3&) -> void {}

auto CardItem::FinishDraw() -> void {}

auto CardItem::EnterCreatStatus() -> void {}

auto CardItem::EnterShowStatus() -> void {}

auto CardItem::TriggerCard() -> void {}

auto CardItem::LevelUp(const Ptr<FightCardInfo>&) -> void {}

auto CardItem::Putted() -> void {}

auto CardItem::Discard() -> void {}

auto CardItem::ToCemetery() -> void {}

auto CardItem::Consume() -> void {}

auto CardItem::NeutralizeCard(const std::string&) -> void {}

auto CardItem::InitManyCard(const Ptr<GameCardInfo>&, bool, PriceType, CardStatus) -> void {}

auto CardItem::InitManyCard(const Ptr<FightCardInfo>&) -> void {}

auto CardItem::InitManayCard(const Ptr<FightCardInfo>&, const Ptr<GameCardInfo>&, bool, PriceType, CardStatus)
    -> void {}

auto CardItem::InitSelect(const Ptr<GameCardInfo>&) -> void {}

auto CardItem::InitShop(const Ptr<GoodsInfo>&) -> void {}

auto CardItem::SelectCard() -> void {}

auto CardItem::BuyCard() -> void {}

auto CardItem::CardShowAnim() -> void {}

auto CardItem::CardHideAnim() -> void {}

void CardItem::EachFrame() {}
