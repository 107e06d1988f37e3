/*
 * Registers seven UI types of the run setup with Types in a single call: the windows themselves as
 * well as the cards and the panel that are placed inside them.
 */
#include "game/RegisterGameTypes.h"
#include "game/run/setup/ChapterItem.h"
#include "game/run/setup/DifficultyItem.h"
#include "game/run/setup/ProfessionInfoItem.h"
#include "game/run/setup/SelectDifficultyWindow.h"
#include "game/run/setup/StartAnimWindow.h"
#include "game/run/setup/WeeklyChallengeWindow.h"
#include "game/run/setup/WeeklyItem.h"

void RegisterSetupScreens() {
    Types::Register<SelectDifficultyWindow>();
    Types::Register<ChapterItem>();
    Types::Register<DifficultyItem>();
    Types::Register<ProfessionInfoItem>();
    Types::Register<WeeklyChallengeWindow>();
    Types::Register<WeeklyItem>();
    Types::Register<StartAnimWindow>();
}
