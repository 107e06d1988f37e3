#pragma once

// The places that offer a rewarded advert, by the names that the server knows them by.
struct AdTypeDefine {
    static constexpr const char* AdType_Store = "Store";
    static constexpr const char* AdType_GoblinStore = "GoblinStore";  // the shop of a run
    static constexpr const char* AdType_FightFinishSelectCard = "FightFinishSelectCard";
    static constexpr const char* AdType_FightFinishSelectRelic = "FightFinishSelectRelic";  // a chest
};
