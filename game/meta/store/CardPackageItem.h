#pragma once

#include "framework/ui/input/DragUIInput.h"
#include "game/model/player/PlayerRecords.h"

class StoreWindow;

// A stack of owned packs of one kind on the store's shelf. Dragging takes a pack to the counter. Holding the
// stack first counts up, ever faster, how many are taken and opened at once.
class CardPackageItem : public DragUIInput {
public:
    void InitItem(const Ptr<CardPackageInfo>& info, const Ref<StoreWindow>& window);
    void RefreshDisplay(const Ptr<CardPackageInfo>& info);
    const std::string& GetID() const { return cardPackageInfo->id; }

    // Whether packs of this stack are in the player's hand or on the counter.
    bool IsTaken() const { return packageNum > 0; }
    void PutBack();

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
    };

    void EachFrame() override;
    void Take(int count);
    void ShowRemaining();
    bool CanDrag() const;
    bool CanDrop() const;
    void MovePack(const Vector2& screenPos);

    Ptr<CardPackageInfo> cardPackageInfo;
    Ref<StoreWindow> storeWindow;
    Hold hold;
    int packageNum = 0;  // taken
    bool isDragging = false;
};
BOOST_DESCRIBE_STRUCT(CardPackageItem, (DragUIInput), ())
