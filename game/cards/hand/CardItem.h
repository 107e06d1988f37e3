#pragma once

#include <string>
#include <vector>

#include "base/Delegate.h"
#include "base/Ptr.h"
#include "base/Vectors.h"
#include "engine/input/PointerEventData.h"
#include "framework/resources/PoolObject.h"
#include "game/cards/hand/CardFace.h"
#include "game/cards/hand/CardTips.h"
#include "game/model/Enumerations.h"

class Collider;
class DataTable;
struct ClickCardEvent;
struct FightCardInfo;
struct GameCardInfo;
struct GoodsInfo;
struct PressCardEvent;
struct PutCardEvent;
enum class NoPutType;  // see FightStatus.h

// A pooled 3D card, in the hand of a fight or in a browser. Its status says how it moves and what the pointer
// does to it. It decides no rule: playing it is a request to the server.
//
// Set-up, motion and what it shows are in CardItem.cpp, the rest in CardInput.cpp, CardAnimations.cpp and
// cards/browser/BrowserCard.cpp.
class CardItem : public PoolObject,
                 public IPointerEnterHandler,
                 public IPointerExitHandler,
                 public IPointerDownHandler,
                 public IPointerUpHandler {
public:
    enum class CardStatus {
        DrawAnim,
        Hand,
        Drag,
        Used,  // dropped on the field, waiting for the server
        Creat,
        DisCard,     // burning or neutralized
        ToCemetery,  // flying to either pile
        ToHand,
        Consume,
        Select,
        Shop,
        OpenPackage,
        ManyCard,
        Trigger,
        Show,
        Free
    };
    using CostType = CardFace::CostType;
    using NoPutType = ::NoPutType;

    // Places in the space of the hand's root
    static constexpr Vector3 cardStartPos{15, 0, 17};
    static constexpr Vector3 cardCreatPos{0, 12, -10};
    static constexpr Vector3 c_showCreatPos{-14, 4.6f, 0};
    static constexpr Vector3 c_showStartPos{-9, 4.6f, 0};

    Ptr<FightCardInfo> cardInfo;
    int cardID = 0;
    CardStatus cardStatus = CardStatus::Hand;
    int index = 0;                     // its slot in the hand, or its entry in the browser's list
    bool isShow = true;                // face up
    Ptr<GameCardInfo> chooseCardInfo;  // the record that a browser card stands for
    Ref<GameObject> go_root;           // the body, which turns over
    CardFace face;

    // --- Set-up
    void Init(const Ptr<FightCardInfo>& info);
    void OnCreate() override;
    void OnRecycle() override;
    // Does nothing when it is in the pool already.
    void ReturnToPool();
    // Reads the card anew from the fight, or from the collection.
    void RefreshData(bool isFight);
    void RefreshData(const Ptr<GameCardInfo>& info);
    void ChangeCardData(const Ptr<FightCardInfo>& info);
    void ChangeCardData(const Ptr<GameCardInfo>& info);
    void HideRoot(bool hide);
    void InitIsShow(bool isFaceUp);
    // Despite its name it only switches the glow: the card's rotation decides whether the back is seen.
    void HideBack(bool hasGlow);
    void ChangeCollider(bool isOn);
    void SetColliderSize(bool isFight);
    void ChangeChooseShow(bool isChosen);

    // --- Where it moves to
    void ChangeAimPos(const Vector3& position) { aimPos = position; }
    void ChangeAimAngle(const Vector3& angles) { aimAngle = angles; }
    void ChangeAimScale(float scale) { aimScale = scale; }
    void ChangeIndex(int slot) { index = slot; }
    // Lets the body drift a little; call it every frame.
    void ResetAimPos_Swim();
    void LimitPosY();
    void SetCardPosZToHand();
    void ForwardEugle() {}

    // --- The pointer
    void OnPointerEnter(const PointerEventData& data) override;
    void OnPointerExit(const PointerEventData& data) override;
    void OnPointerDown(const PointerEventData& data) override;
    void OnPointerUp(const PointerEventData& data) override;
    void ClickCardEventListener(const Ptr<ClickCardEvent>& event);
    void BeginDrag(const PointerEventData& data);
    void StopDrag();
    void EndDrag();
    void BackToHand();
    // Whether releasing it now would play it.
    bool IsWillUse(bool showText);
    NoPutType IsCanUseInData(bool log);

    // --- What it shows
    void ChangeCardShow();
    static const Ptr<DataTable>& GetCardKeyData();
    static bool ContainsString(const std::vector<std::string>& list, const std::string& text);

    // --- Animations. Those that take the card away end with it back in the pool.
    // Stands still there until the next animation.
    void WaitAt(const Vector3& position);
    void EnterDrawStatus(const Vector3& deckPosition);
    void FinishDraw();
    void EnterCreatStatus();
    void EnterShowStatus();
    void TriggerCard();
    void LevelUp(const Ptr<FightCardInfo>& info);
    void Putted();
    void WillPutted() { Putted(); }
    void Discard();
    void ToCemetery();  // to the draw pile
    void Consume();
    void NeutralizeCard(const std::string& effectID);

    // --- In a browser
    void InitManyCard(const Ptr<GameCardInfo>& info, bool isFaceUp, PriceType price, CardStatus status);
    void InitManyCard(const Ptr<FightCardInfo>& info);
    void InitManayCard(const Ptr<FightCardInfo>& fightCard, const Ptr<GameCardInfo>& gameCard, bool isFaceUp,
                       PriceType price, CardStatus status);
    // Turns a face-down card over, with the sound and effect of its quality.
    void CardShowAnim();
    void CardHideAnim();
    // For the fixed rows of CardContainer, which nothing in the game fills.
    void InitSelect(const Ptr<GameCardInfo>& info);
    void InitShop(const Ptr<GoodsInfo>& goods);
    void SelectCard();
    void BuyCard();

private:
    void EachFrame() override;
    void SetUp(const Ptr<FightCardInfo>& info, CardStatus status, PriceType price, bool isFaceUp);
    bool IsInBrowser() const;
    void MoveToAim(float speed);
    void ScaleToAim(float speed);
    void SetDepth(float z);
    void UpdateInHand();

    void UpdateDrag();
    void HoldInHand();
    void FollowFinger();
    void KeepTouchAreaOnSlot();
    bool InputTrue() const;           // the finger is still down
    bool LimitPosYLastInput() const;  // it was last seen in the hand zone
    bool LimitPosYInput() const;      // both
    bool EndDragTimer();
    void ResetEndDragTimer();
    void SendPressCardEvent();
    void ShowWillUse();
    float GetMinAimPos() const;
    void LimitAimY();
    void KeepHeldHeight();
    static Vector3 MouseInputToCardLocalPosition(Vector2 point);
    void UpdateEugle();
    void LocalPosToAddCardLocalEugle(const Vector3& position, bool isUpright);
    void PreventRenderLayerBug();
    void SetCardRotateToHand();
    void TapInBrowser();

    void UpdateCardKeys();
    void UpdatePhycalNum();
    void FitTextsToStrip();
    // Darkens or fades the whole body.
    void SetShade(const Color& tint);

    void UpdateCreat();
    void FlyToHand();
    void LandInHand();
    void UpdateShow();
    void PutToFar();
    void Pulse(float growTime, float shrinkTime, const CallBack<>& onEnd);
    void FlyToDiscardPile(float angle);
    void FlyToPile(const Vector3& pile, const Vector3& control, float angle);
    Routine FadeTo(Color tint, float delay, float time);
    void UsedCardCallBack();
    void DiscardCallBack();
    static void DiscardCallBack2(const Ref<GameObject>& burn);
    void ToCemeteryCallBack();

    inline static bool isMouseDrag = false;
    inline static bool isDragInHand = false;   // the finger is browsing the hand at the bottom of the screen
    inline static Ref<CardItem> releasedCard;  // while it raises its ClickCardEvent
    inline static Vector3 c_cemeteryPos{0, 0, 0};
    inline static Vector3 c_deckPos{0, 0, 0};

    // Set by the template
    Ref<GameObject> go_Keys;
    Ref<GameObject> go_back;
    Ref<GameObject> go_choose;

    Ref<Collider> boxCollider2D;
    CardTips tips;
    CostType costType = CostType::Normal;
    Color shade;

    Vector3 aimPos{0, 0, 0};
    Vector3 aimAngle{0, 0, 0};
    float aimScale = 1;
    Vector3 l_angle{0, 0, 0};  // how it leans while it is dragged
    Vector3 lastPos{0, 0, 0};
    Vector3 swimOffset{0, 0, 0};
    float swimTimer = 0;
    float creatTimer = 0;
    float showTimer = 0;
    CardStatus statusBeforeTrigger = CardStatus::Hand;
    Ref<GameObject> go_consume;
    Ref<GameObject> go_ShowEFX;

    int finger = 0;  // the pointer that drags it
    Vector2 fingerPosition{0, 0};
    float handZone = 0;  // below this height the finger browses the hand
    float endDragTimer = 0;
    bool isSendPressCardEvent = false;
    Ptr<PutCardEvent> putCardEvent;
    Ptr<ClickCardEvent> clickCardEvent;
    Ptr<PressCardEvent> pressCardEvent;

    Ptr<GameCardInfo> gameCardInfo;  // in the row to choose from
    Ptr<GoodsInfo> goodInfo;         // in the shop's row

    BOOST_DESCRIBE_CLASS(CardItem, (PoolObject), (go_root, face), (), (go_Keys, go_back, go_choose))
};
