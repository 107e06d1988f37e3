#pragma once

// The parts of a status window that show an explanation for as long as they are pressed.

#include "base/Ptr.h"
#include "engine/input/PointerEventData.h"
#include "engine/scene/GameObject.h"
#include "game/fight/status/CharacterStatusWindow.h"

struct PressBuffIconEvent;

// On a buff icon.
class BuffItemClick : public Component, public IPointerDownHandler, public IPointerUpHandler {
public:
    Ref<CharacterStatusWindow> characterStatusWindow;

    void OnPointerDown(const PointerEventData& data) override;
    void OnPointerUp(const PointerEventData&) override { HideInfo(); }

private:
    void WhenDisabled() override { HideInfo(); }
    void HideInfo();

    Ptr<PressBuffIconEvent> pressBuffIconEvent;
};
BOOST_DESCRIBE_STRUCT(BuffItemClick, (Component), ())

// On an enemy's intention.
class ShowIntentionInfo : public Component, public IPointerDownHandler, public IPointerUpHandler {
public:
    Ref<GameObject> intentionInfo;
    Ref<CharacterStatusWindow> characterStatusWindow;

    void OnPointerDown(const PointerEventData&) override { intentionInfo->SetActive(true); }
    void OnPointerUp(const PointerEventData&) override { intentionInfo->SetActive(false); }

private:
    // The enemy may die under the finger.
    void WhenDisabled() override {
        if (intentionInfo) intentionInfo->SetActive(false);
    }
};
BOOST_DESCRIBE_STRUCT(ShowIntentionInfo, (Component), (intentionInfo, characterStatusWindow))

// On the row of buff icons. The icons open the panel themselves, so this only closes it.
class ShowBuffInfo : public Component, public IPointerDownHandler, public IPointerUpHandler {
public:
    Ref<GameObject> buffInfo;
    Ref<CharacterStatusWindow> characterStatusWindow;

    void OnPointerDown(const PointerEventData&) override {}
    void OnPointerUp(const PointerEventData&) override { buffInfo->SetActive(false); }
};
BOOST_DESCRIBE_STRUCT(ShowBuffInfo, (Component), (buffInfo, characterStatusWindow))
