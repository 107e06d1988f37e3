#include "game/meta/collection/LevelUpCardWindow.h"

#include "engine/render/Screen.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/ui/Window.h"
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/meta/collection/CardPrices.h"
#include "game/meta/collection/FullScreenEFXItem.h"
#include "game/model/player/Player.h"
#include "game/model/records/CollectionRecords.h"
#include "game/model/records/LoginRecords.h"
#include "game/model/rows/CardRows.h"

namespace {

constexpr int c_describeSize = 36;
constexpr float c_flyTime = 0.3f;
constexpr float c_stepTime = 0.2f;
constexpr float c_flashDelay = 0.5f;  // from the start of an effect to its flash, which hides the change
constexpr float c_answerTimeout = 15;
// Where the holder of the current card moves before the upgrade effect plays over it.
const Vector3 c_upgradePosition(376, 23, 0);

struct QualityEffects {
    const char* upgrade;
    const char* unlock;
};

// Any quality without a case of its own gets the white effects.
QualityEffects GetEffects(CardQualityType quality) {
    switch (quality) {
        case CardQualityType::Blue:
            return {"EFX_UI_CardUpgrade_Blue", "EFX_UI_CardUnlock_Blue"};
        case CardQualityType::Purple:
            return {"EFX_UI_CardUpgrade_Purple", "EFX_UI_CardUnlock_Purple"};
        case CardQualityType::Golden:
            return {"EFX_UI_CardUpgrade_Gold", "EFX_UI_CardUnlock"};
        default:
            return {"EFX_UI_CardUpgrade_White", "EFX_UI_CardUnlock_White"};
    }
}

// Measures along one side, from corner 0 to corner 1. World units include the scale of all
// parents, so rects from different lists can be compared.
float GetWorldHeight(const RectTransform& rect) {
    const std::array<Vector3, 4> corners = rect.GetWorldCorners();
    return corners[1].y - corners[0].y;
}

}  // namespace

// --- Opening and closing

void LevelUpCardWindow::OpenWindow(const Ref<CardUIItem>& item, const Ref<GameObject>& cardRoot, bool isRun,
                                   const CardUIItem::SelectCallBack& callBack) {
    // While the window is open, another call is ignored and its callback is dropped.
    if (UIManager::GetUI<LevelUpCardWindow>()) return;
    ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<LevelUpCardWindow>()->InitCard(item, cardRoot,
                                                                                           isRun, callBack);
}

void LevelUpCardWindow::OnInit() {
    // These places are read before any animation moves the holders. OnOpen puts the holders back
    // there, and the animations use them as end points.
    oldCardEndPos = GetPosition("CardUIItem", true);
    newCardEndPos = GetPosition("CardUIItem2", true);
    lockCardEndPos = GetPosition("CardUIItem3", true);
    arrowPos = GetPosition("Img_Arrow", true);
    panel.OnPayDebris = {this, &LevelUpCardWindow::BtnOK};
    panel.OnPayCopies = {this, &LevelUpCardWindow::LevelUpEat};
    panel.OnResolve = {this, &LevelUpCardWindow::ResolveCard};
    panel.OnSwitching = {this, &LevelUpCardWindow::ShowLevelUpPair};
}

void LevelUpCardWindow::OnOpen() {
    // The three cards are created together at the first opening and then reused, so checking one
    // of them is enough.
    if (!oldCard) {
        oldCard = CardUIItem::CreateInHolder(*this, "CardUIItem", GetUIID() + 1, c_describeSize);
        newCard = CardUIItem::CreateInHolder(*this, "CardUIItem2", GetUIID() + 2, c_describeSize);
        lockCard = CardUIItem::CreateInHolder(*this, "CardUIItem3", GetUIID() + 3, c_describeSize);
    }
    // ShowLevelUpPair may have left this card in the centre holder when the window last closed.
    oldCard->GetGameObject()->SetParent(GetGameObject("CardUIItem"), false);
    for (const Ref<CardUIItem>& own : {oldCard, newCard, lockCard}) {
        own->ResetSizePos();
        own->GetGameObject()->SetLocalScale(Vector3(1));
    }
    const std::pair<const char*, Vector3> holders[] = {{"CardUIItem", oldCardEndPos},
                                                       {"CardUIItem2", newCardEndPos},
                                                       {"CardUIItem3", lockCardEndPos},
                                                       {"CardUIItemCenter", Vector3(0)}};
    // FlyBack left the holders shrunk and at the place of the previous item, and an upgrade moves
    // the first one too.
    for (const auto& [name, position] : holders) {
        GetGameObject(name)->SetLocalScale(Vector3(1));
        GetGameObject(name)->SetLocalPosition(position);
    }
}

