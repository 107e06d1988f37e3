#include "game/RegisterGameTypes.h"
#include "game/meta/store/PayWaitingWindow.h"

void RegisterStoreScreens() {
    Types::Register<PayWaitingWindow>();
}
