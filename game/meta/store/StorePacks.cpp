// The store's other half: the packs that the player owns, and the counter where they are opened.
#include <algorithm>

#include "engine/anim/ParticleSystem.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/ui/Window.h"
#include "framework/ui/camera/CameraShaker.h"
#include "framework/ui/camera/CameraShakerManager.h"
#include "framework/util/random/EffectRandom.h"
#include "game/cards/hand/CardContainer.h"
#include "game/cards/hand/CardItem.h"
#include "game/fight/FightStatus.h"
#include "game/meta/store/CardPackageItem.h"
#include "game/meta/store/OpenCardPackageEvent.h"
#include "game/meta/store/OpenPackageItem.h"
#include "game/meta/store/OpenPackageWindow.h"
#include "game/meta/store/StoreWindow.h"
#include "game/model/player/Player.h"
#include "game/model/records/CollectionRecords.h"
#include "game/model/records/LoginRecords.h"
#include "game/model/records/SendRecord.h"
#include "game/model/records/ShopRecords.h"

namespace {

// Where the board rests while the counter is open: 1920 units to the left of its closed place.
constexpr Vector3 c_boardAside{-1920, 0, 0};
constexpr float c_slideTime = 0.5f;

// Seconds after the drop
constexpr float c_lightStart = 0.1f;
// Used twice: as the time given to the pack's opening animation and as the moment when the request
// goes out. Keep the two together.
constexpr float c_requestTime = 0.8f;
// The delayed bang sound and the camera shake share this moment, so they stay in step.
constexpr float c_bangTime = 1;
// The light is on from 0.1 to 5.8 seconds, unless the opening ends sooner and switches it off.
constexpr float c_lightEnd = 5.8f;

constexpr Vector3 c_counterAmongCards{-1.74f, -0.74f, 0};

void ShakeCameras() {
    constexpr float roughness = 30, fadeTime = 0.4f;
    // Either camera may have no shaker at the moment; the other one still shakes.
    if (const auto cards = CameraShakerManager::GetCameraShaker("CardCamera"))
        cards->ShakeOnce(0.1f, roughness, fadeTime, fadeTime);
    // Without tilt and at a fraction of the reach, so that the room's edges stay off the screen.
    if (const auto ui = CameraShakerManager::GetCameraShaker("UICamera"))
        ui->ShakeOnce(2.5f, roughness, fadeTime, fadeTime, Vector3(10), Vector3(0));
}

}  // namespace

void StoreWindow::InitPacks() {
    packReply.Attach(*this);
    openPackageItem = GetPart<OpenPackageItem>("OpenPackageItem");
    AddOnClickListener("Button_OpenPackage", {this, &StoreWindow::Button_OpenPackage});
    AddOnClickListener("Button_OpenReturn", {this, &StoreWindow::Button_OpenReturn});
    AddEventListener<OpenPackage2Client>({this, &StoreWindow::OnOpenPackage});
    AddEventListener<UserCoinChange2Client>({this, &StoreWindow::InitUserData});
    AddEventListener<UserDebrisChange2Client>({this, &StoreWindow::InitUserData});
    // Bought packs are counted when their icons have flown in.
    AddEventListener<UserCardPackage2Client>([this](const Ptr<UserCardPackage2Client>& e) {
        if (e->causeChangeType != UserCauseChangeType::CardBagStore) InitUserData();
    });
    // After a reconnection the account is new.
    AddEventListener<UserData2Client>([this] {
        InitUserData();
        UpdateADButton(Player::GetUserData()->storeADPlayData);
    });
    // The server renews the allowance each day.
    AddEventListener<ADPlayData2Client>([this] { UpdateADButton(Player::GetUserData()->storeADPlayData); });
    // Starts with the counter closed and without a slide, then fills the shelf. InitUserData reads
    // the counter's state, so that has to be set first.
    OpenPackagePlank(false, false);
    InitUserData();
}

