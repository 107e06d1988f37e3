/*
 * Makes the store's items, windows and input event known by type to the registries that the rest
 * of the program uses. It only registers: no window is opened and no item is created here. A new
 * store item or window belongs in this list too.
 */
#include "framework/util/input/InputManager.h"
#include "game/RegisterGameTypes.h"
#include "game/meta/store/CardPackageItem.h"
#include "game/meta/store/ExpandStoreBGItem.h"
#include "game/meta/store/ExpandStoreItem.h"
#include "game/meta/store/ExpandStoreWindow.h"
#include "game/meta/store/GoldenRaysItem.h"
#include "game/meta/store/OpenCardPackageEvent.h"
#include "game/meta/store/OpenPackageItem.h"
#include "game/meta/store/OpenPackageWindow.h"
#include "game/meta/store/PayWaitingWindow.h"
#include "game/meta/store/PetsItem.h"
#include "game/meta/store/PetsStoreWindow.h"
#include "game/meta/store/ShowPetSkillItem.h"
#include "game/meta/store/StoreChapterItem.h"
#include "game/meta/store/StoreItem.h"
#include "game/meta/store/StoreWindow.h"

void RegisterStoreScreens() {
    Types::Register<CardPackageItem>();
    Types::Register<ExpandStoreBGItem>();
    Types::Register<ExpandStoreItem>();
    Types::Register<ExpandStoreWindow>();
    Types::Register<GoldenRaysItem>();
    // This type goes to the InputManager and not to Types, because it is an input event.
    // StoreWindow::OpenBag dispatches it just before it sends the request.
    InputManager::Register<OpenCardPackageEvent>();
    Types::Register<OpenPackageItem>();
    Types::Register<OpenPackageWindow>();
    Types::Register<PayWaitingWindow>();
    Types::Register<PetsItem>();
    Types::Register<PetsStoreWindow>();
    Types::Register<ShowPetSkillItem>();
    Types::Register<StoreChapterItem>();
    Types::Register<StoreItem>();
    Types::Register<StoreWindow>();
}
