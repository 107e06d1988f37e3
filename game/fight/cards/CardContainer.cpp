/*
 * Gives access to the one CardContainer of the scene and keeps the flag that says whether cards
 * may be drawn. GetInstance finds the component and remembers it, WhenCreated looks up the root
 * object of the fight, and GetPriceText passes on to the free function of that name. The other
 * methods have empty bodies or return a fixed default, apart from GetChooseCards, which hands out
 * the stored list.
 */
#include "game/fight/cards/CardContainer.h"

#include "base/Logger.h"
#include "engine/render/Camera.h"
#include "engine/scene/Scene.h"
#include "game/fight/cards/CardItem.h"
#include "game/model/cards/PriceText.h"

// The scene is searched only while no container is remembered. If the search finds none, an error
// is logged and the empty Ref is returned, so the next call searches again.
auto CardContainer::GetInstance() -> Ref<CardContainer> {
    if (!cardContainer) cardContainer = Scene::FindComponent<CardContainer>();
    if (!cardContainer) Logger::Error("=======CardContainer Miss=====");
    return cardContainer;
}

auto CardContainer::GetPriceText(PriceType type) -> std::string {
    // The leading :: picks the free function. Without it the method would call itself without end.
    return ::GetPriceText(type);
}

auto CardContainer::StopDrawCard(bool stop) -> void {
    // Saved before the flag changes, so l_canDrawCard holds the state before the latest call. From
    // true, StopDrawCard(true) leaves true here and false in canDrawCard; a second
    // StopDrawCard(true) makes both false.
    l_canDrawCard = canDrawCard;
    canDrawCard = !stop;
}

auto CardContainer::Init() -> void {}

auto CardContainer::Relese() -> void {}

auto CardContainer::ShowHandRoot(bool) -> void {}

auto CardContainer::DrawCard(const Ptr<FightCardInfo>&) -> void {}

auto CardContainer::CreatCard(const Ptr<FightCardInfo>&, CreateCardPosition) -> void {}

auto CardContainer::ShowCard(const Ptr<FightCardInfo>&) -> void {}

auto CardContainer::LevelUp(const Ptr<FightCardInfo>&) -> void {}

auto CardContainer::UseCard(const Ptr<FightCardInfo>&, bool) -> void {}

auto CardContainer::WillUseCard(const Ptr<FightCardInfo>&) -> void {}

auto CardContainer::UsedFail(const Ptr<FightCardInfo>&) -> void {}

auto CardContainer::NeutralizeCard(const Ptr<FightCardInfo>&, const std::string&) -> void {}

auto CardContainer::DisCard(const Ptr<FightCardInfo>&) -> void {}

auto CardContainer::ConsumeCard(const Ptr<FightCardInfo>&) -> void {}

auto CardContainer::TriggerCard(const Ptr<FightCardInfo>&) -> void {}

auto CardContainer::RefreshData(const Ptr<FightCardInfo>&) -> void {}

auto CardContainer::FinishAnim() -> void {}

// The result is an empty Ref for any argument, so test it before use.
auto CardContainer::FindHandCard(int) const -> Ref<CardItem> {
    return {};
}

// False whatever the argument, in line with FindHandCard, which finds no card either.
auto CardContainer::HaveTheCardInHand(int) const -> bool {
    return {};
}

auto CardContainer::IsOnHandInFightData(int) const -> bool {
    return {};
}

auto CardContainer::AllBackToHand() -> void {}

auto CardContainer::PutCardEventListener(const Ptr<PutCardEvent>&) -> void {}

auto CardContainer::ChangeDragingCardItem(const Ref<CardItem>&) -> void {}

auto CardContainer::AddToHandCardList(const Ref<CardItem>&) -> void {}

auto CardContainer::RemoveHandItem(int, const std::string&, bool) -> void {}

auto CardContainer::RemoveCreatCardList(const Ref<CardItem>&) -> void {}

auto CardContainer::RemoveShowCardList(const Ref<CardItem>&) -> void {}

auto CardContainer::ForgetCard(const Ref<CardItem>&) -> void {}

auto CardContainer::SetAllHandCardNum(int) -> void {}

auto CardContainer::SetAllShowCardNum(int) -> void {}

auto CardContainer::SetNowClickCardIndex(int) -> void {}

auto CardContainer::CalculateCardCenter() const -> float {
    return {};
}

// A default Vector3, whatever the index; the tilt and the centre are 0 in the same way.
auto CardContainer::CalculateCardPosInHand(int) const -> Vector3 {
    return {};
}

auto CardContainer::CalculateCardTilt(int) const -> float {
    return {};
}

auto CardContainer::CalculateCreatCardCenter() const -> float {
    return {};
}

auto CardContainer::CalculateCardPosInCreat(int, int) const -> Vector3 {
    return {};
}

// This and the two methods below return 0 for any number of cards, so don't divide by the result.
auto CardContainer::GetNowWidthBase(int) -> float {
    return {};
}

auto CardContainer::GetNowYStepBase(int) -> float {
    return {};
}

auto CardContainer::GetNowRotateBase(int) -> float {
    return {};
}

auto CardContainer::InitManyCard(const Cards&, const ChooseCallBack&, int, bool, PriceType, ManyCardType)
    -> void {}

auto CardContainer::InitManyCard(const std::vector<Ptr<FightCardInfo>>&, const ChooseCallBack&, int) -> void {
}

auto CardContainer::ReceiveManyItems() -> void {}

auto CardContainer::ChooseCard(const Ref<CardItem>&) -> void {}

auto CardContainer::ChooseCardEnd() const -> bool {
    return {};
}

// Returns the member itself and not a copy: the reference shows later changes to the list and must
// not outlive it.
auto CardContainer::GetChooseCards() -> const Cards& {
    return cardInfos;
}

auto CardContainer::OnChooseComplete(bool) -> void {}

// The result is false for each quality.
auto CardContainer::ChangeQualityFilter(CardQualityType) -> bool {
    return {};
}

auto CardContainer::SetIsBackCardNum(int) -> void {}

auto CardContainer::ShowBtns(bool) -> void {}

auto CardContainer::UpdateCardItemShow(const Ptr<GameCardInfo>&) -> void {}

auto CardContainer::UpdateAllCardItemShow() -> void {}

auto CardContainer::InitSelectCard(SelectCardWindow*) -> void {}

auto CardContainer::CreatSelectCard(const Ptr<GameCardInfo>&) -> void {}

auto CardContainer::ResetSelectCardPos() -> void {}

auto CardContainer::ReleaseSelectCard() -> void {}

auto CardContainer::InitShopCard(const Ref<ShopWindow>&) -> void {}

auto CardContainer::UpdateShopCards() -> void {}

auto CardContainer::CreatShopCard(const Ptr<GoodsInfo>&) -> void {}

auto CardContainer::ResetShopCardPos() -> void {}

auto CardContainer::BuyCard(const Ptr<GoodsInfo>&) -> void {}

auto CardContainer::ReleaseShopCard() -> void {}

void CardContainer::EachFrame() {}

void CardContainer::WhenCreated() {
    // Found by its name, so the child has to be called "root_fight" in the container's object.
    tr_rootFight = GetGameObject()->FindChild("root_fight");
}
