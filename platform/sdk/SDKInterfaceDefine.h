/*
 * Holds nothing but constant texts, grouped by the module that uses them. The identifiers matter
 * to the client alone, while the values are shared with the host's layer: a value changed on one
 * side still compiles, but the other side no longer recognises it. Some words occur more than once
 * under different identifiers, and then the module or the place in the message tells them apart.
 */
#pragma once

// The words that the client and the host application's layer exchange, and the keys of the channel's
// properties.
struct SDKInterfaceDefine {
    // Names the set of properties that the keys below belong to. A property is always read as
    // text, together with a default for when it is missing.
    static constexpr const char* FileName_ChannelProperties = "Channel";

    // Properties
    static constexpr const char* PropertiesKey_IsRePackage = "IsRePackage";
    static constexpr const char* PropertiesKey_IsLog = "IsLog";
    static constexpr const char* PropertiesKey_SelectNetworkPath = "SelectNetworkPath";
    // This key and the next differ only in the prefix "Test". Both write "DownLoad" with a capital
    // L, unlike "DownloadAPK" and "DownloadURL" further down.
    static constexpr const char* PropertiesKey_UpdateDownLoadPath = "UpdateDownLoadPath";
    static constexpr const char* PropertiesKey_TestUpdateDownLoadPath = "TestUpdateDownLoadPath";
    static constexpr const char* PropertiesKey_ChannelName = "ChannelName";
    // Several names are joined by '|': "WeiXin|Tourist" stands for two platforms. SDKManager takes
    // an empty value as not set and keeps the caller's list.
    static constexpr const char* PropertiesKey_LoginPlatform = "LoginPlatform";
    // Names the advert SDK for calls that don't name one. When it is empty, SDKManager takes its
    // first advert class, else a host without a name.
    static constexpr const char* PropertiesKey_ADPlatform = "ADPlatform";
    static constexpr const char* PropertiesKey_NetworkID = "NetworkID";
    static constexpr const char* PropertiesKey_QQGroup = "QQGroup";
    static constexpr const char* PropertiesKey_AllContact = "AllContact";
    static constexpr const char* PropertiesKey_DirectlyLogin = "DirectlyLogin";
    static constexpr const char* PropertiesKey_CloseHealthGamePact = "CloseHealthGamePact";
    static constexpr const char* PropertiesKey_OpenRealName = "OpenRealName";
    static constexpr const char* PropertiesKey_IsExamine = "IsExamine";
    static constexpr const char* PropertiesKey_RedeemCode = "RedeemCode";
    static constexpr const char* PropertiesKey_HideAllAD = "HideAllAD";
    static constexpr const char* PropertiesKey_CloseGuide = "CloseGuide";
    static constexpr const char* PropertiesKey_SDKLogo = "SDKLogo";
    static constexpr const char* PropertiesKey_LogoShowTime = "LogoShowTime";
    static constexpr const char* PropertiesKey_SelectServerURL = "SelectServerURL";
    static constexpr const char* PropertiesKey_SelectServerOSSURL = "SelectServerOSSURL";

    // Members of every message
    static constexpr const char* ModuleName = "ModuleName";
    // A function name is unique only within its module: "OnLogin" is both a general function and a
    // real-name one, so a receiver has to look at the module as well.
    static constexpr const char* FunctionName = "FunctionName";
    static constexpr const char* ListenerName = "ListenerName";
    static constexpr const char* SDKName = "SDKName";
    static constexpr const char* Tag = "Tag";
    static constexpr const char* SDKIndex = "SDKIndex";
    // Replies are read as a table of texts, so a truth value like this one also travels as text.
    static constexpr const char* ParameterName_IsSuccess = "IsSuccess";
    static constexpr const char* ParameterName_Error = "Error";
    // The same word as Other_ParameterName_Content; a change to one has to be made to both if they
    // are to stay one member.
    static constexpr const char* ParameterName_Content = "Content";
    static constexpr const char* ParameterName_UserID = "UserID";

    // Modules
    static constexpr const char* ModuleName_Init = "Init";
    static constexpr const char* ModuleName_Dispose = "Dispose";
    static constexpr const char* ModuleName_Debug = "Debug";
    // The same text as Login_FunctionName_Login: here it is a module, there a function within it.
    static constexpr const char* ModuleName_Login = "Login";
    static constexpr const char* ModuleName_AD = "AD";
    static constexpr const char* ModuleName_Log = "Log";
    static constexpr const char* ModuleName_Other = "Other";
    static constexpr const char* ModuleName_LifeCycle = "LifeCycle";
    static constexpr const char* ModuleName_RealName = "RealName";