void LevelUpCardWindow::OnClose() {
    RestoreItem();
    CleanUp();
    EFXItems.clear();
    selectCompleteCallBack = nullptr;
    // Timers started before closing now carry an old number, so Later drops their calls even if
    // the window has reopened by then.
    ++requestNumber;
}

void LevelUpCardWindow::OnUIDestroy() {
    for (const Ref<CardUIItem>& own : {oldCard, newCard, lockCard}) {
        // The cards are null if the window was never opened.
        if (!own) continue;
        own->Dispose();
        GameObjectManager::DestroyGameObject(own->GetGameObject());
    }
}

void LevelUpCardWindow::InitCard(const Ref<CardUIItem>& item, const Ref<GameObject>& cardRoot, bool isRun,
                                 const CardUIItem::SelectCallBack& callBack) {
    cardUIItem = item;
    itemLease = item;
    card = item->gameCardInfo;
    isInFight = isRun;
    selectCompleteCallBack = callBack;
    isAnim = false;
    itemPosition = WorldPosToUIPos(item->GetGameObject()->GetPosition(), cameraKey);
    if (cardRoot) itemPosition -= cardRoot->GetLocalPosition();
    itemPosition.z = 0;
    // The holder must be at scale 1 here, as OnOpen leaves it. An item 150 high over a holder 300
    // high gives 0.5, the scale at which the flight starts and to which FlyBack returns.
    aimScale = GetWorldHeight(*item->GetRectTransform()) / GetWorldHeight(*GetRectTransform("CardUIItem"));
    item->ChangeRootActive(false);

    const int limit = isInFight ? GameCardInfo::CardMaxLevel : CardPrices::c_highestLevel;
    // A card that is not owned has level -1 and is shown alone, as is one that has reached the
    // limit. At one level below the limit the pair still appears.
    isLevelUp = card->level >= 0 && card->level < limit;
    // The previous showing may have closed with its waiting display still on.
    EndWaiting();
    InitButton();
    InitUnlockOrLevelUp();
}

bool LevelUpCardWindow::IsShowing(const std::string& cardKey) const {
    return card && card->key == cardKey;
}

void LevelUpCardWindow::InitButton() {
    ShowButtons(true);
    // A run needs neither the panel nor the server events, so the panel stays uninitialised there
    // and OnRefused must not refresh it.
    if (isInFight) {
        AddOnClickListener("Btn_OK", {this, &LevelUpCardWindow::BtnOK});
        AddOnClickListener("Btn_Cancal", {this, &LevelUpCardWindow::BtnCancal});
        return;
    }
    AddOnClickListener("Black", {this, &LevelUpCardWindow::BtnCancal});
    AddOnClickListener("Btn_Back", {this, &LevelUpCardWindow::BtnCancal});
    AddEventListener<UserResolveCard2Client>([this] {
        EndWaiting();
        panel.UpdateCardResolveCard();
    });
    // The error does not say here which request it belongs to, so it counts as a refusal only
    // while one is open.
    AddEventListener<ErrorMessage>([this] {
        if (isWaiting) OnRefused();
    });
    panel.InitButton(card);
}

void LevelUpCardWindow::ShowButtons(bool isShown) {
    SetActive("OutFight", isShown && !isInFight);
    SetActive("InFight", isShown && isInFight);
}

// --- The cards

// Where the opener's item is, in the space of the holder's parent.
Vector3 LevelUpCardWindow::GetItemPosition(const std::string& holder) {
    return itemPosition - GetGameObject(holder)->GetParent()->GetLocalPosition();
}