void StoreWindow::ReleasePacks() {
    isOpenPackagePlank = isOpeningPackage = false;
    // Timers of an opening that was under way still fire after this, but find a different count
    // and do nothing.
    ++openingCount;
    cardPackageItems.clear();
    // Clearing the pointer makes the next ShowWillOpenEFX create the effect again.
    EFX_WillOpen = nullptr;
    if (go_OpenPackageEFX) GameObjectManager::DestroyGameObjectByPool(go_OpenPackageEFX);
    go_OpenPackageEFX = nullptr;
    SetActive("EFX_Shopping_Qiehuan_01", false);
    SetActive("Text_DragHint", true);  // a change of status may have cut an opening short
}

// --- The shelf

void StoreWindow::InitUserData() {
    // The loop walks over a copy, because it erases used-up stacks from the list itself.
    for (const Ref<CardPackageItem>& stack : std::vector(cardPackageItems)) {
        if (CanOpenBag(stack->GetID())) continue;
        std::erase(cardPackageItems, stack);
        DestroyItem(stack);
    }
    // What remains is updated in place, and packs without a stack get a new one at the end.
    for (const Ptr<CardPackageInfo>& packs : Player::GetUserData()->packageInfos)
        if (packs && packs->number > 0) ShowStack(packs);
    SetActive("Text_NoPackage", cardPackageItems.empty());
    // A push must not take a pack off the counter, or out of the player's hand.
    if (isOpeningPackage || std::ranges::any_of(cardPackageItems, &CardPackageItem::IsTaken)) return;
    SetActive("OpenPackageItem", false);
    // With the counter open the effect stays visible but its particles are stopped; with it closed
    // it is hidden.
    ShowWillOpenEFX(false, isOpenPackagePlank);
}

void StoreWindow::ShowStack(const Ptr<CardPackageInfo>& packs) {
    // There is one stack for each pack id, so a known id only refreshes its stack and adds no
    // second one.
    if (const Ref<CardPackageItem> stack = FindStack(packs->id)) return stack->RefreshDisplay(packs);
    cardPackageItems.push_back(
        CreateItem<CardPackageItem>(GetGameObject("CardPackageItem"), "Content_AllCardPackage"));
    cardPackageItems.back()->InitItem(packs, this);
}

Ref<CardPackageItem> StoreWindow::FindStack(const std::string& id) const {
    const auto found = std::ranges::find(cardPackageItems, id, &CardPackageItem::GetID);
    return found == cardPackageItems.end() ? nullptr : *found;
}

// A pack without a stack yet, such as the first of its kind, falls back to the shelf's content
// object. The result is relative to the UI root.
Vector3 StoreWindow::GetCardPackagePos(const std::string& id) {
    const Ref<CardPackageItem> stack = FindStack(id);
    const Ref<GameObject> target = stack ? stack->GetGameObject() : GetGameObject("Content_AllCardPackage");
    return target->GetPosition() - m_uiRoot->GetPosition();
}

// Asks the player's data and not the shelf, so InitUserData can use it to find stacks that have
// run out.
bool StoreWindow::CanOpenBag(const std::string& id) {
    const auto& owned = Player::GetUserData()->packageInfos;
    const auto found = std::ranges::find_if(owned, [&](const auto& one) { return one && one->id == id; });
    return found != owned.end() && (*found)->number > 0;
}

// --- The counter

void StoreWindow::Button_OpenPackage() {
    // A fight needs the card stage for itself, and over the offer to revive the store would cover the cards.
    const bool isInFight = dynamic_cast<FightStatus*>(ApplicationStatusManager::GetCurrentAppStatus().Get());
    if (isInFight || UIManager::GetUI("AskResurgenceWindow"))
        return MiniHintWindow::ShowHint("UI/ShopWindow/ContOpenPackage");
    OpenPackagePlank(true, true);
    ShowWillOpenEFX(false, true);
}

void StoreWindow::Button_OpenReturn() {
    // Going back is ignored during an opening, since the counter must stay until the answer has
    // been dealt with.
    if (!isOpeningPackage) OpenPackagePlank(false, true);
}