    // General functions
    static constexpr const char* FunctionName_OnError = "OnError";
    static constexpr const char* FunctionName_OnLog = "OnLog";
    static constexpr const char* FunctionName_OnInit = "OnInit";
    static constexpr const char* FunctionName_OnLogin = "OnLogin";
    // Written "Logout", whereas the login request is "LoginOut". Both spellings are part of the
    // exchange and can't be evened out on one side.
    static constexpr const char* FunctionName_OnLogout = "OnLogout";
    static constexpr const char* FunctionName_OnOther = "OnOther";
    static constexpr const char* LifeCycle_FunctionName_OnApplicationQuit = "OnApplicationQuit";

    // Login
    static constexpr const char* Login_FunctionName_Login = "Login";
    static constexpr const char* Login_FunctionName_LoginOut = "LoginOut";
    static constexpr const char* Login_ParameterName_Device = "Device";
    // The analytics group has the same member under its own identifier, while real names use
    // "UserID" instead.
    static constexpr const char* Login_ParameterName_AccountId = "AccountId";
    // Begins with a small letter, unlike the other members. Names in JSON are case-sensitive, so
    // it has to stay that way.
    static constexpr const char* Login_ParameterName_loginPlatform = "loginPlatform";
    static constexpr const char* Login_ParameterName_NickName = "NickName";
    static constexpr const char* Login_ParameterName_HeadPortrait = "HeadPortrait";

    // Adverts
    static constexpr const char* AD_ParameterName_ADType = "ADType";
    static constexpr const char* AD_ParameterName_ADResult = "ADResult";
    static constexpr const char* AD_ParameterName_VideoADKey = "VideoADKey";
    static constexpr const char* AD_FunctionName_LoadAD = "LoadAD";
    static constexpr const char* AD_FunctionName_PlayAD = "PlayAD";
    static constexpr const char* AD_FunctionName_CloseAD = "CloseAD";
    // The word inside a message; the method of SDKHost that answers whether an advert is loaded is
    // spelt ADIsLoad.
    static constexpr const char* AD_FunctionName_ADIsLoaded = "ADIsLoaded";
    static constexpr const char* AD_FunctionName_OnAD = "OnAD";

    // Analytics
    static constexpr const char* Log_FunctionName_Login = "LogLogin";
    static constexpr const char* Log_FunctionName_LoginOut = "LogLoginOut";
    static constexpr const char* Log_FunctionName_Event = "LogEvent";
    static constexpr const char* Log_FunctionName_RewardVirtualCurrency = "LogRewardVirtualCurrency";
    static constexpr const char* Log_FunctionName_PurchaseVirtualCurrency = "LogPurchaseVirtualCurrency";
    static constexpr const char* Log_FunctionName_UseItem = "LogUseItem";
    static constexpr const char* Log_ParameterName_AccountId = "AccountId";
    static constexpr const char* Log_ParameterName_RewardReason = "RewardReason";
    static constexpr const char* Log_ParameterName_EventID = "EventID";
    static constexpr const char* Log_ParameterName_EventLabel = "EventLabel";
    static constexpr const char* Log_ParameterName_EventMap = "EventMap";

    // Real names
    static constexpr const char* RealName_FunctionName_OnLogin = "OnLogin";
    static constexpr const char* RealName_FunctionName_OnLogout = "OnLogout";
    static constexpr const char* RealName_FunctionName_GetRealNameType = "GetRealNameType";
    static constexpr const char* RealName_FunctionName_IsAdult = "IsAdult";
    static constexpr const char* RealName_FunctionName_GetTodayOnlineTime = "GetTodayOnlineTime";
    static constexpr const char* RealName_FunctionName_StartRealNameAttestation = "StartRealNameAttestation";
    static constexpr const char* RealName_FunctionName_RealNameCallBack = "RealNameCallBack";
    static constexpr const char* RealName_FunctionName_RealNameLogout = "RealNameLogout";
    static constexpr const char* RealName_ParameterName_RealNameStatus = "RealNameStatus";
    // The same word as the function above, but as the name of a member and not as the value of
    // FunctionName.
    static constexpr const char* RealName_ParameterName_IsAdult = "IsAdult";

    // Others
    static constexpr const char* Other_FunctionName_Exit = "Exit";
    static constexpr const char* Other_FunctionName_CopyToClipboard = "CopyToClipboard";
    static constexpr const char* Other_FunctionName_CopyFromClipboard = "CopyFromClipboard";
    // Also the general Content member, under the name that belongs to this module.
    static constexpr const char* Other_ParameterName_Content = "Content";
    static constexpr const char* Other_FunctionName_DownloadAPK = "DownloadAPK";
    static constexpr const char* Other_FunctionName_GetAPKSize = "GetAPKSize";
    static constexpr const char* Other_ParameterName_DownloadURL = "DownloadURL";
    static constexpr const char* Other_ParameterName_Progress = "Progress";
    static constexpr const char* Other_ParameterName_TotalProgress = "TotalProgress";
    static constexpr const char* Other_ParameterName_Size = "Size";
    static constexpr const char* Other_FunctionName_GetPhoneNumberList = "GetPhoneNumberList";
};
