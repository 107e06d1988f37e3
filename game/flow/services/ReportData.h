/*
 * Holds the texts under which game events and their parameters are reported, so that the code that
 * sends an event and the code that fills its map spell them alike. All are compile-time constants
 * defined in the class, so the header needs no source file beside it.
 */
#pragma once

// The names of analytics events, and the keys of their parameters.
struct ReportData {
    // Event names, fit for the first argument of ReportController::ReportEvent, which hands them
    // on as they are. Changing a text here therefore changes the name that the event is logged
    // under, while renaming the constant does not. The constant is the text with "c_" before it:
    // c_GamePass gives "GamePass".
    static constexpr const char* c_NewGame = "NewGame";
    static constexpr const char* c_GameSuppliesChoice = "GameSuppliesChoice";
    static constexpr const char* c_GameNextLevel = "GameNextLevel";
    static constexpr const char* c_GamePass = "GamePass";
    static constexpr const char* c_GameGiveUp = "GameGiveUp";
    static constexpr const char* c_GameIntoLittleMonster = "GameIntoLittleMonster";
    static constexpr const char* c_GameIntoLittleBoss = "GameIntoLittleBoss";
    static constexpr const char* c_GameIntoBoss = "GameIntoBoss";
    static constexpr const char* c_GameIntoBonfire = "GameIntoBonfire";
    static constexpr const char* c_GameEventChoice = "GameEventChoice";
    static constexpr const char* c_GameIntoShop = "GameIntoShop";
    static constexpr const char* c_GameIntoTreasureChest = "GameIntoTreasureChest";
    static constexpr const char* c_GameOver = "GameOver";
    static constexpr const char* c_GameBonfireRelic_Get = "GameBonfireRelic_Get";
    static constexpr const char* c_GameBonfireRest = "GameBonfireRest";
    static constexpr const char* c_GameShopBuyGoods = "GameShopBuyGoods";
    static constexpr const char* c_GameTreasureChestGetRelic = "GameTreasureChestGetRelic";
    static constexpr const char* c_GameSelectRewardCard = "GameSelectRewardCard";
    static constexpr const char* c_GameRewardMoney = "GameRewardMoney";
    static constexpr const char* c_PlayerLogin = "PlayerLogin";
    static constexpr const char* c_PlayerLogout = "PlayerLogout";
    static constexpr const char* c_UserBuyCardPackage = "UserBuyCardPackage";
    static constexpr const char* c_UserUnlockCard = "UserUnlockCard";
    static constexpr const char* c_UserReadCard = "UserReadCard";
    static constexpr const char* c_UserLevelUpCard = "UserLevelUpCard";
    static constexpr const char* c_UserOpenCardPackage = "UserOpenCardPackage";
    static constexpr const char* c_UserBuyPet = "UserBuyPet";
    static constexpr const char* c_UserUsePet = "UserUsePet";
    static constexpr const char* c_UseDailyTaskGetAward = "UseDailyTaskGetAward";

    // Parameter keys, marked by "c_Key_" to keep them apart from event names: c_Key_Layer gives
    // "Layer". They index the TextMap sent with an event, where two values under one key cannot
    // both be kept.
    static constexpr const char* c_Key_Time = "Time";
    static constexpr const char* c_Key_SuppliesID = "SuppliesID";
    static constexpr const char* c_Key_Layer = "Layer";
    static constexpr const char* c_Key_RandomMonsterDataKey = "RandomMonsterDataKey";
    static constexpr const char* c_Key_GetRelic = "GetRelic";
    static constexpr const char* c_Key_RecoverHP = "RecoverHP";
    static constexpr const char* c_Key_Money = "Money";
    static constexpr const char* c_Key_Card = "Card";
    static constexpr const char* c_Key_ID = "ID";
};
