#pragma once

// The result codes that the server answers with. The client never decides by them: it shows the text
// "ErrorCodeMessage/" + code, so every value here has an entry in the language files.

struct MessageErrorCode {
    enum : int {
        Success = 0,
        Unknown = 1,
        InvalidParameter = 2,
        CoinNotEnough = 3,
        CardPackageNotEnough = 4,
        DebrisNotEnough = 5,
        CardLevelIsMax = 6,
        PetAlreadyOwned = 7,
        Game_GoodsDontHave = 8,
        Game_MoneyDontEnough = 9,
        PetNotOwned = 10,
        NoRelicInTreasureChest = 11,
        TaskCountNotEnough = 12,
        CardUnlocked = 13,
        DisturbCardCantUnlock = 14,
        CardDataNoFound = 15,
        NewGameUnlockChapter = 100,
        Fight_CantCancel = 2001,
        Fight_NoSelectCard = 2002,
        Fight_NoInFight = 2003,
        Fight_ErrorSelectCardNumber = 2004,
        Fight_CurrentSelectCard = 2005,
        Fight_CantPut = 2006,
        Fight_NeedTarget = 2007,
        Fight_TargetIsDie = 2008,
        Fight_TargetIsEscape = 2009,
        Fight_TargetIsHide = 2010,
        Fight_CostNotEnough = 2011,
        Fight_NotYouTurn = 2012,
        Fight_ErrorSkillIDorLevelNotEnough = 2013,
        Fight_ErrorSkillID = 2014,
        Fight_FightIsEnd = 2015,
        Fight_NotExistCard = 2016,
    };
};

// Codes of accounts, gift codes and the shops that the server defines.
struct ErrorCodeDefine {
    enum : int {
        Success = 0,
        Login_WrongAccountOrPassword = 20000,
        Login_VerificationFailed = 20001,
        Login_OtherPlaceLogin = 20002,
        AccountMerge_CantBindSelf = 20100,
        AccountMerge_AccountAlreadyBind = 20101,
        AccountMerge_LoginTypeAlreadyBind = 20102,
        AccountMerge_NoUser = 20103,
        AccountMerge_LoginTypeAlreadyBeBind = 20104,
        ModifyNickname_NameTaken = 20200,
        RedeemCode_DontHave = 30000,
        RedeemCode_NotStart = 30001,
        RedeemCode_Overdue = 30002,
        RedeemCode_CantUse = 30003,
        RedeemCode_CantRepeatUse = 30004,
        RedeemCode_FunctionClassNoFound = 30005,
        RedeemCode_Error = 30006,
        RedeemCode_CodeIsNull = 30007,
        GeneralGameShop_NoLogic = 30100,
        GeneralGameShop_NumberLimit = 30101,
        GeneralGameShop_TimeRangeLimit = 30102,
        GeneralGameShop_CoinNotEnough = 30103,
        GeneralGameShop_Error = 30104,
    };
};

// The requests that are answered by GeneralReceiveMessage2Client, as its returnMsgType names them.
struct GeneralReceiveMsgConstant {
    static constexpr const char* LeaveShop2Server = "LeaveShop2Server";
    static constexpr const char* RewardComplete2Server = "RewardComplete2Server";
    static constexpr const char* TreasureChestSelect2Server = "TreasureChestSelect2Server";
    static constexpr const char* LoginMessage2Server = "LoginMessage2Server";
};