void LevelUpCardWindow::InitUnlockOrLevelUp() {
    SetActive("Unlock", !isLevelUp);
    SetActive("LevelUp", isLevelUp);
    (isLevelUp ? oldCard : lockCard)->InitCard(card, nullptr, nullptr);
    if (isLevelUp) ShowNextLevel();

    const std::string name = isLevelUp ? "CardUIItem" : "CardUIItem3";
    // The holder starts at the place and size of the hidden item, so the item itself seems to
    // move.
    AddAnimData(AnimSystem::Move(GetGameObject(name), GetItemPosition(name),
                                 isLevelUp ? oldCardEndPos : lockCardEndPos, {.time = c_flyTime}));
    AddAnimData(AnimSystem::Scale(GetGameObject(name), Vector3(aimScale), Vector3(1),
                                  {.time = c_flyTime, .interp = InterpType::OutCubic}));
}

// It slides out from behind the current card once that has arrived.
void LevelUpCardWindow::ShowNextLevel() {
    // A separate record one level up, so a card at level 3 is previewed at 4 while its own record
    // stays unchanged. PlayLevelUpAnim shows this record again in a run.
    newCard->InitCard(MakePtr<GameCardInfo>(card->key, card->level + 1, card), nullptr, nullptr);
    SetActive("CardUIItem2", false);
    SetActive("Img_Arrow", false);
    const AnimCallBack slideOut = [this] {
        for (const auto& [name, end] :
             {std::pair("CardUIItem2", newCardEndPos), std::pair("Img_Arrow", arrowPos)}) {
            // If the player confirms within the first 0.3 seconds, PlayLevelUpAnim or the wait is
            // already under way, and the next level must not pop up again.
            SetActive(name, !isAnim);
            GetGameObject(name)->SetLocalPosition(oldCardEndPos);
            AddAnimData(AnimSystem::Move(GetGameObject(name), oldCardEndPos, end, {.time = c_stepTime}));
        }
    };
    // The start and the end are the same, so this only parks the next card behind the current one
    // and serves as a timer for slideOut.
    AddAnimData(AnimSystem::Move(GetGameObject("CardUIItem2"), oldCardEndPos, oldCardEndPos,
                                 {.time = c_flyTime, .callBack = slideOut}));
}

// For resolving, the current card stands alone in the middle.
void LevelUpCardWindow::ShowLevelUpPair(bool isShown) {
    const Ref<GameObject> object = oldCard->GetGameObject();
    const Ref<GameObject> holder = GetGameObject(isShown ? "CardUIItem" : "CardUIItemCenter");
    // The card's parent tells which view is showing, so a repeated call changes nothing. A single
    // card has no pair to switch.
    if (!isLevelUp || object->GetParent() == holder.Get()) return;
    SetActive("CardUIItem2", isShown);
    SetActive("Img_Arrow", isShown);
    object->SetParent(holder);
    AddAnimData(AnimSystem::TguiMove(object, std::nullopt, Vector3(0), {.time = c_flyTime}));
}

// --- Confirming and cancelling

void LevelUpCardWindow::BtnOK() {
    // Stops a second tap from confirming twice, and a confirmation for an item that its list has
    // already released.
    if (isAnim || windowStatus == WindowStatus::CloseAnim || !itemLease.Holds()) return;
    isAnim = true;
    if (isInFight) {
        PlaySuccessAnim();
    } else {
        ShowButtons(false);
        // The wait must begin before the callback, which may call OnRefused straight away if
        // nothing is sent. In the reverse order the window would wait for an answer until the
        // timeout.
        AwaitAnswer();
    }
    // A copy, because closing the window inside the callback would clear the member while it runs.
    const CardUIItem::SelectCallBack callBack = selectCompleteCallBack;
    callBack(card, cardUIItem);
    if (isInFight) CloseAfter(2);
}

void LevelUpCardWindow::LevelUpEat() {
    if (!CardPrices(*card).CanLevelUpWithCopies()) return;
    // The flag is up only during BtnOK, which hands the item to the callback. A later payment
    // through BtnOK alone therefore does not carry it, even if this one was turned away.
    cardUIItem->EatCard = true;
    BtnOK();
    cardUIItem->EatCard = false;
}

void LevelUpCardWindow::BtnCancal() {
    // After a confirmation, isAnim stays set until OnRefused or the next InitCard clears it.
    if (isAnim || windowStatus == WindowStatus::CloseAnim) return;
    if (itemLease.Holds() && cardUIItem->selectCardWindow) cardUIItem->SelectThisCard();
    Close();
}

void LevelUpCardWindow::ResolveCard(int count) {
    // Unlike unlocking and levelling, resolving is sent from here and not through the opener's
    // callback. The listeners in InitButton or the timeout end the wait.
    AwaitAnswer();
    UserResolveCard2Service::SendMessage(card->key, count, false);
}

