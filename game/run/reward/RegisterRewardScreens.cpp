/*
 * Enters the reward list's window and row classes in the type registry.
 */
#include "game/RegisterGameTypes.h"
#include "game/run/reward/RewardItem.h"
#include "game/run/reward/RewardItemWindow.h"

void RegisterRewardScreens() {
    Types::Register<RewardItem>();
    Types::Register<RewardItemWindow>();
}
