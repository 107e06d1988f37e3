/*
 * Registers the card browser's background and its three buttons with Types, each by its type
 * alone, without a name as argument.
 */
#include "engine/scene/GameObject.h"
#include "game/RegisterGameTypes.h"
#include "game/fight/browser/AllCardBg.h"
#include "game/fight/browser/CardButton_Filter.h"
#include "game/fight/browser/CardButtons.h"

void RegisterBrowserScreens() {
    Types::Register<AllCardBg>();
    Types::Register<CardButton_OK>();
    Types::Register<CardButton_Close>();
    Types::Register<CardButton_Filter>();
}