// --- Waiting for the server

void LevelUpCardWindow::Later(float seconds, const CallBack<>& call) {
    // The number is copied when the timer starts. A timer started under number 4 does nothing once
    // AwaitAnswer or OnClose has raised it to 5.
    Timer::DelayCallBack(this, seconds, [this, call, number = requestNumber] {
        if (number == requestNumber) call();
    });
}

void LevelUpCardWindow::CloseAfter(float seconds) {
    Later(seconds, [this] { Close(); });
}

void LevelUpCardWindow::AwaitAnswer() {
    // Raised first, so that older timers, such as a pending CloseAfter, lapse while the timeout
    // below gets the new number.
    ++requestNumber;
    isWaiting = true;
    SetActive("Waiting", true);
    SetActive("Spinner", true);
    AddAnimData(AnimSystem::Rotate(GetGameObject("Spinner"), Vector3(0), {0, 0, -360},
                                   {.time = 1.2f, .repeatType = RepeatType::Loop}));
    Later(c_answerTimeout, [this] {
        // An answer ends the wait without raising the number, so the timer of an answered request
        // still gets here.
        if (!isWaiting) return;
        OnRefused();
        NetErrorCodeWindow::OpenWindow(Localize("UI/Public/Hint"), Localize("UI/LevelUpCardWindow/NoAnswer"),
                                       {Localize("UI/Public/Ok")});
    });
}

void LevelUpCardWindow::EndWaiting() {
    isWaiting = false;
    AnimSystem::StopAnim(GetGameObject("Spinner"));
    SetActive("Spinner", false);
    SetActive("Waiting", false);
}

void LevelUpCardWindow::OnRefused() {
    EndWaiting();
    isAnim = false;
    // ShowButtons reads isInFight, so this brings back the group of the current mode.
    ShowButtons(true);
    if (!isInFight) panel.UpdateCardResolveCard();
}

// --- Success

void LevelUpCardWindow::PlaySuccessAnim() {
    if (windowStatus == WindowStatus::CloseAnim) return;
    // This also hides "Waiting", so it has to come before "Waiting" is shown again, now without
    // the spinner, until the card has changed.
    EndWaiting();
    // Already set after BtnOK, but a timeout may have cleared it before a late answer arrives.
    isAnim = true;
    SetActive("Waiting", true);
    ShowButtons(false);
    if (isLevelUp)
        PlayLevelUpAnim();
    else
        PlayUnlockAnim();
}

void LevelUpCardWindow::PlayLevelUpAnim() {
    // Brings the card back if it stood in the centre for resolving. That can show the next card
    // and the arrow again, so they are hidden after it.
    ShowLevelUpPair(true);
    SetActive("CardUIItem2", false);
    SetActive("Img_Arrow", false);
    AudioPlayManager::PlaySFX2D("SFX_Game_LevelUpCard");
    const Ref<GameObject> holder = GetGameObject("CardUIItem");
    // Runs when the holder has arrived, since the effect is placed at its position at that moment.
    // The card changes 0.3 + 0.5 = 0.8 seconds after the start, well before a run closes the
    // window at 2.
    const AnimCallBack flash = [this, holder] {
        PlayEFX(GetEffects(card->GetData()->m_qualityType).upgrade, {-274.4f, 228.3f}, holder->GetPosition(),
                {-474.3f, 69.3f}, true);
        Later(c_flashDelay, [this] {
            card->ReBuildCardInfoByData();
            // In a run the answer may still be on its way.
            oldCard->InitCard(isInFight ? newCard->gameCardInfo : card, nullptr, nullptr);
            SetActive("Waiting", false);
        });
    };
    AddAnimData(AnimSystem::TguiMove(holder, std::nullopt, c_upgradePosition,
                                     {.time = c_flyTime, .callBack = flash}));
}

void LevelUpCardWindow::PlayUnlockAnim() {
    PlayEFX(GetEffects(card->GetData()->m_qualityType).unlock, {0, 446.4f}, GetPosition("CardUIItem3", false),
            {-228, 574}, false);
    AudioPlayManager::PlaySFX2D("SFX_Game_UnlockCard");
    Later(c_flashDelay, [this] {
        lockCard->ChangeLock(1);
        const Ptr<GameCardInfo> owned = Player::GetUserData()->GetUnlockedCard(card->key);
        if (owned && !isInFight) lockCard->gameCardInfo = owned;
        lockCard->ChangeLevel();
        SetActive("Waiting", false);
    });
}

