/*
 * Holds the one instance, built on the first GetInstance call.
 */
#include "game/model/run/GameTempData.h"

GameTempData& GameTempData::GetInstance() {
    static GameTempData instance;
    return instance;
}
