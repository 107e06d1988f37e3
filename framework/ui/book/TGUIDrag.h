#pragma once

#include "framework/ui/book/PageManager.h"
#include "framework/ui/book/PageTurning.h"
#include "framework/ui/sticks/TGUIDragBase.h"

// Turns the pages of a book by dragging across the screen: a press on the right half takes the next page, one
// on the left half the last.
class TGUIDrag : public TGUIDragBase, public IPointerDownHandler {
public:
    // Makes the book once, until Release gives it back.
    void InitBook();
    void Release();
    const Ref<PageManager>& GetBook() const { return pageManager; }
    const Ref<PageTurning>& GetPage() const { return pageTuring; }

    void OnPointerDown(const PointerEventData& data) override;
    void OnBeginDrag(const PointerEventData& data) override;
    void OnDrag(const PointerEventData& data) override;
    void OnEndDrag(const PointerEventData& data) override;

private:
    BOOST_DESCRIBE_CLASS(TGUIDrag, (TGUIDragBase), (), (), ())

    // Takes the page on top of a side, unless the last one is still falling: that one is held again,
    // and the result is null.
    Ref<GameObject> ChangeNowPage(bool isfromLeft);
    void InitPlane(const Ref<GameObject>& page);
    bool IsReady() const { return pageManager && !pageManager->isAnim; }
    // The way of the finger as on a screen of the width that page turning was made for.
    static float GetScreenScale();

    Ref<PageTurning> pageTuring;
    Ref<PageManager> pageManager;
};
