/*
 * Adapts a text size and an object's position to the screen, once each.
 */
#include "game/cards/hand/CardFit.h"

#include "engine/render/Screen.h"
#include "engine/scene/GameObject.h"
#include "engine/ui/graphics/Text.h"

void CardDescribeFit::WhenCreated() {
    constexpr float veryWide = 2.1f;
    if (Screen::GetWidth() / Screen::GetHeight() > veryWide)
        GetGameObject()->GetComponent<Text>()->SetFontSize(baseFit + c_fit_2280X1080);
}

void CardFightFit::WhenStarted() {
    // Both limits must be passed: 2280 by 1080 pixels stays at -4.6.
    const bool isLarge = Screen::GetPixelWidth() > 2000 && Screen::GetPixelHeight() > 1500;
    GetGameObject()->SetLocalPosition({0, isLarge ? -6.53f : -4.6f, 39.4f});
}
