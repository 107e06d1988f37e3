/*
 * Holds change records in a queue and animates items for them, spread over frames and timers.
 * AddQueueData only stores a record; EachFrame starts at most one per frame, and none before the
 * top bar has been open. Icons made by AddShowEffect either start in turn or, during a payment,
 * wait hidden in showEffectItems until ReleaseParkedItems starts them. Cards go to a second list,
 * cardShowEffectItems, whose places are worked out anew each frame, so a card that leaves the row
 * has to be removed from that list.
 */
#include "game/run/changes/ShowEffectWindow.h"

#include <algorithm>

#include "framework/ui/UISystemEvent.h"
#include "framework/ui/Window.h"
#include "game/meta/store/PayWaitingWindow.h"
#include "game/meta/store/StoreWindow.h"
#include "game/model/player/Player.h"
#include "game/run/bar/GamePlayerStateWindow.h"

namespace {

constexpr float c_startWait = 0.02f;

// The more icons there are, the closer they follow each other; from 74 on they start together.
void StartInTurn(const Ref<ShowEffectItem>& item, int index, int count) {
    // With 5 icons the gap is 0.05 s. With 20 it is about 0.039 s, so the last one (index 19)
    // starts after some 0.74 s.
    const float spacing = float(count - 5) * -0.000727f + 0.05f;
    Timer::DelayCallBack(item.Get(), spacing * float(index), [item] { item->PlayAnim(c_startWait); });
}

bool IsPaying() {
    return bool(UIManager::GetUI<PayWaitingWindow>());
}

}  // namespace

// Reuses the open window, because the queue and the parked items belong to one instance.
Ref<ShowEffectWindow> ShowEffectWindow::GetOrOpen() {
    const Ref<ShowEffectWindow> open = UIManager::GetUI<ShowEffectWindow>();
    return open ? open : UIManager::OpenUIWindow<ShowEffectWindow>();
}

void ShowEffectWindow::OnOpen() {
    SetActive("buffChange", false);
    UISystemEvent::RegisterEvent(ClassName<GamePlayerStateWindow>(), UIEvent::OnOpened,
                                 {this, &ShowEffectWindow::OnGamePlayerStateWindowOpened});
    // The bar may have opened before this window did, and then its OnOpened event has already
    // passed.
    if (UIManager::GetUI<GamePlayerStateWindow>()) isCanStartQueueAnim = true;
}

void ShowEffectWindow::OnClose() {
    UISystemEvent::RemoveEvent(ClassName<GamePlayerStateWindow>(), UIEvent::OnOpened,
                               {this, &ShowEffectWindow::OnGamePlayerStateWindowOpened});
    // Parked icons are forgotten before the items are cleared, so that EachFrame has none of them
    // left to start.
    showEffectItems.clear();
    for (const Ref<ShowEffectItem>& item : GetGameObject()->GetComponentsBelow<ShowEffectItem>(true))
        item->ClearItem();
}

void ShowEffectWindow::AddQueueData(const Ptr<MessageClassInterface>& data) {
    if (!Player::user) return;  // it came after the logout
    queueAnimDatas.push_back(data);
}

void ShowEffectWindow::EachFrame() {
    if (isCanStartQueueAnim && !queueAnimDatas.empty()) {
        // The record is held and taken off the queue before it starts, so the queue may change
        // while it is being handled.
        const Ptr<MessageClassInterface> data = queueAnimDatas.front();
        queueAnimDatas.pop_front();
        StartQueueAnim(*data);
    }
    // Parked icons start in the first frame in which no payment window is found.
    if (!showEffectItems.empty() && !IsPaying()) ReleaseParkedItems();
    PlayCardShowItem();
}

// --- Icons and effects

Ref<ShowEffectItem> ShowEffectWindow::CreateEffectItem() {
    return CreateItem<ShowEffectItem>("ShowEffectItem", "CenterShow");
}

Vector3 ShowEffectWindow::WorldPosToUIPos(const Vector3& worldPos) const {
    return UIBase::WorldPosToUIPos(worldPos, cameraKey);
}

