/*
 * Registers the shop's window and relic item as types, and the window's scroll handler under its
 * name.
 */
#include "engine/ui/controls/TemplateMethods.h"
#include "game/RegisterGameTypes.h"
#include "game/run/shop/ShopRelicItem.h"
#include "game/run/shop/ShopWindow.h"

void RegisterShopScreens() {
    Types::Register<ShopRelicItem>();
    Types::Register<ShopWindow>();
    TemplateMethods::Register("OnScrollViewChange", &ShopWindow::OnScrollViewChange);
}
