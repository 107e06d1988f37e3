/*
 * Registers the shared dialogs and their reward item with Types, each by its type alone, without a
 * name as argument.
 */
#include "game/RegisterGameTypes.h"
#include "game/dialogs/ConfirmedWindow.h"
#include "game/dialogs/GeneralDialogWindow.h"
#include "game/dialogs/GoodItem.h"
#include "game/dialogs/NetErrorCodeWindow.h"

void RegisterDialogScreens() {
    Types::Register<GeneralDialogWindow>();
    Types::Register<ConfirmedWindow>();
    Types::Register<GoodItem>();
    Types::Register<NetErrorCodeWindow>();
}
