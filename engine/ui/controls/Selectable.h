#pragma once

#include "engine/input/PointerEventData.h"
#include "engine/render/Vertex.h"
#include "engine/scene/Component.h"

// The base of controls that are pressed. It shows their state on the graphics of the object and below it:
// darker while pressed, grey while it can't be used. Their own colours, materials and fades stay as they are.
class Selectable : public Component,
                   public IPointerDownHandler,
                   public IPointerUpHandler,
                   public IPointerEnterHandler,
                   public IPointerExitHandler {
public:
    // One that is not interactable still catches the pointer but does nothing. One whose component is
    // switched off lets it through to what stands above.
    bool GetInteractable() const { return interactable; }
    void SetInteractable(bool isInteractable);
    bool IsUsable() const { return interactable && IsActiveAndEnabled(); }

    void OnPointerDown(const PointerEventData& data) override;
    void OnPointerUp(const PointerEventData& data) override;
    void OnPointerEnter(const PointerEventData& data) override;
    void OnPointerExit(const PointerEventData& data) override;

protected:
    Selectable() = default;
    // Also when a template or a copy has set its fields.
    virtual void ShowState();
    void SetPressed(bool pressed);

private:
    BOOST_DESCRIBE_CLASS(Selectable, (Component), (), (),
                         (interactable, pressedTint, disabledTint, disabledGrey))

    void WhenEnabled() override;
    void WhenDisabled() override;

    bool interactable = true;
    Color pressedTint{0.78f, 0.78f, 0.78f, 1};
    Color disabledTint{0.8f, 0.8f, 0.8f, 1};
    float disabledGrey = 1;  // 0 keeps the colours

    bool isPressed = false;
    Look shownLook;
};
