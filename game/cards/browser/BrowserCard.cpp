// A 3D card outside of fights: it stands in a row, where a tap chooses it, buys it or turns it over.
#include <array>

#include "framework/resources/GameObjectManager.h"
#include "framework/ui/Window.h"
#include "framework/ui/camera/CameraShaker.h"
#include "framework/ui/camera/CameraShakerManager.h"
#include "game/cards/browser/AllCardBg.h"
#include "game/cards/hand/CardContainer.h"
#include "game/cards/hand/CardItem.h"
#include "game/model/fight/FightCardInfo.h"
#include "game/model/player/Player.h"
#include "game/model/rows/CardRows.h"
#include "game/model/run/RoomData.h"

namespace {

using ManyCardType = CardContainer::ManyCardType;

// The price changes a third of the way into the turn. OutCubic has by then covered about 70
// percent of the angle, so a card that began at 180 degrees stands near 53 and already shows its
// face.
constexpr float c_revealTime = 1.5f;
constexpr float c_priceDelay = 0.5f;
constexpr float c_hideTime = 1;

// What turning over a card of one quality sounds and looks like. The shake is the strength before
// Shake applies its gain.
struct Reveal {
    const char* sound;
    const char* effect;
    float shake;
};
// In the order of CardQualityType
constexpr std::array<Reveal, 4> c_reveals{{{"SFX_UI_ShowCardWhite", "EFX_Card_WhiteFrame", 0},
                                           {"SFX_UI_ShowCardBlue", "EFX_Card_BlueFrame", 0.25f},
                                           {"SFX_UI_ShowCardPurple", "EFX_Card_PurpleFrame", 2},
                                           {"SFX_UI_ShowCardGold", "EFX_Card_GoldFrame", 4}}};

// The gain brings the table's 4 for gold down to 0.4 and its 2 for purple to 0.2. A camera without
// a shaker is passed over, so the reveal itself doesn't depend on one.
void Shake(const std::string& camera, float strength, float fadeInTime, const Vector3& influence) {
    constexpr float roughness = 60, fadeOutTime = 0.4f;
    constexpr float gain = 0.1f;  // at full strength a golden card would throw the row off the screen
    if (const Ref<CameraShaker> shaker = CameraShakerManager::GetCameraShaker(camera))
        shaker->ShakeOnce(strength * gain, roughness, fadeInTime, fadeOutTime, influence, {0, 0, 0});
}

}  // namespace

// --- Set-up

void CardItem::InitManyCard(const Ptr<GameCardInfo>& info, bool isFaceUp, PriceType price,
                            CardStatus status) {
    // Init comes first, so that the fight card is built from initialised data.
    info->Init();
    InitManayCard(MakePtr<FightCardInfo>(info), info, isFaceUp, price, status);
}

// The reverse of the overload above: the fight card is given and the game card is made from it.
// Such cards are always face up and without a price.
void CardItem::InitManyCard(const Ptr<FightCardInfo>& info) {
    InitManayCard(info, MakePtr<GameCardInfo>(info), true, PriceType::None, CardStatus::ManyCard);
}

void CardItem::InitManayCard(const Ptr<FightCardInfo>& fightCard, const Ptr<GameCardInfo>& gameCard,
                             bool isFaceUp, PriceType price, CardStatus status) {
    // This is the card that the browser records on a tap and later hands to the callback; the
    // fight card serves the display.
    chooseCardInfo = gameCard;
    SetUp(fightCard, status, price, isFaceUp);
}

void CardItem::InitSelect(const Ptr<GameCardInfo>& info) {
    info->Init();
    gameCardInfo = info;
    SetUp(MakePtr<FightCardInfo>(info), CardStatus::Select, PriceType::None, true);
    GetGameObject()->SetLocalScale(Vector3(1.5f));
}

void CardItem::InitShop(const Ptr<GoodsInfo>& goods) {
    goodInfo = goods;
    SetUp(MakePtr<FightCardInfo>(goods->card), CardStatus::Shop, PriceType::Money, true);
    face.ChangePrice(true, goods->money, PriceType::Money);
}

