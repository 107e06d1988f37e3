#include "game/meta/store/CardPackageItem.h"

#include <algorithm>

#include "base/GameTime.h"
#include "framework/ui/Window.h"
#include "game/meta/store/OpenPackageItem.h"
#include "game/meta/store/StoreWindow.h"
#include "game/model/player/PlayerRecords.h"

void CardPackageItem::InitItem(const Ptr<CardPackageInfo>& info, const Ref<StoreWindow>& window) {
    storeWindow = window;
    hold = {};
    isDragging = false;
    RefreshDisplay(info);
    InitEvent(GetUIEventKey());
}

void CardPackageItem::RefreshDisplay(const Ptr<CardPackageInfo>& info) {
    if (!info) return Logger::Warning("");
    cardPackageInfo = info;
    Logger::Log("RefreshDisplay ===>" + info->id);
    SetImageSprite("Icon", "CLT_" + info->id + "_1");
    ShowRemaining(0);
}

void CardPackageItem::ShowRemaining(int taken) {
    const int left = cardPackageInfo->number - taken;
    SetText("Num", std::to_string(left));
    SetActive("Icon", left > 0 || !isDragging);
}

bool CardPackageItem::CanDrag() const {
    return storeWindow->isOpenPackagePlank && !storeWindow->isOpeningPackage;
}

bool CardPackageItem::CanDrop() const {
    return CloseToCenter() && cardPackageInfo->number > 0;
}

bool CardPackageItem::CloseToCenter() const {
    constexpr float reach = 250;
    const Ref<GameObject> pack = storeWindow->openPackageItem->GetGameObject();
    const Vector3 way = pack->GetLocalPosition() - storeWindow->GetGameObject("Shopping")->GetLocalPosition();
    return pack->IsActiveSelf() && glm::length(Vector2(way)) < reach;
}

// --- Holding

void CardPackageItem::OnMouseDownEvent(const Ptr<InputUIOnMouseEvent>&) {
    hold = {.isDown = true};
}

void CardPackageItem::OnMouseUpEvent(const Ptr<InputUIOnMouseEvent>&) {
    hold = {};
    if (!isDragging && CanDrag()) ShowRemaining(0);
}

void CardPackageItem::EachFrame() {
    if (!hold.isDown) return;
    if (hold.longPressTimer > 0) {
        hold.longPressTimer -= GameTime::GetDeltaTime();
    } else if (CanDrag() && !CloseToCenter()) {
        if (hold.addTimer > 0)
            hold.addTimer -= GameTime::GetDeltaTime();
        else
            CountOneMore();
    }
}

void CardPackageItem::CountOneMore() {
    hold.addTimer = 1 / hold.addSpeed++;
    hold.packageNum = std::min(hold.packageNum + 1, cardPackageInfo->number);
    ShowRemaining(hold.packageNum);
    storeWindow->openPackageItem->UpdateNum(hold.packageNum);
}

// --- Dragging

void CardPackageItem::OnBeginDragEvent(const Ptr<InputUIOnBeginDragEvent>& e) {
    if (!CanDrag()) return;
    isDragging = true;
    const int taken = std::max(hold.packageNum, 1);
    MovePack(e->m_dragPosition);
    storeWindow->openPackageItem->InitItem(cardPackageInfo->id);
    storeWindow->openPackageItem->UpdateNum(taken);
    ShowRemaining(taken);
}

void CardPackageItem::OnDragEvent(const Ptr<InputUIOnDragEvent>& e) {
    if (!isDragging || !CanDrag()) return;
    MovePack(e->m_dragPosition);
    storeWindow->ShowWillOpenEFX(CanDrop(), true);
}

void CardPackageItem::OnEndDragEvent(const Ptr<InputUIOnEndDragEvent>&) {
    if (!std::exchange(isDragging, false) || storeWindow->isOpeningPackage) return;
    hold = {};
    storeWindow->OpenPackageItemToCenter(CanDrag() && CanDrop());
}

void CardPackageItem::MovePack(const Vector2& screenPos) {
    const Vector3 place = ScreenPosToUIpos(screenPos);
    storeWindow->SetAnchoredPosition("OpenPackageItem", place.x, place.y);
}