void StoreWindow::OpenPackagePlank(bool open, bool anim) {
    isOpenPackagePlank = open;
    SetActive("Button_OpenPackage", !open);
    SetActive("Button_OpenReturn", open);
    SetActive("Shopping", open);
    // Closing hides the effect here. Opening leaves it to the caller, as Button_OpenPackage does.
    if (!open) ShowWillOpenEFX(false, false);
    const Ref<GameObject> board = GetGameObject("ShoppingBg");
    const Vector3 place = open ? c_boardAside : Vector3(0);
    // A slide still running from an earlier press would otherwise compete with this one for the
    // board's position.
    AnimSystem::StopAnim(board);
    if (!anim) return SetAnchoredPosition("ShoppingBg", place.x, place.y);
    AnimSystem::TguiMove(board, {}, place,
                         {.time = c_slideTime, .interp = open ? InterpType::InCubic : InterpType::OutCubic});
}

void StoreWindow::ShowWillOpenEFX(bool play, bool show) {
    // Created on first use, so this may be called at any time, also after ReleasePacks. Every path
    // below needs the model.
    if (!EFX_WillOpen)
        EFX_WillOpen = SetRawImageByModelShowCamera("Raw_WillOpen", "EFX_Card_LayUp",
                                                    {.orthographicSize = 4.86f,
                                                     .localPosition = {-7.16f, -4.52f, 11},
                                                     .eulerAngles = {0, 0, 0},
                                                     .nearClippingPlane = 0.3f,
                                                     .farClippingPlane = 200});
    EFX_WillOpen->model->SetActive(show);
    SetActive("Raw_WillOpen", show);
    const Ref<ParticleSystem> particles = EFX_WillOpen->model->GetComponentBelow<ParticleSystem>(true);
    // Particles that are already playing are left alone, so repeated calls don't ask them to start
    // again.
    if (!play)
        particles->Stop();
    else if (!particles->IsPlaying())
        particles->Play();
}

// --- The opening

void StoreWindow::OpenPackageItemToCenter(bool open) {
    isOpeningPackage = open;
    // Both the start and the end of an opening raise the count, which cancels the steps still
    // pending from before.
    ++openingCount;
    SetActive("Text_DragHint", !open);
    PlayOpenPackageEFX(false);
    if (open) return PlayOpening();
    // From here on the opening is over, whether it succeeded, failed or got no answer: the wait
    // ends and the stacks go back.
    packReply.Stop();
    for (const Ref<CardPackageItem>& stack : cardPackageItems)
        stack->PutBack();
    // Comes after isOpeningPackage was cleared, because InitUserData leaves the counter untouched
    // while that flag is set.
    InitUserData();
}

void StoreWindow::DuringOpening(float delay, const CallBack<>& step) {
    // The count is copied when the step is planned. If it was 3 then and the opening has since
    // been cut short, it is 4 and the step is skipped.
    Timer::DelayCallBack(this, delay, [this, step, opening = openingCount] {
        if (opening == openingCount) step();
    });
}

// The whole timeline is planned at once: light at 0.1 seconds, request at 0.8, shake at 1, light
// off at 5.8. The steps go through DuringOpening, so ending the opening drops those that remain.
void StoreWindow::PlayOpening() {
    openPackageItem->GetGameObject()->SetLocalPosition(GetGameObject("Shopping")->GetLocalPosition());
    openPackageItem->PlayOpenAnim(c_requestTime);
    AudioPlayManager::PlaySFX2D("SFX_Game_Light");
    AudioPlayManager::PlaySFX2D("SFX_Game_Beng", 1, c_bangTime);
    DuringOpening(c_lightStart, [this] { PlayOpenPackageEFX(true); });
    // The id is read when the step runs, not when it is planned.
    DuringOpening(c_requestTime, [this] { OpenBag(openPackageItem->cardBagID); });
    DuringOpening(c_bangTime, &ShakeCameras);
    DuringOpening(c_lightEnd, [this] { PlayOpenPackageEFX(false); });
}