// --- Taps

void CardItem::TapInBrowser() {
    // The drag flag has to be read before EndDrag, which clears it. Otherwise the release after a
    // scroll would count as a tap.
    const Ref<CardContainer> browser = CardContainer::GetInstance();
    const bool wasScrolled = browser->allCardBg->isDraged;
    browser->allCardBg->EndDrag();
    GetGameObject()->SetLocalScale({1, 1, 1});
    // Cards of the two fixed rows act on every tap; only the browser's own row ignores a release
    // that ends a scroll.
    if (cardStatus == CardStatus::Select) return SelectCard();
    if (cardStatus == CardStatus::Shop) return BuyCard();
    if (wasScrolled) return;

    // A face-up card is chosen, except a Disturb card in the shop, which can't be picked. A
    // face-down one ends a mini game's choice at once, and in the other modes it is turned over.
    if (isShow) {
        const bool isCurse = cardInfo->GetData()->m_CardType == CardType::Disturb;
        if (!isCurse || browser->manyCardType != ManyCardType::Shop) browser->ChooseCard(this);
    } else if (browser->manyCardType == ManyCardType::MiniGame) {
        browser->ChooseCard(this);
        // The choice must be recorded before it is completed. The callback may close the browser
        // and give this card back, so nothing may touch the card afterwards.
        browser->OnChooseComplete(true);
    } else {
        CardShowAnim();
    }
}

void CardItem::SelectCard() {
    CardContainer::GetInstance()->SelectCard(gameCardInfo);
}

void CardItem::BuyCard() {
    // Exactly enough money will do: with 50 in hand a price of 50 goes through and 51 is refused.
    if (Player::GetGameData()->roleInfo->money < goodInfo->money) return Logger::Warning("金币不足");
    CardContainer::GetInstance()->BuyCard(goodInfo);
}

// --- Turning over

void CardItem::CardShowAnim() {
    // The flag is set as the turn begins, so a second call does nothing and the card is counted
    // only once. A tap during the turn already chooses the card.
    if (std::exchange(isShow, true)) return;
    const Reveal& reveal = c_reveals.at(size_t(cardInfo->GetData()->m_qualityType));
    AudioPlayManager::PlaySFX2D(reveal.sound);
    // The effect of an earlier reveal goes back to the pool before its reference is overwritten.
    GameObjectManager::DestroyGameObjectByPool(go_ShowEFX);
    go_ShowEFX = GameObjectManager::CreateGameObjectByPool(reveal.effect, go_root);
    go_ShowEFX->SetLocalPosition({0, 0, 0});
    go_ShowEFX->SetLocalScale({1, 1, 1});
    go_ShowEFX->SetLocalEulerAngles({0, 0, 0});
    Shake("CardCamera", reveal.shake, 0.2f, Vector3(2));
    Shake("UICamera", reveal.shake, 0.4f, Vector3(100));

    Timer::DelayCallBack(this, c_priceDelay,
                         [this] { face.ChangePrice(*cardInfo, PriceType::Debris, cardInfo->openInfo); });
    // Counting waits for the end of the turn, so the buttons of a pack don't appear while its last
    // card is still turning. A pack of five starts at 5, and the fifth turn to end brings it to 0.
    const auto countRevealed = [] {
        const Ref<CardContainer> browser = CardContainer::GetInstance();
        browser->SetIsBackCardNum(browser->GetIsBackCardNum() - 1);
    };
    AnimSystem::Rotation(go_root, std::optional<Vector3>(), Vector3(0, 0, 0),
                         {.time = c_revealTime, .interp = InterpType::OutCubic, .callBack = countRevealed});
}

// The card counts as face up until the turn back has ended; only then can CardShowAnim reveal it
// again.
void CardItem::CardHideAnim() {
    AnimSystem::Rotation(go_root, std::optional<Vector3>(), Vector3(0, 180, 0),
                         {.time = c_hideTime, .callBack = [this] { isShow = false; }});
}
