#pragma once

#include "framework/ui/input/DragUIInput.h"

class StoreWindow;
struct CardPackageInfo;

// The stack of owned packs on the store's shelf. Dragging takes a pack to the counter; holding counts up,
// ever faster, how many are opened at once.
class CardPackageItem : public DragUIInput {
public:
    void InitItem(const Ptr<CardPackageInfo>& info, const Ref<StoreWindow>& window);
    void RefreshDisplay(const Ptr<CardPackageInfo>& info);

    void OnMouseDownEvent(const Ptr<InputUIOnMouseEvent>& e) override;
    void OnMouseUpEvent(const Ptr<InputUIOnMouseEvent>& e) override;
    void OnEndDragEvent(const Ptr<InputUIOnEndDragEvent>& e) override;
    void OnDragEvent(const Ptr<InputUIOnDragEvent>& e) override;
    void OnBeginDragEvent(const Ptr<InputUIOnBeginDragEvent>& e) override;

    // Pointer positions are in UI units already, counted from the bottom left like the dragged pack's.
    static Vector3 ScreenPosToUIpos(const Vector2& screenPos) { return {screenPos.x, screenPos.y, 0}; }
    // Whether the dragged pack is over the counter.
    bool CloseToCenter() const;

private:
    static constexpr float c_longPressTimer = 0.3f;

    struct Hold {
        bool isDown = false;
        float longPressTimer = c_longPressTimer;
        float addSpeed = 3;  // packs a second
        float addTimer = 0;
        int packageNum = 0;
    };

    void EachFrame() override;
    void CountOneMore();
    void ShowRemaining(int taken);
    bool CanDrag() const;
    bool CanDrop() const;
    void MovePack(const Vector2& screenPos);

    Ptr<CardPackageInfo> cardPackageInfo;
    Ref<StoreWindow> storeWindow;
    Hold hold;
    bool isDragging = false;
};
BOOST_DESCRIBE_STRUCT(CardPackageItem, (DragUIInput), ())
