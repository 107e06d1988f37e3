/*
 * Fills the type registry by running one registration function for each area of the model.
 */
#include "game/model/ModelTypes.h"

#include "game/model/rows/RowTypes.h"

void RegisterModelTypes() {
    RegisterAccountTypes();
    RegisterProgressTypes();
    RegisterShopTypes();
    RegisterRunTypes();
    RegisterRoomTypes();
    RegisterFightTypes();
    RegisterMapTypes();
    RegisterRowTypes();
}