void ShowEffectWindow::AddShowEffect(const std::string& icon, int num, const Vector3& aimPos,
                                     ShowEffectType showEffectType, int l_min, int l_max,
                                     const std::string& aimEFX, const std::string& relicInfo,
                                     const std::string& relicName) {
    if (num <= 0) return;
    // The number of icons, not the amount gained: with limits 5..20, an amount of 2 flies 5 icons
    // and 300 flies 20. If the limits cross, l_max wins.
    const int count = std::min(std::max(num, l_min), l_max);
    for (int i = 0; i < count; ++i) {
        const Ref<ShowEffectItem> item = CreateEffectItem();
        item->InitItem(icon, count, WorldPosToUIPos(aimPos), this, showEffectType, aimEFX);
        item->InitRelicInfo(relicInfo, relicName);
        if (IsPaying()) {
            // A parked icon is set up completely but not started; ReleaseParkedItems only has to
            // play it.
            item->GetGameObject()->SetActive(false);
            showEffectItems.push_back(item);
        } else {
            StartInTurn(item, i, count);
        }
    }
}

// Places the held items by their own widths, centred on 0. If they are wider than the screen
// together, the distances shrink but the items don't, so they overlap a little instead of running
// off the edge.
void ShowEffectWindow::LineUpHeldItems() {
    constexpr float screenWidth = 1900;
    std::vector<Ref<ShowEffectItem>> held;
    float total = 0;
    for (const Ref<ShowEffectItem>& item : GetGameObject()->GetComponentsBelow<ShowEffectItem>()) {
        if (!item->IsHeld()) continue;
        held.push_back(item);
        total += item->GetHeldWidth();
    }
    // A single item has no neighbour to avoid, and with none at all the total would be 0 and the
    // division below meaningless.
    if (held.size() < 2) return;
    const float squeeze = std::min(1.f, screenWidth / total);
    float left = total / -2;
    for (const Ref<ShowEffectItem>& item : held) {
        // Widths 1200 and 1000 make 2200, so squeeze is about 0.864. The centres -500 and 600
        // become about -432 and 518.
        item->MakeRoom((left + item->GetHeldWidth() / 2) * squeeze);
        left += item->GetHeldWidth();
    }
}

void ShowEffectWindow::ReleaseParkedItems() {
    // Counted before the list is emptied below. Icons of several rewards share one numbering, so
    // they follow each other in a single stream.
    const auto count = int(showEffectItems.size());
    int index = 0;
    for (const Ref<ShowEffectItem>& item : std::exchange(showEffectItems, {}))
        StartInTurn(item, index++, count);
    // The store shows a bought pack when its icon lands.
    if (!UIManager::GetUI<StoreWindow>()) return;
    Timer::DelayCallBack(0.5f, [] {
        // Looked up again, since the store may have been closed during the half second.
        if (const auto store = UIManager::GetUI<StoreWindow>()) store->InitUserData();
    });
}

// Nothing flies here: the item is put on the target at once and its effect is created there.
void ShowEffectWindow::PlayShowEffect(const std::string& effectID, const Vector3& aimPos) {
    const Ref<ShowEffectItem> item = CreateEffectItem();
    item->InitItem("", 1, WorldPosToUIPos(aimPos), this, ShowEffectType::Normal, effectID);
    item->GetGameObject()->SetLocalPosition(WorldPosToUIPos(aimPos));
    item->CreatAimEFX();
}

// --- Cards

void ShowEffectWindow::AddShowEffect(const Ptr<GameCardInfo>& gameCardInfo, ShowEffectType showEffectType,
                                     float /*showTime*/) {
    const Vector3 target = showEffectType == ShowEffectType::CardGet
                               ? GamePlayerStateWindow::GetUIPos_HP()
                               : GamePlayerStateWindow::GetUIPos_CardDeck();
    const Ref<ShowEffectItem> item = CreateEffectItem();
    item->InitItem(gameCardInfo, WorldPosToUIPos(target), this, showEffectType, "");
    // The card isn't started here; PlayCardShowItem does that from the next pass of EachFrame.
    AddCardShowItem(item);
}

void ShowEffectWindow::AddCardShowItem(const Ref<ShowEffectItem>& item) {
    cardShowEffectItems.push_back(item);
}

void ShowEffectWindow::RemoveCardShowItem(const Ref<ShowEffectItem>& item) {
    std::erase(cardShowEffectItems, item);
}

// Cards that come out of the deck line up in a row around the middle.
void ShowEffectWindow::PlayCardShowItem() {
    // Places are counted in card widths: three cards get -1, 0 and 1, thus x = -350, 0 and 350;
    // two get -175 and 175.
    float place = 0.5f - 0.5f * float(cardShowEffectItems.size());
    // Walks a copy, so that a card can be removed from the list while the loop runs.
    for (const Ref<ShowEffectItem>& item : std::vector(cardShowEffectItems)) {
        item->SetPlaceInRow(place * c_cardWidth);
        item->PlayAnim(c_startWait);
        ++place;
    }
}
