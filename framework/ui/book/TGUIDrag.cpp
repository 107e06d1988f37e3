/*
 * Turns presses and drags into the movement of one page. A press takes a page from the book's
 * pool, drags turn it and move the knob, and the end of a drag leaves the page to fall by itself.
 * InitBook must come first: without a book, or while it is animating, input is ignored.
 */
#include "framework/ui/book/TGUIDrag.h"

#include "engine/render/Screen.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/ui/sticks/Knob.h"

static constexpr float c_baseScreenWidth = 500;

float TGUIDrag::GetScreenScale() {
    // On a screen 1000 wide the factor is 0.5, so a move of 40 turns the page like one of 20.
    return c_baseScreenWidth / Screen::GetWidth();
}

void TGUIDrag::InitBook() {
    if (pageManager) return;
    pageManager = GameObjectManager::CreateGameObjectByPool("Book")->GetComponent<PageManager>();
    pageManager->Init();
}

void TGUIDrag::Release() {
    if (pageManager) pageManager->Release();
    pageManager = nullptr;
    pageTuring = nullptr;
}

void TGUIDrag::OnPointerDown(const PointerEventData& data) {
    if (!IsReady()) return;
    ChangeNowPage(data.position.x < Screen::GetWidth() / 2);
    if (pageTuring) pageTuring->isDraging = true;
}

Ref<GameObject> TGUIDrag::ChangeNowPage(bool isfromLeft) {
    if (pageTuring && !pageTuring->isAnimEnd) return nullptr;
    const Ref<GameObject> page = pageManager->GetPageFromPool(isfromLeft);
    if (page) InitPlane(page);
    return page;
}

void TGUIDrag::InitPlane(const Ref<GameObject>& page) {
    pageTuring = page->GetComponent<PageTurning>();
    pageTuring->pageManager = pageManager;
    // Blocks the taking of another page until ChangeAngle has brought this one to an end.
    pageTuring->isAnimEnd = false;
    pageTuring->isActive = true;
    pageTuring->InitLastAngel();
}

void TGUIDrag::OnBeginDrag(const PointerEventData&) {
    if (IsReady()) canMove = true;
}

void TGUIDrag::OnDrag(const PointerEventData& data) {
    if (!pageTuring || !IsReady()) return;
    // The direction is noted with every move, because it decides where the page falls after
    // release.
    pageTuring->ChangeIsLeftDraging(data.delta.x);
    pageTuring->ChangeAngle(data.delta.x * GetScreenScale());
    Knob::Move(*content, data.delta * GetScreenScale(), mRadius);
}

void TGUIDrag::OnEndDrag(const PointerEventData&) {
    if (!pageTuring || !IsReady()) return;
    pageTuring->isDraging = false;
    Knob::Home(*content);
}
