/*
 * Makes these classes known to Types, which SDKManager::Init searches by the scheme's names, so
 * this has to run before it.
 */
#include "platform/sdk/RegisterSDKTypes.h"

#include "platform/sdk/LoginSDKClasses.h"

void RegisterSDKTypes() {
    Types::Register<AccountLoginSDKClass>();
    Types::Register<TouristLoginSDKClass>();
    Types::Register<WXLoginSDKClass>();
    Types::Register<GameCenterLoginSDKClass>();
    Types::Register<NullADSDKClass>();
    Types::Register<NullLogSDKClass>();
    Types::Register<NullRealNameInterface>();
    Types::Register<NullOtherSDKClass>();
}
