/*
 * Turns presses and drags on a stack into a number of taken packs and passes it to the store's one
 * open-package item. Holding raises the number through Take, dragging takes one if none is taken
 * yet and moves the pack, and letting go tells the store whether it goes to the centre. The
 * store's flags, read through CanDrag, gate both gestures.
 */
#include "game/meta/store/CardPackageItem.h"

#include <algorithm>

#include "base/GameTime.h"
#include "framework/ui/Window.h"
#include "game/meta/store/OpenPackageItem.h"
#include "game/meta/store/StoreWindow.h"

void CardPackageItem::InitItem(const Ptr<CardPackageInfo>& info, const Ref<StoreWindow>& window) {
    storeWindow = window;
    hold = {};
    packageNum = 0;
    isDragging = false;
    RefreshDisplay(info);
    GetGameObject()->SetName("CardPackageItem_" + info->id);  // gestures go by name
    InitEvent(GetUIEventKey());
}

void CardPackageItem::RefreshDisplay(const Ptr<CardPackageInfo>& info) {
    if (!info) return Logger::Warning("");
    cardPackageInfo = info;
    Logger::Log("RefreshDisplay ===>" + info->id);
    SetImageSprite("Icon", "CLT_" + info->id + "_1");
    ShowRemaining();
}

void CardPackageItem::ShowRemaining() {
    // Owning 5 with 2 taken shows 3. The lower bound matters when a refresh brings a number below
    // what is already taken.
    const int left = std::max(cardPackageInfo->number - packageNum, 0);
    SetText("Num", std::to_string(left));
    SetActive("Icon", left > 0);
}

bool CardPackageItem::CanDrag() const {
    return storeWindow->isOpenPackagePlank && !storeWindow->isOpeningPackage;
}

bool CardPackageItem::CanDrop() const {
    return CloseToCenter() && cardPackageInfo->number > 0;
}

bool CardPackageItem::CloseToCenter() const {
    // Depth is ignored and the limit is exclusive: an offset of 150 by 200 has length 250 and is
    // just too far.
    constexpr float reach = 250;
    const Ref<GameObject> pack = storeWindow->openPackageItem->GetGameObject();
    const Vector3 way = pack->GetLocalPosition() - storeWindow->GetGameObject("Shopping")->GetLocalPosition();
    return pack->IsActiveSelf() && glm::length(Vector2(way)) < reach;
}

// --- Taking packs

void CardPackageItem::Take(int count) {
    OpenPackageItem& pack = *storeWindow->openPackageItem;
    // Only the first pack sets up the item and puts it on the icon; later ones change the number
    // alone. The test must precede the assignment to packageNum, which IsTaken reads.
    if (!IsTaken()) {
        pack.InitItem(GetID());
        pack.GetGameObject()->SetPosition(GetGameObject("Icon")->GetPosition());
    }
    // The count stops at the owned number: a fourth pack out of three leaves 3.
    packageNum = std::min(count, cardPackageInfo->number);
    pack.UpdateNum(packageNum);
    ShowRemaining();
}

void CardPackageItem::PutBack() {
    packageNum = 0;
    ShowRemaining();
}

void CardPackageItem::OnMouseDownEvent(const Ptr<InputUIOnMouseEvent>&) {
    hold = {.isDown = true};
}

void CardPackageItem::OnMouseUpEvent(const Ptr<InputUIOnMouseEvent>&) {
    hold = {};
    // A release that ends a drag is left to OnEndDragEvent. This one handles packs taken by
    // holding alone.
    if (IsTaken() && !isDragging && CanDrag()) storeWindow->OpenPackageItemToCenter(false);
}

void CardPackageItem::EachFrame() {
    if (!hold.isDown || isDragging || !CanDrag()) return;
    // The long press runs down first, and from then on the interval between packs is counted.
    float& timer = hold.longPressTimer > 0 ? hold.longPressTimer : hold.addTimer;
    if (timer > 0) {
        timer -= GameTime::GetDeltaTime();
    } else {
        // The first pack comes right after the long press, the next after 1/3 second, then 1/4,
        // 1/5 and so on.
        hold.addTimer = 1 / hold.addSpeed++;
        Take(packageNum + 1);
    }
}

// --- Dragging

void CardPackageItem::OnBeginDragEvent(const Ptr<InputUIOnBeginDragEvent>& e) {
    if (!CanDrag()) return;
    isDragging = true;
    if (!IsTaken()) Take(1);
    MovePack(e->m_dragPosition);
}

void CardPackageItem::OnDragEvent(const Ptr<InputUIOnDragEvent>& e) {
    if (!isDragging || !CanDrag()) return;
    MovePack(e->m_dragPosition);
    storeWindow->ShowWillOpenEFX(CanDrop(), true);
}

void CardPackageItem::OnEndDragEvent(const Ptr<InputUIOnEndDragEvent>&) {
    hold = {};
    // The flag is cleared even if the store is already opening packs, so no drag stays active.
    if (!std::exchange(isDragging, false) || storeWindow->isOpeningPackage) return;
    storeWindow->OpenPackageItemToCenter(CanDrag() && CanDrop());
}

void CardPackageItem::MovePack(const Vector2& screenPos) {
    const Vector3 place = ScreenPosToUIpos(screenPos);
    storeWindow->SetAnchoredPosition("OpenPackageItem", place.x, place.y);
}
