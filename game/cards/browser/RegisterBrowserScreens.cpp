/*
 * Registers the card browser's scene components, its background, two closing buttons and filter
 * gem, so templates can name them.
 */
#include "engine/scene/GameObject.h"
#include "game/RegisterGameTypes.h"
#include "game/cards/browser/AllCardBg.h"
#include "game/cards/browser/CardButton_Filter.h"
#include "game/cards/browser/CardButtons.h"

void RegisterBrowserScreens() {
    Types::Register<AllCardBg>();
    Types::Register<CardButton_OK>();
    Types::Register<CardButton_Close>();
    Types::Register<CardButton_Filter>();
}
