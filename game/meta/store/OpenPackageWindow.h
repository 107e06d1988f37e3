#pragma once

#include <vector>

#include "framework/ui/input/DragUIInput.h"

class CardItem;
struct OpenPackage2Client;

// Shows what came out of packs. It lies behind the face-down cards of a single pack, and a swipe across it
// turns them over; for several packs it counts the cards by quality. A golden card gets rays and a fanfare.
class OpenPackageWindow : public DragUIInput {
public:
    // The reply to sum up, or null when the cards are in the browser.
    void InitWindow(const Ptr<OpenPackage2Client>& record);
    using UIWindowBase::InitWindow;
    void ShowBtns(bool show);
    void Btn_Close();

    void OnOpen() override;
    void OnClose() override;
    Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
    void OnEndDragEvent(const Ptr<InputUIOnEndDragEvent>& e) override;
    void OnDragEvent(const Ptr<InputUIOnDragEvent>& e) override;
    void OnBeginDragEvent(const Ptr<InputUIOnBeginDragEvent>& e) override;

private:
    void EachFrame() override;
    void JudgeShow(const Vector2& endDragPos);
    void Celebrate(const Vector2& screenPos);

    bool hasCards = false;  // the browser holds this window's cards
    bool showed = false;    // further swipes are ignored
    float endDragTimer = 0;
    Vector2 startDragPos{0, 0};
    std::vector<const CardItem*> celebrated;
};
BOOST_DESCRIBE_STRUCT(OpenPackageWindow, (DragUIInput), ())