void StoreWindow::PlayOpenPackageEFX(bool show) {
    if (show && !go_OpenPackageEFX) {
        // Taken from the pool once and then only switched on and off. Position and scale are set
        // because a pooled object may carry old values.
        go_OpenPackageEFX =
            GameObjectManager::CreateGameObjectByPool("EFX_Card_FeedBack", GetGameObject("Opening"));
        go_OpenPackageEFX->SetLocalPosition(Vector3(0));
        go_OpenPackageEFX->SetLocalScale(Vector3(1));
    }
    if (go_OpenPackageEFX) go_OpenPackageEFX->SetActive(show);
}

void StoreWindow::OpenBag(const std::string& id) {
    // The pack may have gone from the account between the drop and this step; then the opening is
    // called off and nothing is sent.
    if (!CanOpenBag(id)) return OpenPackageItemToCenter(false);
    InputOperationEventProxy::DispatchInputOperationEvent(MakePtr<OpenCardPackageEvent>(),
                                                          "OpenCardPackageEvent");
    // Takes the number and resets it to 0 in one step, so the next opening doesn't inherit it.
    const int number = std::exchange(openPackageItem->openNum, 0);
    Logger::Warning(Concat("开包数目", number));
    // The wait starts before the request is sent. If it runs out, the opening ends as it does
    // after a failure.
    packReply.Start([this] { OpenPackageItemToCenter(false); });
    SendRecord(OpenPackage2Service{id, number});
}

void StoreWindow::OnOpenPackage(const Ptr<OpenPackage2Client>& e) {
    if (e->code != 0) {
        Logger::Warning(Concat("开包失败", e->code));
        // This also stops the wait and puts the packs back, so the failure path needs no clean-up
        // of its own.
        return OpenPackageItemToCenter(false);
    }
    // Success ends just the wait. For cards dealt here, isOpeningPackage stays set until they are
    // taken, which keeps the counter locked.
    packReply.Stop();
    SetActive("OpenPackageItem", false);
    ShowWillOpenEFX(false, false);
    const auto window = ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<OpenPackageWindow>();
    // Several packs are shown by the window itself, which gets the reply. For a single one it gets
    // null, and the cards are dealt on the card stage.
    window->InitWindow(e->multiple ? e : nullptr);
    if (!e->multiple) DealCards(*e);
}

// The cards tumble out of the pack, face down.
void StoreWindow::DealCards(const OpenPackage2Client& reply) {
    const Ref<CardContainer> browser = CardContainer::GetInstance();
    // The cards are received even if the store has closed in the meantime. The store's own state
    // is reset only if it still exists and is open.
    const auto onTaken = [store = Ref<StoreWindow>(this)] {
        CardContainer::GetInstance()->ReceiveManyItems();
        if (store && isOpen) store->OpenPackageItemToCenter(false);
    };
    browser->InitManyCard(reply.cardInfos, onTaken, 0, false, PriceType::None,
                          CardContainer::ManyCardType::OpenPackage);
    // Spreads the turn around the middle of the row: five cards start at -2.5, which gives turns
    // of -100, -60, -20, 20 and 60 degrees.
    float fromMiddle = float(browser->allCardItems.size()) * -0.5f;
    for (const Ref<CardItem>& item : browser->allCardItems) {
        const Ref<GameObject> card = item->GetGameObject();
        const Vector3 tilt(EffectRandom::Range(-1, 1) * 40, fromMiddle++ * 40,
                           EffectRandom::Range(-1, 1) * 30);
        // Each card starts at the counter with no size and tilted, then grows to full scale while
        // it turns straight.
        card->SetLocalPosition(c_counterAmongCards);
        card->SetLocalScale(Vector3(0));
        AnimSystem::Rotation(card, std::optional<Vector3>(tilt), Vector3(0));
        AnimSystem::Scale(card, Vector3(0), Vector3(1), {.interp = InterpType::OutBack});
    }
}
