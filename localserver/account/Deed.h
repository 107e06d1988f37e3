#pragma once

#include "base/Types.h"

// What tasks and achievements can count. The key of their row begins with it: "KillMonster_1".
enum class Deed {
    KillMonster,  // in fights that are won; those of bosses count as KillBoss
    KillBoss,
    PassNode,  // rooms, counted at the end of the run
    PlayRun,   // runs that got past the first room
    WinRun,
    WinNormal,  // runs won at this difficulty
    WinHard,
    WinHero,
    CollectCard,  // copies, too
    LevelUpCard,
    OpenPackage,
    BuyPet,
    FinishTask,
};
BOOST_DESCRIBE_ENUM(Deed, KillMonster, KillBoss, PassNode, PlayRun, WinRun, WinNormal, WinHard, WinHero,
                    CollectCard, LevelUpCard, OpenPackage, BuyPet, FinishTask)