// Both sizes are differences from the parent's.
void LevelUpCardWindow::PlayEFX(const std::string& name, Vector2 size, const Vector3& position,
                                Vector2 rootSize, bool orthographic) {
    const Ref<FullScreenEFXItem> item = CreateItem<FullScreenEFXItem>("FullScreenEFXItem", "EFXRoot");
    item->GetRectTransform()->SetSizeDelta(size);
    item->GetRectTransform("Root")->SetSizeDelta(rootSize);
    item->SetAnchoredPosition("Root", 0, 0);
    if (orthographic)
        item->InitItemUI(name);
    else
        item->InitItem(name);
    item->GetGameObject()->SetPosition(position);
    // Kept so that OnClose can let go of the effects together.
    EFXItems.push_back(item);
}

// --- Entering and leaving

Routine LevelUpCardWindow::EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    AddAnimData(AnimSystem::TguiMove(GetGameObject("Buttons"), Vector3(0, -Screen::GetHeight() / 2, 0),
                                     Vector3(0), {.interp = InterpType::OutCubic}));
    // The routine ends at once, long before the fade does, so the callback holds copies of the
    // arguments. The fade's end is what reports the window as entered.
    const AnimCallBack done = [=, this] { animComplete(this, callBack, objs); };
    AddAnimData(AnimSystem::TguiAlpha(GetGameObject("Black"), 0.f, 1, {.callBack = done}));
    co_return;
}

// The next level slides back behind the card, and then the card returns to its list.
Routine LevelUpCardWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    // An entry or switching animation that is still running would otherwise pull the same objects
    // the other way.
    CleanAnim();
    AudioPlayManager::PlaySFX2D("UI_Paper0", 1, c_stepTime);
    // With a pair, the next card slides back from 0.2 to 0.4 seconds, then the current one moves
    // until 0.52 and shrinks until 0.6. The fade starts at 0.4 and ends at 0.61, so closing is
    // reported after the last step. A single card takes 0.2 seconds against a fade of 0.21.
    const float pause = isLevelUp ? c_stepTime : 0;
    if (isLevelUp) {
        SetActive("Img_Arrow", false);
        const AnimCallBack returnCard = [this] {
            SetActive("CardUIItem2", false);
            FlyBack("CardUIItem", 0.12f, 0);
        };
        AddAnimData(AnimSystem::Move(GetGameObject("CardUIItem2"), std::nullopt, oldCardEndPos,
                                     {.time = c_stepTime, .delayTime = pause, .callBack = returnCard}));
        // The current card is in this holder if the panel was showing the resolve view; otherwise
        // the holder is empty and its flight is not seen.
        FlyBack("CardUIItemCenter", c_stepTime, pause);
    } else {
        FlyBack("CardUIItem3", c_stepTime, 0);
    }
    AddAnimData(AnimSystem::TguiMove(GetGameObject("Buttons"), std::nullopt, {0, -Screen::GetHeight(), 0},
                                     {.time = c_stepTime, .delayTime = pause}));
    const AnimCallBack done = [=, this] { animComplete(this, callBack, objs); };
    AddAnimData(AnimSystem::TguiAlpha(GetGameObject("Black"), std::nullopt, 0,
                                      {.time = 0.21f, .delayTime = 2 * pause, .callBack = done}));
    co_return;
}

void LevelUpCardWindow::FlyBack(const std::string& holder, float moveTime, float delay) {
    // No start value is given, so the flight begins wherever the holder is, for example at the
    // upgrade position.
    AddAnimData(AnimSystem::Scale(GetGameObject(holder), std::nullopt, Vector3(aimScale),
                                  {.time = c_stepTime, .delayTime = delay}));
    AddAnimData(AnimSystem::Move(GetGameObject(holder), std::nullopt, GetItemPosition(holder),
                                 {.time = moveTime, .delayTime = delay}));
}

void LevelUpCardWindow::RestoreItem() {
    if (!cardUIItem || !itemLease.Holds()) return;
    cardUIItem->ChangeRootActive(true);
    cardUIItem->ChangeCardNum(!isInFight);
}
